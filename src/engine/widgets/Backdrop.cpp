#include "engine/widgets/Backdrop.h"

#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"

void Backdrop::Draw(Sheet& sheet) const {
    const auto* rect = Owner().Find<Rect>();
    sheet.Scenery(_scene.it->name, rect->Middle(), rect->Size(), _tint);
}
