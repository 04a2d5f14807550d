#include "view/camera/SeesWidth.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"

static const ContentKind<SeesWidth> seesWidthKind;

void SeesWidth::Wake() {
    auto& camera = *Owner().Find<Camera>();
    _lifetime.Add(_needs->screen.Size.Subscribe([this, &camera, usual = camera._orthographicSize](Vec2) {
        camera._orthographicSize = std::max(usual, _leastWidth / 2 / _needs->screen.Aspect());
    }));
}
