#include "ui/elements/StandsOver.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "engine/world/camera/Camera.h"
#include "ui/base/BaseUI.h"

static const ContentKind<StandsOver> standsOverKind;

void StandsOver::LateUpdate() {
    const auto& cameras = In().All<Camera>();
    if (!_thing || cameras.empty()) return;
    Owner().Find<Rect>()->SetAnchoredPosition(
        _needs->baseUI.GetUIPositionCentred(*cameras.back(), _thing->ToWorld(_point)) + Vec2(0, raised));
}
