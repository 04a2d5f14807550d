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

static constexpr float RisesFor = 0.24f, HangsFor = 0.22f, FliesFor = 0.34f; // seconds, of a usual payment
static constexpr float FlashesFor = 0.22f, AnswersFor = 0.34f; // seconds: where it comes from, and the counter

bool EarnedCoins::CanReachCounter() const { return _counter->Owner().IsActive() && !IsWindowOpen(_needs->mUI); }

bool EarnedCoins::CanFly() const {
    static constexpr std::ptrdiff_t Most = 2; // payments
    return CanReachCounter() && std::ranges::count(_flying, 0, &Coin::ofMany) < Most;
}

// Like a fountain: each has its own arc, and the two largest come last, in front.
bool EarnedCoins::Leap(Vec2 from, Vec2 sum, int coins, double began) {
    static constexpr float Gravity = 6200, Lowest = 60; // units a second, in a second; units that each rises at least
    static constexpr float Apart = 0.024f, Lands = 0.68f, LandApart = 0.046f; // seconds; from coin to coin
    struct Throw {
        Vec2 peak; // units from the sum's middle
        float size;
        int turns;
    };
    static constexpr std::array<Throw, 8> Throws{{{{-35, 440}, 104, 2},
                                                  {{125, 350}, 112, 1},
                                                  {{-165, 300}, 106, 2},
                                                  {{230, 205}, 100, 1},
                                                  {{30, 265}, 118, 2},
                                                  {{-245, 130}, 102, 1},
                                                  {{135, 120}, 150, 1},
                                                  {{-100, 150}, 138, 2}}};
    static constexpr float Widest = 330; // units from the middle to the side, with the coin
    if (!CanFly()) return false;
    const Vec2 paid = SwitchToRectTransform(from, Owner());
    const float edge = Owner().Find<Rect>()->Size().x / 2 - Widest;
    Vec2 middle = SwitchToRectTransform(sum, Owner());
    middle.x = std::clamp(middle.x, -edge, edge);
    for (int i = 0; i < coins; ++i) {
        const Throw& thrown = Throws[static_cast<std::size_t>(i) % Throws.size()];
        const Vec2 peak = middle + thrown.peak;
        const float rises = std::sqrt(2 * std::max(peak.y - paid.y, Lowest) / Gravity), number = static_cast<float>(i);
        _flying.push_back({paid, peak, began + static_cast<double>(Apart * number), thrown.size, rises, rises,
                           Lands + (LandApart - Apart) * number, thrown.turns, i, i + 1 == coins});
    }
    return true;
}

