/*
 * Turns the keys that content lists into a curve and evaluates it as a cubic between two
 * neighbouring keys. Read checks the keys, marks slopes that weren't given and has FillSlopes work
 * them out, so that At finds a slope on both sides of each key.
 */
#include "engine/motion/Curve.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/content/Read.h"

namespace {

// Marks a slope that content left out. It equals nothing, itself included, hence the isnan tests.
constexpr float Unset = std::numeric_limits<float>::quiet_NaN();

// The slope between the neighbours; flat at the ends and where the line turns back, so that it never overshoots.
float SmoothSlope(const std::vector<Curve::Key>& keys, std::size_t i) {
    if (i == 0 || i + 1 == keys.size()) return 0;
    const Curve::Key &before = keys[i - 1], &here = keys[i], &after = keys[i + 1];
    if ((here.value - before.value) * (after.value - here.value) <= 0) return 0;
    return (after.value - before.value) / (after.time - before.time);
}

void FillSlopes(std::vector<Curve::Key>& keys) {
    for (std::size_t i = 0; i < keys.size(); ++i) {
        if (std::isnan(keys[i].slopeBefore)) keys[i].slopeBefore = SmoothSlope(keys, i);
        if (std::isnan(keys[i].slopeAfter)) keys[i].slopeAfter = SmoothSlope(keys, i);
    }
}

} // namespace

float Curve::At(float time) const {
    if (_keys.empty()) return 0;
    const auto after = std::ranges::upper_bound(_keys, time, {}, &Key::time);
    if (after == _keys.begin()) return _keys.front().value;
    if (after == _keys.end()) return _keys.back().value;
    const Key &a = *std::prev(after), &b = *after;
    // t runs from 0 to 1 between the keys. Slopes are per unit of time, so span scales them: from
    // (0, 0) to (2, 4) with flat ends, time 1 gives t = 0.5 and the value 2.
    const float span = b.time - a.time, t = (time - a.time) / span, left = 1 - t;
    return left * left * ((1 + 2 * t) * a.value + t * span * a.slopeAfter) +
           t * t * ((1 + 2 * left) * b.value - left * span * b.slopeBefore);
}

void Read(const json::value& value, Curve& out, Reading& reading, const Place& at) {
    std::vector<std::vector<float>> listed;
    Read(value, listed, reading, at);
    std::vector<Curve::Key> keys;
    for (const std::vector<float>& key : listed) {
        const Place here{&at, {}, static_cast<int>(keys.size())};
        if (key.size() < 2 || key.size() > 4) throw ContentError(here, "needs [time, value], with one or two slopes");
        // Equal times are refused too, so a curve read here never has a span of 0 in At.
        if (!keys.empty() && key[0] <= keys.back().time) throw ContentError(here, "comes before the key above it");
        // A third number alone serves both sides, as back() is then key[2].
        keys.push_back({key[0], key[1], key.size() > 2 ? key[2] : Unset, key.size() > 2 ? key.back() : Unset});
    }
    // Only now, as a slope needs the key after it as well.
    FillSlopes(keys);
    out = Curve(std::move(keys));
}
