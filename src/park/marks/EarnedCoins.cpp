#include "park/marks/EarnedCoins.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/motion/BezierCurve.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/drawing/Sheet.h"
#include "ui/base/MUI.h"
#include "ui/base/OpenWindows.h"
#include "ui/elements/CatchesRewards.h"
#include "ui/elements/Glitter.h"

static const ServiceKind<EarnedCoins> earnedCoinsKind;

static constexpr float Gravity = 5200; // units, a second each second

// The first ones lie nearest to who was paid. All differ, so that they never fly in a row.
struct EarnedCoins::Way {
    Vec2 aside;  // units, from the middle of the ground to where it lands; then it springs on that way
    float high;  // units that it leaps
    float waits; // seconds until then
    float flies; // seconds from the ground to the counter
    float bow;   // units to the right, on its way
    float size;  // units
};
const std::array<EarnedCoins::Way, 6> EarnedCoins::Ways{{
    {{-80, 0}, 56, 0, 0.4f, 20, 62},
    {{92, -12}, 64, 0.03f, 0.42f, 190, 62},
    {{8, -40}, 20, 0.1f, 0.42f, 90, 66},
    {{154, 26}, 84, 0.07f, 0.43f, 290, 54},
    {{-148, 24}, 74, 0.05f, 0.38f, -20, 54},
    {{38, 46}, 36, 0.17f, 0.4f, 140, 56},
}};

bool EarnedCoins::CanReachCounter() const { return _counter->Owner().IsActive() && !IsWindowOpen(_needs->mUI); }

bool EarnedCoins::CanFly() const {
    static constexpr std::ptrdiff_t Most = 2; // payments
    return CanReachCounter() && std::ranges::count(_flying, Ways.data(), &Coin::way) < Most;
}

bool EarnedCoins::Leap(Vec2 from, Vec2 ground, int coins, double began) {
    if (!CanFly()) return false;
    const float edge = Owner().Find<Rect>()->Size().x / 2;
    const Vec2 leaves = SwitchToRectTransform(from, Owner()), middle = SwitchToRectTransform(ground, Owner());
    for (const Way& way : std::span(Ways).first(static_cast<std::size_t>(coins))) {
        const Vec2 aside = middle + way.aside, lands(std::clamp(aside.x, way.size - edge, edge - way.size), aside.y);
        const float drop = std::max(leaves.y - lands.y, 0.f);
        const float falls = std::sqrt(2 * way.high / Gravity) + std::sqrt(2 * (way.high + drop) / Gravity);
        _flying.push_back({&way, leaves, lands, began + way.waits, falls, falls + way.flies});
    }
    return true;
}

void EarnedCoins::Hop(Vec2 from, Vec2 ground, bool isSmall, double began) {
    static constexpr std::ptrdiff_t Most = 4; // on their way to the counter
    // To the left, clear of their sum.
    static constexpr Way Usual{{-240, 0}, 0, 0, 0.35f, 60, 66}, Small{{-240, 0}, 0, 0, 0.35f, 60, 50};
    const Way& way = isSmall ? Small : Usual;
    const bool stays = !CanReachCounter() || std::ranges::count_if(_flying, [](const Coin& coin) {
                                                 return coin.hops && !coin.stays && !coin.hasLanded;
                                             }) >= Most;
    _flying.push_back({&way, SwitchToRectTransform(from, Owner()), SwitchToRectTransform(ground, Owner()), began,
                       HopLasts, HopLasts + (stays ? 0 : way.flies), true, stays});
}

float EarnedCoins::SecondsOf(const Coin& coin) const {
    return static_cast<float>(_needs->clock.GameTime() - coin.began);
}

void EarnedCoins::LateUpdate() {
    static constexpr float Bump = 0.24f, Tick = 0.1f;
    static constexpr double Bumps = 0.25; // seconds
    if (!_counter->Owner().IsActive()) return _flying.clear();
    for (Coin& coin : _flying) {
        if (coin.hasLanded || SecondsOf(coin) < coin.lands) continue;
        coin.hasLanded = true;
        Object& counter = _counter->Owner();
        if (coin.stays || (coin.hops && counter.LocalScale().x > 1)) continue; // it answers already
        _needs->tweens.Kill(counter);
        counter.SetLocalScale(Vec3(1));
        _needs->tweens.PunchScale(counter, Vec3(coin.hops ? Tick : Bump), Bumps, 0, 1).ForShow();
        if (coin.hops) continue;
        if (auto* all = counter.FindAbove<CatchesRewards>()) all->Catch(false);
    }
    std::erase_if(_flying, [this](const Coin& coin) { return SecondsOf(coin) >= coin.lands + Glints; });
}

