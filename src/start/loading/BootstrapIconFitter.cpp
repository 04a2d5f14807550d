/*
 * Makes the loading picture from its template and sizes it before it is switched on, then fits it
 * again at each update, while the blocker in front fades out.
 */
#include "start/loading/BootstrapIconFitter.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/widgets/Backdrop.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<BootstrapIconFitter> bootstrapIconFitterKind;

void BootstrapIconFitter::Initialize() {
    _picture = _needs->templates.Instantiate(_loaderReference, Owner());
    Fit();
    _picture->Owner().SetActive(true);
    FadeTo(_needs->tweens, *_preLoadBlocker, 0, Appearing);
}

// A desktop's window may be made larger meanwhile.
void BootstrapIconFitter::Update() {
    if (_picture) Fit();
}

void BootstrapIconFitter::Fit() const {
    const Vec2 canvas = _canvasRect->Size();
    const float window = canvas.x / canvas.y;
    // With limits of 1.5 and 2, a canvas of 1000 by 1000 gets a picture of 1500 by 1000, and one
    // of 3000 by 1000 gets 3000 by 1500. Between the limits the picture is exactly as large as the
    // canvas.
    const float aspect = std::clamp(window, _picture->_aspect, _picture->_widestAspect);
    _picture->Owner().Find<Rect>()->SetSize(GetBackSize(window < aspect, canvas, aspect));
}

Vec2 BootstrapIconFitter::GetBackSize(bool basedOnHeight, Vec2 rect, float backAspect) {
    return basedOnHeight ? Vec2(rect.y * backAspect, rect.y) : Vec2(rect.x, rect.x / backAspect);
}
