#include "engine/widgets/Graphic.h"

#include "engine/content/Read.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

void Graphic::CheckSettings(const ContentCheck&) const {
    if (!Owner().Find<Rect>()) throw ContentError("", "needs a Rect beside it");
}

bool Graphic::IsTouchedAt(const Rect& rect, Vec2 onScreen) const { return _takesTouches && rect.Contains(onScreen); }
