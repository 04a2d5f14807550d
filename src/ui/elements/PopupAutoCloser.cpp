#include "ui/elements/PopupAutoCloser.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "ui/base/Window.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"

static const ContentKind<PopupAutoCloser> popupAutoCloserKind;

void PopupAutoCloser::Wake() {
    _lifetime.Add(
        _needs->mCamera.CameraMover().EventPointerUp.Subscribe([this] { Owner().Find<Window>()->CloseByFade(); }));
}
