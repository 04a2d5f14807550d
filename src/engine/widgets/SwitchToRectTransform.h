#pragma once
#include "engine/scene/Object.h"

// A place on the screen, in pixels, in the units of a widget and from its pivot: where something that hangs there has
// to be anchored.
inline Vec2 SwitchToRectTransform(Vec2 onScreen, const Object& to) { return to.ToLocal(Vec3(onScreen, 0)); }