// Thrown up, and down to the ground; then ever faster to the counter, first on and upwards as it springs off.
Vec2 EarnedCoins::PlaceOf(const Coin& coin, float seconds) const {
    static constexpr float Bursts = 0.7f;     // so much faster aside, at first
    static constexpr float Springs = 110;     // units
    static constexpr float Starts = 0.45f;    // of its mean speed
    static constexpr Vec2 Bends{0.7f, 0.35f}; // of its way
    static constexpr float Far = 1100;        // units of that, from which on bows are whole
    if (seconds < coin.falls) {
        const float part = seconds / coin.falls, aside = part * (1 + Bursts * (1 - part));
        return glm::mix(coin.from, coin.ground, Vec2(aside, part)) +
               Vec2(0, Gravity / 2 * seconds * (coin.falls - seconds));
    }
    const Vec2 to = SwitchToRectTransform(_counter->MiddleOnScreen(), Owner());
    const float bow = coin.way->bow * std::min(glm::distance(coin.ground, to) / Far, 1.f);
    const float part = std::min((seconds - coin.falls) / coin.way->flies, 1.f);
    return GetPointOn(std::array{coin.ground, coin.ground + Vec2(coin.way->aside.x / 2, Springs),
                                 glm::mix(coin.ground, to, Bends) + Vec2(bow, 0), to},
                      std::lerp(part * part * part, part, Starts));
}

void EarnedCoins::DrawCoin(Sheet& sheet, Vec2 middle, Vec2 size, float opacity) const {
    static constexpr float Rim = 1.16f; // of its size
    sheet.Box(middle, Rim * size, _rim * Color(1, 1, 1, opacity), {.radius = Vec2(Rim * size.y / 2)});
    sheet.Icon({"Coin"}, middle, size, Color(1, 1, 1, opacity));
}

void EarnedCoins::DrawGlint(Sheet& sheet, Vec2 middle, float size, float seconds) {
    const float part = seconds / Glints;
    if (part >= 0 && part < 1) sheet.Icon({"TwinkleWhite"}, middle, Vec2(size * (1 - part * part)), Color(1));
}

// It spins, and is flat for a moment as it touches the ground, where its shadow waits for it.
void EarnedCoins::DrawFlying(Sheet& sheet, const Coin& coin, float seconds) const {
    static constexpr float Tail = 0.04f, Step = 0.005f; // seconds
    static constexpr float Longest = 130;               // units
    static constexpr float Wide = 0.7f;                 // of the coin
    static constexpr float Grows = 0.08f, From = 0.5f;  // seconds; of its size
    static constexpr float Touches = 0.05f;             // seconds, before and after
    static constexpr float Flat = 0.1f;                 // of its size
    static constexpr float Spins = 6, Narrow = 0.3f;    // half turns a second; of its size, seen from its edge
    static constexpr Vec2 Shadow{1.2f, 0.6f};           // of its size
    static constexpr Color Shade{0.1f, 0.1f, 0.2f, 0.35f};
    const float size = coin.way->size * std::lerp(From, 1.f, std::min(seconds / Grows, 1.f));
    const float fallen = seconds / coin.falls, touch = std::max(1 - std::abs(seconds - coin.falls) / Touches, 0.f);
    std::deque<Vec2> way{PlaceOf(coin, seconds)};
    if (fallen < 1) {
        sheet.Box(coin.ground - Vec2(0, size / 2), size * Shadow, Shade * Color(1, 1, 1, fallen * fallen),
                  {.radius = Vec2(size * Shadow.y / 2), .fade = 0.9f});
    } else {
        for (float back = Step; back <= Tail && glm::distance(way.front(), way.back()) < Longest; back += Step)
            way.push_back(PlaceOf(coin, seconds - back));
        Glitter::DrawTail(sheet, way, Wide * size, _tail);
    }
    const float edgeOn = std::sin(glm::pi<float>() * Spins * (seconds - coin.falls));
    const float wide = std::lerp(1.f, Narrow, edgeOn * edgeOn);
    DrawCoin(sheet, way.front(), size * Vec2(wide * (1 + Flat * touch), 1 - Flat * touch));
}

// The counter's coin glints at its edge, away from the number.
void EarnedCoins::Draw(Sheet& sheet) const {
    static constexpr float Glint = 130;       // units
    static constexpr float Springs = 1.7f;    // of a coin: its glint as it springs off the ground
    static constexpr Vec2 AtItsEdge{-26, 62}; // units
    for (const Coin& coin : _flying) {
        const float seconds = SecondsOf(coin);
        if (seconds >= 0 && seconds < coin.lands) DrawFlying(sheet, coin, seconds);
        if (coin.hops)
            DrawGlint(sheet, coin.ground, Springs * coin.way->size, seconds - coin.falls);
        else
            DrawGlint(sheet, PlaceOf(coin, seconds) + AtItsEdge, Glint, seconds - coin.lands);
    }
}
