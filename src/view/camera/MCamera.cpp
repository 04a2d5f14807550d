/*
 * Chooses which virtual camera is in charge by giving it priority 1 and the others 0, sets up
 * mover and zoom for new boundaries, and works out sizes and places from what the cameras see.
 */
#include "view/camera/MCamera.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/camera/VirtualCamera.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/QuestCameraMover.h"
#include "view/tapping/MouseClickableRaycaster.h"

static const ServiceKind<MCamera> mCameraKind;

void MCamera::InitializeCameraMover(CameraMovementBoundaries& info) {
    if (!_cameraMover->AreBoundariesNew(&info)) return;
    // Only the first time: the zoom has its default target before the mover is set up, and gets
    // its limits after it.
    if (!_cameraMover->IsInitialized()) _zoomModule->SetDefaultFOV(info);
    _cameraMover->Initialize(info);
    if (_cameraMover->IsInitialized()) _zoomModule->Initialize(info);
}

void MCamera::Show(VirtualCamera& camera) {
    for (const auto& other : {_mainCamera, _buildingCamera}) other->SetPriority(0);
    camera.SetPriority(1);
}

void MCamera::SetBuildingCamera(Object& target, float targetVolume) {
    Object& eye = _buildingCamera->Owner();
    eye.SetRotation(_mainCamera->Owner().Rotation());
    const float size = GetOrthographicSize(targetVolume);
    _buildingCamera->_orthographicSize = size;
    _buildingCamera->_followOffset = ForwardOf(eye.Rotation()) * -50.f - Vec3(0, 0, size / 2.4f);
    _buildingCamera->_follow = target;
    Show(*_buildingCamera);
}

Vec3 MCamera::BeforeAll(Vec3 place) const {
    static constexpr float Way = 40; // units: no roof is as high
    return place - Way * ForwardOf(_mainCamera->Owner().Rotation());
}

Vec3 MCamera::MovedInside(Vec3 place, float margin) const {
    const Object& eye = _mainCamera->Owner();
    const Vec3 right = eye.Rotation() * Vec3(1, 0, 0);
    // Not below 0, so too wide a margin puts the place in the middle. Size 10, aspect 0.5 and
    // margin 1 allow 4 units, so a place 6 aside moves back by 2.
    const float most = std::max(CameraSize() * _worldCamera->Aspect() - margin, 0.f);
    const float aside = glm::dot(place - eye.Position(), right);
    return place + right * (std::clamp(aside, -most, most) - aside);
}

// Half the height at which the volume fills the width, plus 2: a volume of 10 at aspect 0.5 gives
// 12.
float MCamera::GetOrthographicSize(float targetVolume) const { return targetVolume / _worldCamera->Aspect() / 2 + 2; }
