#include "engine/world/camera/CameraBrain.h"

#include <tuple>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/world/camera/Camera.h"

static const PictureKind<CameraBrain> cameraBrainKind;

VirtualCamera* CameraBrain::Live() const {
    VirtualCamera* live = nullptr;
    for (VirtualCamera* camera : In().All<VirtualCamera>())
        if (!live || std::tuple(camera->Priority(), camera->Raised()) > std::tuple(live->Priority(), live->Raised()))
            live = camera;
    return live;
}

void CameraBrain::LateUpdate() {
    VirtualCamera* live = Live();
    if (!live) return;
    if (_live.Get() != live) {
        _blended = _live ? 0.f : 1.f; // the first one is simply there
        _left = _shown;
        _live = live;
    }
    _shown = live->Now();
    if (_blended < 1) {
        _blended = std::min(1.f, _blended + Clock::UnscaledDeltaTime() / std::max(_blendTime, 0.001f));
        const float part = _blended * _blended * (3 - 2 * _blended);
        _shown = {glm::mix(_left.position, _shown.position, part), glm::slerp(_left.rotation, _shown.rotation, part),
                  glm::mix(_left.size, _shown.size, part)};
    }
    Owner().SetPosition(_shown.position);
    Owner().SetRotation(_shown.rotation);
    if (Camera* camera = Owner().Find<Camera>()) camera->_orthographicSize = _shown.size;
}
