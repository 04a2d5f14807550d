/*
 * Asks the sheet for a picture of the scene at a certain second, set in the middle of the widget's
 * rect.
 */
#include "engine/widgets/Backdrop.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"

static const PictureKind<Backdrop> backdropKind;

static constexpr double Still = 0.7; // seconds

void Backdrop::Enable() { _shownAt = _needs->clock.UnscaledTime(); }

void Backdrop::Draw(Sheet& sheet) const {
    const auto* rect = Owner().Find<Rect>();
    // Shown at 12.0 and drawn at 12.5, a moving one is at second 0.5; a still one stays at 0.7.
    const double seconds = _moves ? _needs->clock.UnscaledTime() - _shownAt : Still;
    sheet.Scenery({_scene.it->name, rect->Size(), seconds}, rect->Middle(), _tint);
}
