#pragma once
#include "engine/motion/BezierCurve.h"
#include "engine/widgets/WidgetMotion.h"

// Moves a widget in a bow, which bends towards `temp`.
inline Tween DoMoveByCurve(Tweens& tweens, Rect& rect, Vec2 start, Vec2 temp, Vec2 target, double seconds) {
    const std::array way{start, temp, target};
    return tweens.Value(0, 1, seconds, [&rect, way](float part) { rect.SetAnchoredPosition(GetPointOn(way, part)); })
        .On(rect);
}
