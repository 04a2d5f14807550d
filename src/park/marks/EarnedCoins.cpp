#include "park/marks/EarnedCoins.h"

#include <algorithm>
#include <array>
#include <cmath>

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

bool EarnedCoins::Send(Vec2 fromOnScreen, float size, double began) {
    static constexpr std::size_t Most = 2;
    const Coin coin{SwitchToRectTransform(fromOnScreen, Owner()), size, began};
    if (SecondsOf(coin) >= Flies || _flying.size() >= Most) return false;
    if (!Owner().IsActive() || !_counter->Owner().IsActive() || IsWindowOpen(_needs->mUI)) return false;
    _flying.push_back(coin);
    return true;
}

float EarnedCoins::SecondsOf(const Coin& coin) const {
    return static_cast<float>(_needs->clock.GameTime() - coin.began);
}

void EarnedCoins::LateUpdate() {
    static constexpr float Bump = 0.24f;
    static constexpr double Bumps = 0.25; // seconds
    for (Coin& coin : _flying) {
        if (coin.hasLanded || SecondsOf(coin) < Flies) continue;
        coin.hasLanded = true;
        Object& counter = _counter->Owner();
        _needs->tweens.Kill(counter);
        counter.SetLocalScale(Vec3(1));
        _needs->tweens.PunchScale(counter, Vec3(Bump), Bumps, 0, 1).ForShow();
        if (auto* all = counter.FindAbove<CatchesRewards>()) all->CatchInPassing();
    }
    std::erase_if(_flying, [this](const Coin& coin) { return SecondsOf(coin) >= Flies + Glints; });
}

// Ever faster, in a bow that comes up to the counter from below, where no number stands.
Vec2 EarnedCoins::PlaceOf(const Coin& coin, float seconds) const {
    static constexpr float Rush = 1.4f, Bow = 0.3f; // the latter of its way up
    const Vec2 to = SwitchToRectTransform(_counter->MiddleOnScreen(), Owner());
    const Vec2 bend(to.x, glm::mix(coin.from.y, to.y, Bow));
    return GetPointOn(std::array{coin.from, bend, to}, std::pow(std::clamp(seconds / Flies, 0.f, 1.f), Rush));
}

void EarnedCoins::DrawCoin(Sheet& sheet, Vec2 middle, float size, float opacity) const {
    static constexpr float Rim = 1.16f; // of its size
    sheet.Box(middle, Vec2(Rim * size), _rim * Color(1, 1, 1, opacity), {.radius = Vec2(Rim * size / 2)});
    sheet.Icon({"Coin"}, middle, Vec2(size), Color(1, 1, 1, opacity));
}

// It grows on its way, and the counter's coin glints at its edge, away from the number.
void EarnedCoins::Draw(Sheet& sheet) const {
    static constexpr float Tail = 0.05f, Step = 0.01f; // seconds
    static constexpr float Wide = 0.8f;                // of the coin
    static constexpr float Arrives = 84;               // units, across
    static constexpr float Glint = 120;                // units
    static constexpr Vec2 AtItsEdge{-34, 36};          // units
    for (const Coin& coin : _flying) {
        const float seconds = SecondsOf(coin);
        if (const float glint = (seconds - Flies) / Glints; glint >= 0) {
            sheet.Icon({"TwinkleWhite"}, PlaceOf(coin, Flies) + AtItsEdge, Vec2(Glint * (1 - glint * glint)), Color(1));
            continue;
        }
        std::deque<Vec2> way;
        for (float back = 0; back <= std::min(Tail, seconds); back += Step)
            way.push_back(PlaceOf(coin, seconds - back));
        const float size = std::lerp(coin.size, Arrives, seconds / Flies);
        Glitter::DrawTail(sheet, way, Wide * size, _tail);
        DrawCoin(sheet, way.front(), size);
    }
}