void EarnedCoins::Pop(Vec2 from, Vec2 besideSum, float size, double began) {
    static constexpr float Waits = RisesFor + HangsFor;
    static constexpr int Turns = 1;
    _flying.push_back({SwitchToRectTransform(from, Owner()), SwitchToRectTransform(besideSum, Owner()), began, size,
                       RisesFor, Waits, Waits + FliesFor, Turns, -1, false, !CanReachCounter()});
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
    if (all && coin.ofMany >= 0) all->Catch(coin.isLast);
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

// From above the head of who paid. That of a usual payment bobs beside its sum, those of a great one sail on in their
// arcs, ever slower.
Vec2 EarnedCoins::Thrown(const Coin& coin, float seconds) {
    static constexpr Vec2 Bends{0.6f, 1.25f}; // of its way
    static constexpr float Bobs = 26;         // units
    static constexpr Vec2 Head{0, 50};        // units
    const Vec2 from = coin.from + Head;
    const float part = seconds / coin.rises, beyond = std::max(part - 1, 0.f);
    if (coin.ofMany >= 0) {
        const float sailed = std::min(part, 1.f) + beyond / (1 + 2 * beyond), left = 1 - sailed;
        return glm::mix(from, coin.peak, Vec2(sailed, 1 - left * left));
    }
    const float bobbed = std::min(beyond * coin.rises / (coin.leaves - coin.rises), 1.f);
    return GetPointOn(std::array{from, glm::mix(from, coin.peak, Bends), coin.peak},
                      Evaluate(BezierEase::OutCubic, std::min(part, 1.f))) -
           Vec2(0, Bobs * std::sin(glm::pi<float>() * bobbed));
}

// The counter draws it in, ever faster; those of a great payment in a bow.
Vec2 EarnedCoins::PlaceOf(const Coin& coin, float seconds) const {
    static constexpr float Bow = 190, Far = 1100; // units; of a way from which on the bow is whole
    const Vec2 thrown = Thrown(coin, seconds);
    if (coin.stays || seconds < coin.leaves) return thrown;
    const Vec2 to = SwitchToRectTransform(_counter->MiddleOnScreen(), Owner());
    const float part = std::min((seconds - coin.leaves) / (coin.lands - coin.leaves), 1.f);
    const float bow = coin.ofMany < 0 ? 0 : Bow * std::min(glm::distance(coin.peak, to) / Far, 1.f);
    return glm::mix(thrown, to, part * part * std::lerp(0.6f, 1.f, part)) +
           Vec2(bow * std::sin(glm::pi<float>() * part * part), 0);
}

// Its rim is white and lies on a dark one, so that it stands out from sand as from water. Turned aside it shows how
// thick it is.
void EarnedCoins::DrawCoin(Sheet& sheet, Vec2 middle, float size, float turned, float opacity) const {
    static constexpr float Thick = 0.2f, Rim = 0.2f; // of its size
    const Color seen(1, 1, 1, opacity);
    const float face = std::abs(std::cos(turned)), side = Thick * std::abs(std::sin(turned));
    const auto draw = [&](const char* icon, float aside, float wide) {
        sheet.TurnedIcon({icon}, middle + Vec2(aside * size, 0), size, wide, seen);
    };
    draw("CoinUnder", 0, (face + side + Rim) / (1 + Rim));
    draw("CoinSide", 0, face + side);
    draw("CoinBright", std::copysign(side / 2, std::sin(2 * turned)), face);
}

// A ring and short rays round who pays, whose face stays in sight.
void EarnedCoins::DrawFlash(Sheet& sheet, const Coin& coin, float seconds) const {
    static constexpr Vec2 Ring{130, 225}, Thick{17, 4}, Ray{52, 20}; // units, at first and in the end; long and wide
    static constexpr float Great = 1.5f, Usual = 115; // times as large; units, of a coin with its own size
    static constexpr int Rays = 8;
    const float left = 1 - seconds / FlashesFor, out = 1 - left * left,
                scale = coin.ofMany < 0 ? std::min(coin.size / Usual, 1.f) : Great,
                wide = scale * std::lerp(Ring.x, Ring.y, out);
    const Color color = _flash * Color(1, 1, 1, std::min(3 * left, 1.f));
    sheet.Box(coin.from, Vec2(wide), Color(0),
              {.radius = Vec2(wide / 2), .edge = std::lerp(Thick.x, Thick.y, out), .edgeColor = color});
    for (int i = 0; i < Rays; ++i) {
        const float angle = 360 * (static_cast<float>(i) + 0.5f) / Rays;
        sheet.Box(coin.from + (wide / 2 + scale * Ray.x) * GetDirection(glm::radians(angle)),
                  scale * Ray * Vec2(left, std::sqrt(left)), color, {.radius = Vec2(scale * Ray.y / 2), .turn = angle});
    }
}

void EarnedCoins::DrawFlying(Sheet& sheet, const Coin& coin, float seconds) const {
    static constexpr float Tail = 0.06f, Step = 0.005f;   // seconds
    static constexpr float Longest = 330;                 // units
    static constexpr float Wide = 0.85f;                  // of the coin
    static constexpr float Grows = 0.07f, From = 0.6f;    // seconds; of its size
    static constexpr float Faces = 0.4f;                  // 0: it turns evenly, 0.5: it shows its edge for a blink only
    static constexpr Vec2 GlintAt{0.36f, 0.38f};          // of its size, from its middle
    static constexpr float Glints = 0.12f, Glint = 0.75f; // seconds; of its size
    const float size = coin.size * std::lerp(From, 1.f, std::min(seconds / Grows, 1.f));
    std::deque<Vec2> way{PlaceOf(coin, seconds)};
    for (float back = Step;
         back <= Tail && seconds - back > coin.leaves && glm::distance(way.front(), way.back()) < Longest; back += Step)
        way.push_back(PlaceOf(coin, seconds - back));
    if (way.size() > 1) Glitter::DrawTail(sheet, way, Wide * size, _tail);
    const float turns =
        static_cast<float>(coin.turns) * glm::two_pi<float>() *
        Evaluate(BezierEase::OutQuad, std::min(seconds / std::lerp(coin.leaves, coin.lands, 0.3f), 1.f));
    const float turned = turns - Faces * std::sin(2 * turns);
    const float gone = coin.stays ? std::clamp((seconds - coin.leaves) / FliesFor, 0.f, 1.f) : 0;
    DrawCoin(sheet, way.front(), size * (1 - gone), turned, 1 - gone);
    const float glints = std::abs(seconds - coin.leaves) / Glints;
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
