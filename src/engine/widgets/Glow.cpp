/*
 * Draws a light with rays over the widget's rect, in its tint.
 */
#include "engine/widgets/Glow.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"

static const PictureKind<Glow> glowKind;

void Glow::Draw(Sheet& sheet) const {
    // Fully faded out, it asks nothing of the sheet.
    if (_tint.a <= 0) return;
    const auto* rect = Owner().Find<Rect>();
    sheet.Light(rect->Middle(), rect->Size(), _rays, _tint);
}
