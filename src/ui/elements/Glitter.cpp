/*
 * Keeps three lists of light: tails that follow rects, flashes, and sparks. Follow, Burst and
 * Spray fill them, LateUpdate ages them by a fixed step and takes out what has ended, and Draw
 * shows the rest without changing it. Places are kept in the units of its own rect. After FadeAway
 * the object goes back to its pool once the three lists are empty, and Disable clears them for the
 * next use.
 */
#include "ui/elements/Glitter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/motion/BezierCurve.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/drawing/Sheet.h"

static const ContentKind<Glitter> glitterKind;

static constexpr float FlashSeconds = 0.32f, Step = Clock::UnscaledDeltaTime(),
                       FullTurn = 2 * std::numbers::pi_v<float>;

void Glitter::Add(Vec2 from, Vec2 way, Vec2 sizes, Vec2 seconds) {
    Random& random = _needs->random;
    _flying.push_back({from, way, _size * RandomInside(random, "Glitter", sizes),
                       RandomInside(random, "Glitter", seconds),
                       static_cast<std::size_t>(random.Index("Glitter", static_cast<int>(_sparks.size())))});
}

void Glitter::Burst(Vec2 onScreen, int sparks, float reach) {
    _flashes.push_back({SwitchToRectTransform(onScreen, Owner()), reach});
    Spray(onScreen, sparks, reach);
}

void Glitter::Spray(Vec2 onScreen, int sparks, float reach, Vec2 arc) {
    const Vec2 at = SwitchToRectTransform(onScreen, Owner()), between = glm::radians(arc);
    const auto chance = [this](float from, float to) { return _needs->random.Range("Glitter", from, to); };
    for (int i = 0; i < sparks; ++i) {
        // Each spark has its own slice of the arc and keeps off the slice's edges: of 8 sparks
        // round 360 degrees, the first flies between 9 and 36.
        const float part = (static_cast<float>(i) + chance(0.2f, 0.8f)) / static_cast<float>(sparks);
        const Vec2 direction = GetDirection(glm::mix(between.x, between.y, part));
        // Starts a quarter of the reach from the middle, so the farthest spark ends at 1.35 times
        // the reach.
        Add(at + 0.25f * reach * direction, chance(0.45f, 1.1f) * reach * direction, {0.6f, 1.3f}, {0.4f, 0.7f});
    }
}

void Glitter::Twinkle(const Tail& tail) {
    Random& random = _needs->random;
    const Vec2 drift = random.Range("Glitter", 10, 80) * GetDirection(random.Range("Glitter", 0, FullTurn));
    Add(tail.way.front() + 0.5f * drift, drift, {0.4f, 0.95f}, {0.3f, 0.6f});
}

bool Glitter::IsLanding(const Tail& tail) const {
    static constexpr float Near = 380; // units
    const Rect* to = tail.to.Get();
    return to && glm::distance(tail.way.front(), SwitchToRectTransform(to->MiddleOnScreen(), Owner())) < Near;
}

float Glitter::WidthBehind(const Rect& flying) const {
    // The second column of the world matrix carries the scale of the height; the quotient below
    // turns the flying rect's units into its own.
    const auto heightOf = [](const Object& object) { return glm::length(Vec3(object.World()[1])); };
    return _width * flying.Size().y * heightOf(flying.Owner()) / heightOf(Owner());
}

void Glitter::LateUpdate() {
    const auto age = [](auto& lights) {
        for (auto& it : lights) it.age += Step;
    };
    age(_flying);
    age(_flashes);
    std::erase_if(_flying, [](const Spark& it) { return it.age >= it.seconds; });
    std::erase_if(_flashes, [](const Flash& it) { return it.age >= FlashSeconds; });

    _sinceTwinkle += Step;
    const bool twinkles = _sinceTwinkle >= _twinklesEvery;
    if (twinkles) _sinceTwinkle = 0;
    const auto most = static_cast<std::size_t>(_length * Clock::StepsPerSecond);
    for (Tail& tail : _tails) {
        static constexpr float Moving = 8;             // units in a step
        static constexpr float Thins = 0.7f, Thin = 3; // times a step once it has landed, units
        if (const Rect* flying = tail.behind.Get()) {
            tail.way.push_front(SwitchToRectTransform(flying->MiddleOnScreen(), Owner()));
            // Grows at once but loses at most three tenths in a step, so the tail doesn't snap
            // thin when what flies suddenly shrinks.
            tail.width = std::max(WidthBehind(*flying), Thins * tail.width);
        } else {
            // From 40 units it falls below 3 in eight steps, and then the way is cleared.
            tail.width *= Thins;
            if (!tail.way.empty()) tail.way.pop_back();
            if (tail.width < Thin) tail.way.clear();
        }
        // Measured straight from end to end, not along the way. The loop below asks for the size
        // first, as an empty way has no front.
        const auto isTooLong = [this, &way = tail.way] { return glm::distance(way.front(), way.back()) > _longest; };
        if (tail.way.size() > most) tail.way.pop_back();
        while (tail.way.size() > 2 && isTooLong()) tail.way.pop_back();
        if (twinkles && tail.behind.Get() && tail.way.size() > 1 && glm::distance(tail.way[0], tail.way[1]) > Moving &&
            !IsLanding(tail))
            Twinkle(tail);
    }
    std::erase_if(_tails, [](const Tail& it) { return !it.behind.Get() && it.way.empty(); });
    // A tail whose rect is still there holds this back, even after FadeAway.
    if (_isOver && _tails.empty() && _flying.empty() && _flashes.empty())
        Owner().Find<PooledBehaviour>()->ReturnToPool();
}

