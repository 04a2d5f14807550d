#include "view/camera/QuestCameraMover.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"

static const ContentKind<QuestCameraMover> questCameraMoverKind;

void QuestCameraMover::ZoomQuestCamera(const ZoomTargetOutput& output) {
    CameraMover& mover = _needs->mCamera.CameraMover();
    CameraZoomModule& zoom = _needs->mCamera.ZoomModule();
    _before = IsVisiting() ? _visit->before : ParkView{mover.Target(), zoom.TargetFOV()};
    zoom.BlendFOV(glm::mix(zoom.MinFOV, zoom.MaxFOV, std::clamp(output.ZoomCoefficient, 0.f, 1.f)));
    Zoomed.Raise();
    if (output.OnComplete) output.OnComplete();
    const ParkView before = *std::exchange(_before, std::nullopt);
    const Vec3 place = GetCameraTarget(output.Target);
    mover.BlendToTarget(place); // whatever room a window made for itself
    _visit.reset();
    if (!output.OnComplete) _visit = {before, mover.ClampTarget(place), zoom.TargetFOV()};
}

bool QuestCameraMover::IsVisiting() const { return _visit && _visit->size == _needs->mCamera.ZoomModule().TargetFOV(); }

void QuestCameraMover::EndVisit() {
    static constexpr float Tremble = 0.5f; // of a finger that only taps, in metres
    const bool isVisiting = IsVisiting();
    const auto visit = std::exchange(_visit, std::nullopt);
    if (!isVisiting) return;
    CameraMover& mover = _needs->mCamera.CameraMover();
    const Vec3 now = mover.Target();
    const bool hasMovedOn = glm::distance(visit->place, now) > Tremble;
    mover.GoBackTo({hasMovedOn ? now : visit->before.place, visit->before.size}, now);
}

// A wide window shows only a part of the park.
void QuestCameraMover::KeepInSight(const std::vector<Vec3>& places) {
    CameraMover& mover = _needs->mCamera.CameraMover();
    const Camera& camera = _needs->mCamera.WorldCamera();
    // of the screen, without its counters and buttons: in a wide window they lie in the corners
    const Vec2 free = camera.Aspect() > 1 ? Vec2(0.62f, 0.45f) : Vec2(0.8f, 0.55f);
    const float size = _needs->mCamera.ZoomModule().TargetFOV();
    const float pitch = glm::radians(AnglesOf(camera.Owner().Rotation()).x);
    Vec3 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
    for (const Vec3& place : places) {
        low = glm::min(low, GetCameraTarget(place));
        high = glm::max(high, GetCameraTarget(place));
    }
    const auto near = [](float now, float least, float most) { // all of it, or as much on either side of its middle
        return least > most ? (least + most) / 2 : std::clamp(now, least, most);
    };
    const float right = size * camera.Aspect() * free.x, up = size / std::sin(pitch) * free.y;
    Vec3 place = mover.Target();
    place.x = near(place.x, high.x - right, low.x + right);
    place.z = near(place.z, high.z - up, low.z + up);
    mover.BlendToTarget(place);
}

Vec3 QuestCameraMover::GetCameraTarget(Vec3 target) const {
    const Object& camera = _needs->mCamera.WorldCamera().Owner();
    const float height = camera.Position().y;
    const float pitch = glm::radians(AnglesOf(camera.Rotation()).x);
    return {target.x, height, target.z - (height - target.y) / std::tan(pitch)};
}
