#include "engine/widgets/Graphic.h"

#include "engine/widgets/Rect.h"

bool Graphic::IsTouchedAt(const Rect& rect, Vec2 onScreen) const { return _takesTouches && rect.Contains(onScreen); }
