#include "rewards/FlyingPiece.h"

#include <algorithm>
#include <cmath>
#include <numbers>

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
    static constexpr float Nearer = 0.6f;    // times as far, every other one
    static constexpr Vec2 Wide{1.15f, 0.5f}; // so that they leave free what stands above and below
    static constexpr float Full = 10;        // so many together are small, so that none hides another
    Random& random = _needs->random;
    const float part = static_cast<float>(number) / static_cast<float>(flight.pieces);
    _flight = flight;
    _picture->Owner().SetParent(*Owner().Parent(), false);
    _picture->SetAnchoredPosition(flight.from);
    _picture->Owner().SetLocalScale(Vec3(0));
    _began = _needs->clock.GameTime();
    _aside = (number % 2 == 0 ? 1 : Nearer) * _apart * Wide * GetDirection(2 * std::numbers::pi_v<float> * part);
    if (flight.pieces == 1) _aside = Vec2(0);
    const float alone = 1 - std::min(static_cast<float>(flight.pieces) / Full, 1.f);
    _size = RandomInside(random, "FlyingPiece", _sizes) * glm::mix(1.f, _alone, alone * alone);
    _tilted = random.Range("FlyingPiece", -_tilt, _tilt);
    _turned = random.Range("FlyingPiece", 0, 6);
    ChooseWay(number);
}

// Many that don't leap over what held them leave it at its side: what it says at its top stays in sight.
bool FlyingPiece::LeavesAside() const {
    static constexpr float High = 100; // units
    return _flight.pieces > 1 && _flight.leap > 0 && _flight.leap < High;
}

void FlyingPiece::ChooseWay(int number) {
    static constexpr float Long = 250, Middle = 200, Window = 600, Aside = 700; // units; Window is half of one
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
    const Vec2 first = LeavesAside() ? from + Vec2(from.x > Middle ? -Aside : Aside, 0.05f * way.y)
                                     : Vec2(outside, from.y + 0.85f * way.y);
    const Vec2 last(glm::mix(to.x, outside, 0.15f), to.y - random.Range("FlyingPiece", 0.25f, 0.35f) * way.y);
    const Vec2 across = glm::normalize(Vec2(-way.y, way.x));
    const float inside = glm::dot(across, first - from) > 0 ? -1 : 1;
    const Vec2 lane = static_cast<float>(number % 3) * _lanes * inside * across;
    _way = {from, first + lane, last + lane, to};
}

// From 0 to 1 between two moments, in seconds since it set off.
float FlyingPiece::Part(double from, double to) const {
    return static_cast<float>(std::clamp((_needs->clock.GameTime() - _began - from) / (to - from), 0., 1.));
}

void FlyingPiece::LateUpdate() {
    static constexpr double Together = 0.1; // of its wait, until it appears: then it hangs beside the others
    static constexpr double Pops = 0.14, Leaves = 0.36;    // seconds, and a part of its own time
    static constexpr float TurnsBy = 9;                    // radians a second
    static constexpr float Swells = 0.6f, Largest = 1.15f; // of the time that it pops up, and how large it is then
    static constexpr float Inner = 0.4f;                   // of the way out is left where it appears
    static constexpr float Rush = 1.45f;                   // ever faster
    static constexpr float Inside = 45;                    // units: it is whole on the screen
    static constexpr double Gathers = 0.07, Leaps = 0.2;   // seconds, before it leaps up and until it has
    if (_flight.seconds <= 0) return;
    const double appears = Together * _flight.waits + (_flight.leap > 0 ? Gathers : 0);
    const float popped = Part(appears, appears + Pops), inside = 1 - popped;
    const float flown = Part(_flight.waits + Leaves * _flight.seconds, _flight.waits + _flight.seconds);
    const float aside = (1 - Inner * inside * inside) * (1 - flown) * (1 - flown);
    const float below = 1 - Part(appears, appears + Leaps), leapt = (1 - below * below) * (1 - flown) * (1 - flown);
    Vec2 there = GetPointOn(_way, std::pow(flown, Rush)) + _aside * aside + Vec2(0, _flight.leap * leapt);
    const float last = std::max(_flight.room / 2 - Inside, 0.f);
    there.x = std::clamp(there.x, -last, last);
    const float swollen = popped < Swells ? Largest * glm::smoothstep(0.f, Swells, popped)
                                          : glm::mix(Largest, 1.f, glm::smoothstep(Swells, 1.f, popped));
    const float size = flown == 1 ? 0 : swollen * glm::mix(_size, 1.f, std::pow(flown, 4.f));
    _turned += TurnsBy * Clock::UnscaledDeltaTime();
    _picture->SetAnchoredPosition(there);
    _picture->Owner().SetLocalRotation(Turned({0, _turn * std::sin(_turned), _tilted * (1 - flown)}));
    _picture->Owner().SetLocalScale(Vec3(size));
}

void FlyingPiece::OnReturnToPool() {
    Super::OnReturnToPool();
    _flight = {};
    _picture->Owner().SetParent(Owner(), false);
    _picture->SetAnchoredPosition(Vec2(0));
    _picture->Owner().SetLocalRotation({1, 0, 0, 0});
    _picture->Owner().SetLocalScale(Vec3(1));
}
