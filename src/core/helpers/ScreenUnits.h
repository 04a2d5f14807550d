#pragma once
#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

// The size of a screen in units of one of 750 x 1334, whichever way it is held.
inline Vec2 UIScreenSize(Vec2 pixels) {
    const float ratio = std::max(pixels.x, pixels.y) / std::min(pixels.x, pixels.y);
    const Vec2 upright = glm::roundEven(ratio >= 1.5f ? Vec2(750, 750 * ratio) : Vec2(1334 / ratio, 1334));
    return pixels.x < pixels.y ? upright : Vec2(upright.y, upright.x);
}

// A place in pixels in those units.
inline Vec2 InputToVirtualCoords(Vec2 place, Vec2 screenPixels) {
    return UIScreenSize(screenPixels) * place / screenPixels;
}

// Where `to` has to be anchored to lie over the middle of `from`, whatever both hang on.
inline Vec2 SwitchToRectTransform(const Rect& from, const Rect& to) {
    const Object& around = *to.Owner().Parent();
    return to.AnchoredPosition() + Vec2(around.ToLocal(Vec3(from.MiddleOnScreen(), 0))) -
           Vec2(around.ToLocal(Vec3(to.MiddleOnScreen(), 0)));
}
