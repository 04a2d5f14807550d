#include "park/marks/EarnedCoins.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/pool/MPool.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/motion/BezierCurve.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/drawing/Sheet.h"
#include "rewards/WonAmount.h"
#include "ui/base/MUI.h"
#include "ui/base/OpenWindows.h"
#include "ui/elements/CatchesRewards.h"
#include "ui/elements/CoversPark.h"
#include "ui/elements/Glitter.h"

static const ServiceKind<EarnedCoins> earnedCoinsKind;

bool EarnedCoins::Send(Vec2 fromOnScreen, float size, double began) {
    static constexpr std::size_t Most = 2;
    const Coin coin{SwitchToRectTransform(fromOnScreen, Owner()), size, began};
    if (SecondsOf(coin) >= Flies || _flying.size() >= Most) return false;
    if (!CanFly()) return false;
    _flying.push_back(coin);
    return true;
}

bool EarnedCoins::CanFly() const {
    return Owner().IsActive() && _counter->Owner().IsActive() && !IsWindowOpen(_needs->mUI);
}

// Every other one is smaller and leaps less high.
void EarnedCoins::Leap(Vec2 fromOnScreen, int coins, double amount, double began) {
    static constexpr Vec2 Sizes{98, 76}, Highs{240, 150};          // units
    static constexpr float Fan = 64;                               // degrees to each side
    static constexpr float LeapLater = 0.025f, LeaveLater = 0.06f; // seconds, each one
    static constexpr float Hangs = Rises + 0.04f;                  // seconds, the first one
    static constexpr float Stays = 0.4f;                           // seconds, the amount, once all have landed
    if (!CanFly()) return;
    const Vec2 till = SwitchToRectTransform(fromOnScreen, Owner());
    for (int i = 0; i < coins; ++i) {
        const auto number = static_cast<float>(i);
        const float angle = glm::radians(Fan * (2 * number / static_cast<float>(coins - 1) - 1));
        const Coin coin{till, Sizes[i % 2], began + Hangs + LeaveLater * number,
                        Highs[i % 2] * Vec2(std::sin(angle), std::cos(angle)),
                        Hangs + (LeaveLater - LeapLater) * number};
        if (SecondsOf(coin) < Flies) _flying.push_back(coin);
    }
    const Rect& counter = *_counter->Owner().Parent()->Find<Rect>();
    if (_flying.empty() || !HasRoomBeside(counter)) return;
    const double lands = began + Hangs + Flies - _needs->clock.GameTime();
    const double last = lands + LeaveLater * static_cast<float>(coins - 1);
    _needs->mPool.Get(_gain, {.parent = &Owner()})
        .Show("+" + DoubleConverter::ToPrettyString(amount), counter, std::max(lands, 0.), last + Stays);
}

bool EarnedCoins::HasRoomBeside(const Rect& counter) const {
    static constexpr float Wide = 225; // units
    const auto corners = counter.Corners();
    const float right = corners[2].x, end = right + Wide * (right - corners[0].x) / counter.Size().x;
    return std::ranges::none_of(In().All<CoversPark>(), [&](const CoversPark* other) {
        const auto its = other->Owner().Find<Rect>()->Corners();
        return its[0].x < end && its[2].x > right && its[0].y < corners[2].y && its[2].y > corners[0].y;
    });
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
        if (auto* all = counter.FindAbove<CatchesRewards>()) coin.hangs > 0 ? all->Catch(false) : all->CatchInPassing();
    }
    std::erase_if(_flying, [this](const Coin& coin) { return SecondsOf(coin) >= Flies + Glints; });
}

// As anything that is thrown up. Seconds after it sets off for the counter.
Vec2 EarnedCoins::PlaceInLeap(const Coin& coin, float seconds) {
    const float way = std::max(coin.hangs + seconds, 0.f) / Rises, left = 1 - way;
    const float aside = std::max(left, 0.f);
    return coin.from + coin.leap * Vec2(1 - aside * aside, 1 - left * left);
}

// Ever faster, in a bow that comes up to the counter from below, where no number stands.
Vec2 EarnedCoins::PlaceOf(const Coin& coin, float seconds) const {
    static constexpr float Rush = 1.4f, Bow = 0.3f; // the latter of its way up
    if (seconds < 0) return PlaceInLeap(coin, seconds);
    const Vec2 from = PlaceInLeap(coin, 0);
    const Vec2 to = SwitchToRectTransform(_counter->MiddleOnScreen(), Owner());
    const Vec2 bend(to.x, glm::mix(from.y, to.y, Bow));
    return GetPointOn(std::array{from, bend, to}, std::pow(std::clamp(seconds / Flies, 0.f, 1.f), Rush));
}

void EarnedCoins::DrawCoin(Sheet& sheet, Vec2 middle, float size, float opacity) const {
    static constexpr float Rim = 1.16f; // of its size
    sheet.Box(middle, Vec2(Rim * size), _rim * Color(1, 1, 1, opacity), {.radius = Vec2(Rim * size / 2)});
    sheet.Icon({"Coin"}, middle, Vec2(size), Color(1, 1, 1, opacity));
}

// It grows on its way, and the counter's coin glints at its edge, away from the number.
void EarnedCoins::Draw(Sheet& sheet) const {
    static constexpr float Tail = 0.05f, Step = 0.01f;   // seconds
    static constexpr float Wide = 0.8f;                  // of the coin
    static constexpr float Arrives = 84;                 // units, across
    static constexpr float Glint = 120;                  // units
    static constexpr float Grows = 0.15f, Gleams = 0.1f; // seconds
    static constexpr Vec2 AtItsEdge{-34, 36};            // units
    for (const Coin& coin : _flying) {
        const float seconds = SecondsOf(coin);
        if (const float glint = (seconds - Flies) / Glints; glint >= 0) {
            sheet.Icon({"TwinkleWhite"}, PlaceOf(coin, Flies) + AtItsEdge, Vec2(Glint * (1 - glint * glint)), Color(1));
            continue;
        }
        if (coin.hangs + seconds < 0) continue; // it still lies in the till
        std::deque<Vec2> way;
        for (float back = 0; back <= std::min(Tail, coin.hangs + seconds); back += Step)
            way.push_back(PlaceOf(coin, seconds - back));
        const float size = seconds < 0 ? coin.size * std::min(0.3f + (coin.hangs + seconds) / Grows, 1.f)
                                       : std::lerp(coin.size, Arrives, seconds / Flies);
        Glitter::DrawTail(sheet, way, Wide * size, _tail);
        DrawCoin(sheet, way.front(), size);
        const float gleam = 1 - std::abs(seconds + Gleams) / Gleams; // just before it sets off
        if (coin.hangs > 0 && gleam > 0)
            sheet.Icon({"TwinkleWhite"}, way.front() + size * Vec2(-0.28f, 0.3f), Vec2(gleam * size), Color(1));
    }
}
