#include "engine/widgets/Image.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"

static const PictureKind<Image> imageKind;

void Image::Draw(Sheet& sheet) const {
    const auto* rect = Owner().Find<Rect>();
    const float size = std::min(rect->Size().x, rect->Size().y);
    if (!_icon.name.empty())
        sheet.Icon(_icon, rect->Middle(), Vec2(size), _tint);
    else if (!_model.name.empty())
        sheet.Model(_model.name, rect->Middle(), size, _tint);
}
