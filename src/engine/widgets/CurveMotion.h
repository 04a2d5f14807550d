#pragma once
#include "engine/frame/RandomPicks.h"
#include "engine/motion/BezierCurve.h"
#include "engine/widgets/WidgetMotion.h"

// Where such a bow bends, on one axis: beside the middle of the way, by a part of its length out of the range, up or
// down as the sign says.
inline float GetCoord(Random& random, std::string_view rule, float start, float target, Vec2 range, float sign) {
    return (start + target) / 2 + std::abs(start - target) * RandomInside(random, rule, range) * sign;
}

// Moves a widget in a bow, which bends towards `temp`.
inline Tween DoMoveByCurve(Tweens& tweens, Rect& rect, Vec2 start, Vec2 temp, Vec2 target, double seconds) {
    const std::array way{start, temp, target};
    return tweens.Value(0, 1, seconds, [&rect, way](float part) { rect.SetAnchoredPosition(GetPointOn(way, part)); })
        .On(rect);
}
