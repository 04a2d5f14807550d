#include "engine/widgets/Spotlight.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"

static const PictureKind<Spotlight> spotlightKind;

static constexpr float HalfCovered = 0.55f; // of the falloff

void Spotlight::Draw(Sheet& sheet) const {
    const auto* rect = Owner().Find<Rect>();
    sheet.Hole(rect->Middle(), rect->Size(), _radius, _falloff, _color * _tint);
}

bool Spotlight::IsTouchedAt(const Rect& rect, Vec2 onScreen) const {
    const Vec2 middle = rect.MiddleOnScreen(), place = middle + (onScreen - middle) * Vec2(Owner().LocalScale());
    return _takesTouches && !rect.Contains(place, rect.Size() + narrowsTo.value_or(_falloff) * HalfCovered * 2);
}
