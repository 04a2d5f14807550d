#include "park/marks/EarnedCoins.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/motion/BezierCurve.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/drawing/Sheet.h"
#include "ui/base/MUI.h"
#include "ui/base/OpenWindows.h"
#include "ui/elements/CatchesRewards.h"
#include "ui/elements/Glitter.h"

static const ServiceKind<EarnedCoins> earnedCoinsKind;

static constexpr float RisesFor = 0.26f, HangsFor = 0.12f, FliesFor = 0.34f; // seconds
static constexpr float FlashesFor = 0.22f, AnswersFor = 0.34f; // seconds: where it comes from, and the counter

bool EarnedCoins::CanReachCounter() const { return _counter->Owner().IsActive() && !IsWindowOpen(_needs->mUI); }

bool EarnedCoins::CanFly() const {
    static constexpr std::ptrdiff_t Most = 2; // payments
    return CanReachCounter() && std::ranges::count(_flying, 0, &Coin::ofMany) < Most;
}

// They open like a fan over their sum, and leave it from the left to the right.
bool EarnedCoins::Leap(Vec2 from, Vec2 sum, int coins, double began) {
    static constexpr float Size = 108;                    // units
    static constexpr float Opens = 0.018f, Apart = 0.05f; // seconds from coin to coin, as they come and as they go
    static constexpr Vec2 Crown{225, 178};                // units, from the sum's middle
    static constexpr float Low = 6;                       // degrees above the sum's middle, of the first and the last
    if (!CanFly()) return false;
    const Vec2 paid = SwitchToRectTransform(from, Owner());
    const float edge = Owner().Find<Rect>()->Size().x / 2 - Crown.x - Size / 2;
    Vec2 middle = SwitchToRectTransform(sum, Owner());
    middle.x = std::clamp(middle.x, -edge, edge);
    for (int i = 0; i < coins; ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(std::max(coins - 1, 1));
        const Vec2 aside = Crown * GetDirection(glm::radians(std::lerp(180 - Low, Low, part)));
        const float number = static_cast<float>(i), waits = RisesFor + 1.5f * HangsFor + (Apart - Opens) * number;
        _flying.push_back(
            {paid, middle + aside, began + static_cast<double>(Opens * number), Size, waits, waits + FliesFor, i});
    }
    return true;
}

void EarnedCoins::Pop(Vec2 from, Vec2 besideSum, float size, double began) {
    static constexpr float Waits = RisesFor + HangsFor;
    _flying.push_back({SwitchToRectTransform(from, Owner()), SwitchToRectTransform(besideSum, Owner()), began, size,
                       Waits, Waits + FliesFor, -1, !CanReachCounter()});
}

float EarnedCoins::SecondsOf(const Coin& coin) const {
    return static_cast<float>(_needs->clock.GameTime() - coin.began);
}

void EarnedCoins::LateUpdate() {
    if (!_counter->Owner().IsActive()) return _flying.clear();
    std::erase_if(_flying, [this](const Coin& coin) {
        if (SecondsOf(coin) < coin.lands) return false;
        if (!coin.stays) Answer(coin);
        return true;
    });
    SwingCounter();
}

// The coins of a great payment light up the whole counter, too.
void EarnedCoins::Answer(const Coin& coin) {
    static constexpr float Kick = 9; // of its size, in a second
    _swells += Kick;
    _answeredAt = _needs->clock.GameTime();
    auto* all = _counter->Owner().FindAbove<CatchesRewards>();
    if (all && coin.ofMany >= 0) all->Catch(false);
}

// Like a spring: coins that follow each other closely make it ever larger.
void EarnedCoins::SwingCounter() {
    static constexpr float Step = Clock::UnscaledDeltaTime(), Pull = 500, Calms = 16, Most = 0.55f, Rests = 0.004f;
    if (_swollen == 0 && _swells == 0) return;
    _swells -= (Pull * _swollen + Calms * _swells) * Step;
    _swollen = std::min(_swollen + _swells * Step, Most);
    if (std::abs(_swollen) < Rests && std::abs(_swells) < Pull * Rests * Step) _swollen = _swells = 0;
    _counter->Owner().SetLocalScale(Vec3(1 + _swollen));
}

// Up beside its sum, where it hangs; it dips, and whips to the counter.
Vec2 EarnedCoins::PlaceOf(const Coin& coin, float seconds) const {
    static constexpr float Steep = 1.25f;         // of its way up, before it bends aside
    static constexpr Vec2 Dips{40, -150};         // units
    static constexpr float Bow = 150, Far = 1100; // units; of a way from which on the bow is whole
    static constexpr Vec2 Bends{0.55f, 0.45f};    // of its way
    static constexpr float Starts = 0.35f;        // of its mean speed
    if (seconds < coin.leaves) {
        const float part = Evaluate(BezierEase::OutCubic, std::min(seconds / RisesFor, 1.f));
        return GetPointOn(
            std::array{coin.from, Vec2(coin.from.x, std::lerp(coin.from.y, coin.hangs.y, Steep)), coin.hangs}, part);
    }
    if (coin.stays) return coin.hangs;
    const Vec2 to = SwitchToRectTransform(_counter->MiddleOnScreen(), Owner());
    const float bow = Bow * std::min(glm::distance(coin.hangs, to) / Far, 1.f);
    const float part = std::min((seconds - coin.leaves) / FliesFor, 1.f);
    return GetPointOn(std::array{coin.hangs, coin.hangs + Dips, glm::mix(coin.hangs, to, Bends) + Vec2(bow, 0), to},
                      std::lerp(part * part, part, Starts));
}

