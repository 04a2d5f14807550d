#include "engine/widgets/Image.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"

static const PictureKind<Image> imageKind;

// On a pressed button it is squashed, and hops as that springs up; large pictures no higher than small ones.
void Image::Draw(Sheet& sheet) const {
    static constexpr float Squash = 0.16f, Sinks = 0.1f, Hops = 0.65f, Large = 110; // parts of its size, units
    const auto* rect = Owner().Find<Rect>();
    const float side = std::min(rect->Size().x, rect->Size().y);
    const float depth = sheet.PressedBy() * std::min(Large / std::max(side, 1.f), 1.f);
    const Vec2 size = side * Vec2(1 + Squash * depth, 1 - Squash * depth);
    const Vec2 middle = rect->Middle() - Vec2(0, side * depth * (depth < 0 ? Hops : Sinks));
    if (!_icon.name.empty())
        sheet.Icon(_icon, middle, size, _tint);
    else if (!_model.name.empty())
        sheet.Model(_model.name, middle, size, _tint);
}
