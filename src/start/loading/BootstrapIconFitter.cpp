#include "start/loading/BootstrapIconFitter.h"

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
    const bool isHigher = canvas.x / canvas.y < _picture->_aspect;
    _picture->Owner().Find<Rect>()->SetSize(GetBackSize(isHigher, canvas, _picture->_aspect));
}

Vec2 BootstrapIconFitter::GetBackSize(bool basedOnHeight, Vec2 rect, float backAspect) {
    return basedOnHeight ? Vec2(rect.y * backAspect, rect.y) : Vec2(rect.x, rect.x / backAspect);
}
