#include "rewards/FlyingPiece.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/motion/BezierCurve.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"

static const ContentKind<FlyingPiece> flyingPieceKind;

void FlyingPiece::SetOff(int number, const Flight& flight) {
    static constexpr float GoldenAngle = 2.39996f; // radians: each as far from its neighbours as seeds in a sunflower
    static constexpr float Full = 10;              // so many together are small, so that none hides another
    Random& random = _needs->random;
    const auto place = static_cast<float>(number);
    _flight = flight;
    _began = _needs->clock.GameTime() + flight.waits;
    _aside = _apart * std::sqrt(0.2f * place) * GetDirection(GoldenAngle * place);
    const float alone = 1 - std::min(static_cast<float>(flight.pieces) / Full, 1.f);
    _size = RandomInside(random, "FlyingPiece", _sizes) * glm::mix(1.f, _alone, alone * alone);
    _tilted = random.Range("FlyingPiece", -_tilt, _tilt);
    _turned = random.Range("FlyingPiece", 0, 6);
    ChooseWay(number);
}

void FlyingPiece::ChooseWay(int number) {
    static constexpr float Long = 250, Middle = 200, Window = 600; // units; the last is half a window
    Random& random = _needs->random;
    const Vec2 from = _flight.from, to = _flight.to, way = to - from;
    if (std::abs(way.y) < Long) {
        const float side = number % 2 == 0 ? 1 : -1;
        const Vec2 beside = side * RandomInside(random, "FlyingPiece", _swing) * Vec2(-way.y, way.x);
        _way = {from, from + 0.3f * way + beside, from + 0.7f * way + beside, to};
        return;
    }
    const float edge = std::min(_flight.room / 2, Window + _margin.y) - RandomInside(random, "FlyingPiece", _margin);
    const float outside = std::copysign(edge, std::abs(from.x) > Middle ? from.x : to.x);
    const Vec2 first(outside, from.y + 0.85f * way.y);
    const Vec2 last(glm::mix(to.x, outside, 0.15f), to.y - random.Range("FlyingPiece", 0.25f, 0.35f) * way.y);
    const Vec2 across = glm::normalize(Vec2(-way.y, way.x));
    const float inside = glm::dot(across, first - from) > 0 ? -1 : 1;
    const Vec2 lane = static_cast<float>(number % 3) * _lanes * inside * across;
    _way = {from, first + lane, last + lane, to};
}

Vec2 FlyingPiece::PlaceAt(float time) const {
    static constexpr float Pops = 0.1f, Hangs = 0.08f; // shares of its time: until it is out, and until it leaves
    static constexpr float Rush = 1.45f;               // ever faster
    const float flown = std::max(time - Hangs, 0.f) / (1 - Hangs), left = 1 - flown;
    const float inside = 1 - std::min(time / Pops, 1.f), out = 1 - inside * inside * inside;
    return GetPointOn(_way, std::pow(flown, Rush)) + _aside * (out * left * left);
}

void FlyingPiece::LateUpdate() {
    static constexpr float TurnsBy = 9;                  // radians a second
    static constexpr float Swells = 0.08f, Rests = 0.2f; // shares of its time: until it is largest, and as it stays
    static constexpr float Largest = 1.25f;
    static constexpr float Inside = 45;  // units: it is whole on the screen
    static constexpr float Seen = 0.05f; // of its size: below, its picture can't be placed exactly
    const float grown = Owner().LocalScale().x;
    if (grown < Seen || _flight.seconds <= 0) return;
    const auto time = static_cast<float>(std::clamp((_needs->clock.GameTime() - _began) / _flight.seconds, 0., 1.));
    Vec2 there = PlaceAt(time);
    const float last = std::max(_flight.room / 2 - Inside, 0.f);
    there.x = std::clamp(there.x, -last, last);
    const float swollen = time < Swells ? Largest * glm::smoothstep(0.f, Swells, time)
                                        : glm::mix(Largest, 1.f, glm::smoothstep(Swells, Rests, time));
    const float size = swollen * glm::mix(_size, 1.f, std::pow(time, 6.f));
    _turned += TurnsBy * Clock::UnscaledDeltaTime();
    _picture->SetAnchoredPosition((there - Owner().Find<Rect>()->AnchoredPosition()) / grown);
    _picture->Owner().SetLocalRotation(Turned({0, _turn * std::sin(_turned), _tilted * (1 - time)}));
    _picture->Owner().SetLocalScale(Vec3(size / grown));
}

void FlyingPiece::OnReturnToPool() {
    Super::OnReturnToPool();
    _flight = {};
    _picture->SetAnchoredPosition(Vec2(0));
    _picture->Owner().SetLocalRotation({1, 0, 0, 0});
    _picture->Owner().SetLocalScale(Vec3(1));
}