void Glitter::Disable() {
    _tails.clear();
    _flying.clear();
    _flashes.clear();
    _isOver = false;
}

// Places so close to each other that no corner shows.
static std::vector<Vec2> Smooth(const std::deque<Vec2>& way) {
    static constexpr float Apart = 9; // units
    std::vector<Vec2> places{way.front()};
    for (std::size_t i = 1; i + 1 < way.size(); ++i) { // round each corner, from the middle of one side to the next
        // The place at the corner only pulls the bow towards itself. Bows meet in the middle of a
        // side, where their directions agree, and the last one ends at the last place.
        const Vec2 from = places.back(), to = i + 2 < way.size() ? 0.5f * (way[i] + way[i + 1]) : way.back();
        // Sides of 30 and 15 units give 1 + 45 / 9 = 6 steps; the 1 keeps the division below from
        // being by zero.
        const int steps = 1 + static_cast<int>((glm::distance(from, way[i]) + glm::distance(way[i], to)) / Apart);
        for (int step = 1; step <= steps; ++step)
            places.push_back(
                GetPointOn(std::array{from, way[i], to}, static_cast<float>(step) / static_cast<float>(steps)));
    }
    return places;
}

void Glitter::DrawTail(Sheet& sheet, const std::deque<Vec2>& way, float width, const Gradient& colors) {
    const std::vector<Vec2> places = Smooth(way);
    const auto count = static_cast<float>(places.size());
    for (std::size_t i = places.size(); i-- > 1;) {
        const Vec2 from = places[i], to = places[i - 1], flown = to - from;
        const float back = static_cast<float>(i) / count, wide = width * (1 - back);
        const float turn = glm::degrees(std::atan2(-flown.x, flown.y)); // from straight up
        // Longer than its piece by its own width, so that the round ends of neighbours overlap at
        // a bend.
        sheet.Box((from + to) * 0.5f, {wide, glm::length(flown) + wide}, glm::mix(colors.top, colors.bottom, back),
                  {.radius = Vec2(wide / 2), .turn = turn});
    }
}

void Glitter::Draw(Sheet& sheet) const {
    for (const Tail& tail : _tails) {
        if (tail.way.empty()) continue;
        std::deque<Vec2> way = tail.way;
        if (const Rect* flying = tail.behind.Get()) // it has moved on since
            way.push_front(SwitchToRectTransform(flying->MiddleOnScreen(), Owner()));
        DrawTail(sheet, way, tail.width, _tail);
    }
    for (const Flash& it : _flashes) {
        // Quick at first, then slower: at half its time the flash has 0.875 of its growth and half
        // its light.
        const float done = it.age / FlashSeconds, left = 1 - done, grown = 1 - left * left * left;
        sheet.Light(it.at, Vec2(2 * it.reach * (0.6f + 0.4f * grown)), 0, Color(Vec3(_flash), _flash.a * left));
        sheet.Box(it.at, Vec2(1.7f * it.reach * grown), Color(Vec3(_flash), 0),
                  {.radius = Vec2(it.reach), .edge = 16 * left, .edgeColor = Color(Vec3(1), left)});
    }
    for (const Spark& it : _flying) {
        static constexpr float Grown = 0.12f, Shrinks = 0.45f; // shares of its time
        // Stays 0 for the first 0.45 of the time; at 0.725 it is 0.5, and the spark still has
        // three quarters of its size.
        const float done = it.age / it.seconds, left = 1 - done, gone = std::max(done - Shrinks, 0.f) / (1 - Shrinks);
        const float size = it.size * std::min(done / Grown, 1.f) * (1 - gone * gone);
        sheet.Icon(_sparks[it.icon], it.from + it.way * (1 - left * left * left), Vec2(size), _tint);
    }
}
