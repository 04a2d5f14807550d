/*
 * Starts the zoom and the glide to a quest's target together, then tells the listeners and the
 * caller without waiting for either to arrive.
 */
#include "view/camera/QuestCameraMover.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"

static const ContentKind<QuestCameraMover> questCameraMoverKind;

void QuestCameraMover::ZoomQuestCamera(const ZoomTargetOutput& output) {
    CameraZoomModule& zoom = _needs->mCamera.ZoomModule();
    zoom.BlendFOV(glm::mix(zoom.MinFOV, zoom.MaxFOV, std::clamp(output.ZoomCoefficient, 0.f, 1.f)));
    _needs->mCamera.CameraMover().BlendToTarget(GetCameraTarget(output.Target));
    Zoomed.Raise();
    if (output.OnComplete) output.OnComplete(); // a window that opens there makes room for itself
}

Vec3 QuestCameraMover::GetCameraTarget(Vec3 target) const {
    const Object& camera = _needs->mCamera.WorldCamera().Owner();
    // Follows the line of sight back from the target to the camera's height: 30 units above it at
    // a pitch of 45 degrees, z is 30 less. Keeping x assumes a camera that isn't turned sideways.
    const float height = camera.Position().y;
    const float pitch = glm::radians(AnglesOf(camera.Rotation()).x);
    return {target.x, height, target.z - (height - target.y) / std::tan(pitch)};
}