// Dark round its white rim, so that it stands out from sand as from water.
void EarnedCoins::DrawCoin(Sheet& sheet, Vec2 middle, Vec2 size, float opacity) const {
    static constexpr float Rim = 1.2f, Around = 1.34f; // of its size
    static constexpr Color Shade{0.16f, 0.09f, 0.02f, 0.4f};
    const Color seen(1, 1, 1, opacity);
    const auto disc = [&](float larger, Color color) {
        sheet.Box(middle, size + (larger - 1) * size.y, color * seen, {.radius = Vec2(larger * size.y / 2)});
    };
    disc(Around, Shade);
    disc(Rim, _rim);
    sheet.Icon({"CoinBright"}, middle, size, seen);
}

// A ring of light and short rays: here somebody pays.
void EarnedCoins::DrawFlash(Sheet& sheet, const Coin& coin, float seconds) const {
    static constexpr float Reach = 1.9f, Shines = 3.6f, Thick = 0.4f; // of the coin
    static constexpr int Rays = 8;
    const float part = seconds / FlashesFor, left = 1 - part,
                wide = coin.size * Reach * std::lerp(0.45f, 1.f, 1 - left * left);
    sheet.Light(coin.from, Vec2(coin.size * Shines), Rays, _flash * Color(1, 1, 1, left));
    sheet.Box(coin.from, Vec2(wide), Color(0),
              {.radius = Vec2(wide / 2),
               .edge = coin.size * Thick * left,
               .edgeColor = _flash * Color(1, 1, 1, std::min(2 * left, 1.f))});
}

// It turns over on its way up, and is seen from its edge for a moment only.
void EarnedCoins::DrawFlying(Sheet& sheet, const Coin& coin, float seconds) const {
    static constexpr float Tail = 0.06f, Step = 0.005f;   // seconds
    static constexpr float Longest = 330;                 // units
    static constexpr float Wide = 0.85f;                  // of the coin
    static constexpr float Grows = 0.07f, From = 0.6f;    // seconds; of its size
    static constexpr float Narrow = 0.45f;                // of its size, seen from its edge
    static constexpr Vec2 GlintAt{0.36f, 0.38f};          // of its size, from its middle
    static constexpr float Glints = 0.12f, Glint = 0.75f; // seconds; of its size
    const float size = coin.size * std::lerp(From, 1.f, std::min(seconds / Grows, 1.f));
    std::deque<Vec2> way{PlaceOf(coin, seconds)};
    for (float back = Step;
         back <= Tail && seconds - back > coin.leaves && glm::distance(way.front(), way.back()) < Longest; back += Step)
        way.push_back(PlaceOf(coin, seconds - back));
    if (way.size() > 1) Glitter::DrawTail(sheet, way, Wide * size, _tail);
    const float risen = Evaluate(BezierEase::OutQuad, std::min(seconds / RisesFor, 1.f));
    const float wide = std::max(std::abs(std::cos(glm::pi<float>() * risen)), Narrow);
    const float gone = coin.stays ? std::clamp((seconds - coin.leaves) / FliesFor, 0.f, 1.f) : 0;
    DrawCoin(sheet, way.front(), size * Vec2(wide, 1) * (1 - gone), 1 - gone);
    const float glints = std::abs(seconds - RisesFor) / Glints;
    if (glints < 1)
        sheet.Icon({"TwinkleWhite"}, way.front() + GlintAt * size, Vec2(Glint * size * (1 - glints * glints)),
                   Color(1));
}

// A ring round the counter's coin, and sparks over it: away from the number and the stars.
void EarnedCoins::DrawAnswer(Sheet& sheet) const {
    static constexpr float Ring = 250, Thick = 40, Size = 74;      // units
    static constexpr Vec2 Sparks{60, 118};                         // units from the middle, at first and in the end
    static constexpr std::array Towards{50.f, 95.f, 140.f, 185.f}; // degrees
    const Vec2 middle = SwitchToRectTransform(_counter->MiddleOnScreen(), Owner());
    const auto seconds = static_cast<float>(_needs->clock.GameTime() - _answeredAt);
    if (seconds >= AnswersFor) return;
    const float left = 1 - seconds / AnswersFor, out = 1 - left * left, wide = Ring * std::lerp(0.4f, 1.f, out);
    sheet.Box(middle, Vec2(wide), Color(0),
              {.radius = Vec2(wide / 2), .edge = Thick * left, .edgeColor = Color(1, 1, 1, left)});
    for (const float angle : Towards)
        sheet.Icon({"TwinkleWhite"}, middle + std::lerp(Sparks.x, Sparks.y, out) * GetDirection(glm::radians(angle)),
                   Vec2(Size * left), Color(1));
}

void EarnedCoins::Draw(Sheet& sheet) const {
    for (const Coin& coin : _flying)
        if (const float seconds = SecondsOf(coin); coin.IsFirst() && seconds >= 0 && seconds < FlashesFor)
            DrawFlash(sheet, coin, seconds);
    for (const Coin& coin : _flying)
        if (const float seconds = SecondsOf(coin); seconds >= 0) DrawFlying(sheet, coin, seconds);
    DrawAnswer(sheet);
}
