#include "rewards/FlyingPiece.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"

static const ContentKind<FlyingPiece> flyingPieceKind;

void FlyingPiece::SetOff(int number, const Flight& flight) {
    static constexpr float GoldenAngle = 2.39996f; // radians: each as far from its neighbours as seeds in a sunflower
    static constexpr float Long = 250, Middle = 200, Window = 600; // units; the last is half a window
    Random& random = _needs->random;
    const auto place = static_cast<float>(number);
    _flight = flight;
    _began = _needs->clock.GameTime(); // all pictures are off at once: who appears later is on its way by then
    _aside = _apart * std::sqrt(0.2f * place + 0.3f) * GetDirection(GoldenAngle * place);
    const Vec2 way = flight.to - flight.from;
    const float side = number % 2 == 0 ? 1.f : -1.f;
    _beside = side * RandomInside(random, "FlyingPiece", _swing) * Vec2(-way.y, way.x);
    _edge.reset();
    if (std::abs(way.y) > Long) {
        const float edge = std::min(flight.room / 2, Window + _margin.y) - RandomInside(random, "FlyingPiece", _margin);
        _edge = std::copysign(edge, std::abs(flight.from.x) > Middle ? flight.from.x : flight.to.x);
        _beside = {0, random.Range("FlyingPiece", -0.08f, 0.3f) * way.y};
    }
    _size = RandomInside(random, "FlyingPiece", _sizes);
    _tilted = random.Range("FlyingPiece", -_tilt, _tilt);
    _turned = random.Range("FlyingPiece", 0, 6);
}

Vec2 FlyingPiece::PlaceAt(float time) const {
    static constexpr float Steady = 0.6f;               // of its way: the rest it flies ever faster
    static constexpr float Aside = 0.32f, Homes = 0.6f; // shares of its time: until it is at the edge, and leaves it
    const float done = glm::mix(std::pow(time, 3.5f), time, Steady), left = 1 - done;
    const Vec2 straight = glm::mix(_flight.from, _flight.to, done);
    if (!_edge) return straight + _beside * (4 * done * left);
    const float aside = std::min(time / Aside, 1.f), toEdge = 1 - (1 - aside) * (1 - aside);
    const float x = glm::mix(_flight.from.x, *_edge, toEdge);
    return Vec2(glm::mix(x, _flight.to.x, glm::smoothstep(Homes, 1.f, time)), straight.y) +
           _beside * (4 * aside * (1 - aside));
}

void FlyingPiece::Update() {
    static constexpr float TurnsBy = 9;       // radians a second
    static constexpr float BurstsOut = 0.12f; // of its time
    static constexpr float Inside = 45;       // units: it is whole on the screen
    static constexpr float Seen = 0.05f;      // of its size: below, its picture can't be placed exactly
    const float grown = Owner().LocalScale().x;
    if (grown < Seen || _flight.seconds <= 0) return;
    const auto time = static_cast<float>(std::clamp((_needs->clock.GameTime() - _began) / _flight.seconds, 0., 1.));
    const float left = 1 - time;
    Vec2 there = PlaceAt(time) + _aside * (std::min(time / BurstsOut, 1.f) * left * left * left);
    const float last = std::max(_flight.room / 2 - Inside, 0.f);
    there.x = std::clamp(there.x, -last, last);
    _turned += TurnsBy * Clock::UnscaledDeltaTime();
    _picture->SetAnchoredPosition((there - Owner().Find<Rect>()->AnchoredPosition()) / grown);
    _picture->Owner().SetLocalRotation(Turned({0, _turn * std::sin(_turned), _tilted * left}));
    _picture->Owner().SetLocalScale(Vec3(glm::mix(_size, 1.f, std::pow(time, 6.f))));
}

void FlyingPiece::OnReturnToPool() {
    Super::OnReturnToPool();
    _flight = {};
    _picture->SetAnchoredPosition(Vec2(0));
    _picture->Owner().SetLocalRotation({1, 0, 0, 0});
    _picture->Owner().SetLocalScale(Vec3(1));
}
