/*
 * Moves the camera over the park by way of a target. Dragging, swinging on after a drag and
 * gliding to a place change _target, and LateUpdate brings the camera nearer to it by the share
 * _lerpPower: 1 sticks to the target, less glides. Initialize has to come first, as Update and
 * LateUpdate do nothing without boundaries. RecalculateOffsets turns these and the size of the
 * view into limits, which ClampTarget applies.
 */
#include "view/camera/CameraMover.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Numbers.h"
#include "engine/scene/Object.h"
#include "engine/world/Screen.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/input/Fingers.h"
#include "view/input/InputZoned.h"
#include "view/input/UIClickableZone.h"
#include "view/tapping/MouseClickableRaycaster.h"

static const ContentKind<CameraMover> cameraMoverKind;

static constexpr float GlideStart = 0.1f; // share of the way that the first step of a glide covers

static float MarginOf(const CameraMovementBoundaries& info, const Screen& screen) {
    static constexpr float Enough = 23.4f; // half of the height in which both the slide and the reception lie, in units
    // What a window lacks in width to see the wanted height. At an aspect of 1 and a MaxOrthoSize
    // of 30 that is 23.4 - 16.875 = 6.525 units, cut to WideMargin; at 0.5625 it is below 0, so
    // there is no margin.
    const float missing = Enough * screen.Aspect() - info.MaxOrthoSize * 0.5625f;
    return std::clamp(missing, 0.f, info.WideMargin);
}

float CameraMover::AspectCoefficient(const Screen& screen) { return 0.5625f / screen.Aspect(); }

float CameraMover::FarthestSize(const CameraMovementBoundaries& info, const Screen& screen) {
    // The first part keeps the width: at an aspect of 0.5 a size of 30 becomes 33.75, and half of
    // the width stays 16.875. The second adds the margin to that half.
    return info.MaxOrthoSize * AspectCoefficient(screen) + MarginOf(info, screen) / screen.Aspect();
}

void CameraMover::Construct() {
    _lifetime.Add(_needs->screen.Size.SubscribeChanges([this](Vec2) {
        if (_info) FitScreen();
    }));
}

Vec3 CameraMover::Beginning() const { return ClampTarget(_info->DefaultPosition->Position() + Vec3(0, 0, _ahead)); }

// A window was pulled larger, a phone turned. Who hasn't moved the park sees it as if it had begun so; for anybody else
// it stays as far aside from there as it was.
void CameraMover::FitScreen() {
    // Measured first, since the new offsets also move Beginning().
    const Vec3 aside = _target - Beginning();
    _needs->mCamera.ZoomModule().FitScreen(*_info);
    RecalculateOffsets(_needs->mCamera.ZoomModule().TargetFOV());
    _target = ClampTarget(Beginning() + aside);
    _lerpPower = 1;
}

void CameraMover::Initialize(CameraMovementBoundaries& info) {
    if (!IsEnabled()) return;
    // Only with the first boundaries, else each later call would relay every touch once more.
    if (!_info) Relay(_needs->uIClickableZone);
    _info = info;
    RecalculateOffsets(_needs->mCamera.ZoomModule().TargetFOV()); // at the start the picture is still growing to that
    _target = Beginning();
    if (_onlyUpDownMovement) ForceIntoPosition(_target);
    _lerpPower = GlideStart;
}

void CameraMover::Relay(UIClickableZone& zone) {
    MouseClickableRaycaster& raycaster = _needs->mCamera.MouseClickableRaycaster();
    _lifetime.Add(zone.EventPointerDown.Subscribe(
        [&raycaster](const PointerEvent& event) { raycaster.CastDown(event.position, event.pressed); }));
    _lifetime.Add(zone.EventPointerMoved.Subscribe([this, &raycaster](const PointerEvent& event) {
        EventPointerMoved.Raise();
        raycaster.CastMove(event.position);
    }));
    _lifetime.Add(zone.EventPointerUp.Subscribe([this, &raycaster](const PointerEvent& event) {
        if (event.isPinch) raycaster.ResetCast();
        if (!raycaster.CastUp(event.position)) EventPointerUp.Raise();
    }));
    _lifetime.Add(zone.WheelTurned.Subscribe([this](float notches) {
        if (!_needs->inputZoned.IsCameraHeld()) _needs->mCamera.ZoomModule().Turn(notches);
    }));
}

void CameraMover::RecalculateOffsets(float specificFov) {
    const VirtualCamera& camera = _needs->mCamera.MainCamera();
    const float size = specificFov > 0 ? specificFov : camera._orthographicSize;
    const float pitch = glm::radians(AnglesOf(camera.Owner().Rotation()).x);
    const Object& low = *_info->BottomLeft;
    const Object& high = *_info->TopRight;
    const float height = std::abs(low.Position().y - _info->DefaultPosition->Position().y);
    // On ground seen at a slant half of the height covers size / sin(pitch): at 30 degrees a size
    // of 20 reaches 40 units along Z. The height between the boundary and the default position
    // shifts both offsets by tan(pitch) * height.
    _zBottomOffset = (std::tan(pitch) * height - size / std::sin(pitch)) * ForwardOf(low.Rotation()).z;
    _zTopOffset = (size / std::sin(pitch) + std::tan(pitch) * height) * ForwardOf(high.Rotation()).z;
    const float margin = MarginOf(*_info, _needs->screen);
    // Less than half of the width by the margin, so the view may pass the side edges by that much.
    _xCamSize = size * _needs->screen.Aspect() - margin;
    _ahead = margin > 0 ? _info->WideAhead : 0;
}

Vec3 CameraMover::ClampTarget(Vec3 target) const {
    const Vec3 low = _info->BottomLeft->Position(), high = _info->TopRight->Position();
    if (!_onlyUpDownMovement) // in a zone narrower than the view the left edge counts
        target.x = std::max(std::min(target.x, high.x - _xCamSize), low.x + _xCamSize);
    // Where the zone is too short for both limits the upper one wins, as min comes last.
    target.z = std::min(std::max(target.z, low.z - _zBottomOffset), high.z - _zTopOffset);
    target.y = _info->DefaultPosition->Position().y;
    return target;
}

Vec3 CameraMover::WayLeft() const {
    return _info ? _target - _needs->mCamera.MainCamera().Owner().Position() : Vec3(0);
}

void CameraMover::ForceIntoPosition(Vec3 position) {
    _target = ClampTarget(position);
    _needs->mCamera.MainCamera().Owner().SetPosition(_target);
}

void CameraMover::MoveTarget(Vec3 delta) {
    if (_onlyUpDownMovement) delta.x = 0;
    _target = ClampTarget(_target + delta);
}

void CameraMover::BlendToTarget(Vec3 target) {
    // Taken as it is; the next Swing clamps it, as that runs with a momentum of 0 too.
    _target = target;
    _lerpPower = GlideStart;
    StopSwinging(); // as the finger did that dragged it elsewhere
}

void CameraMover::GoBackTo(Vec3 place, Vec3 from) {
    _wayBack = {from, place};
    if (_needs->fingers.Count() == 0) GoBackNow(); // else what is under the finger would slip away from it
}

void CameraMover::GoBackNow() {
    static constexpr float Tremble = 0.5f; // of a finger that only taps, in metres
    const auto way = std::exchange(_wayBack, std::nullopt);
    // Who has dragged the park away meanwhile stays there: with the target 0.3 from where it was
    // the camera goes back, at 2 it doesn't. Either way the way back is used up.
    if (way && glm::distance(way->from, _target) < Tremble) BlendToTarget(way->to);
}

Vec3 CameraMover::GetCameraTarget(Vec2 onScreen) const {
    const Camera& world = _needs->mCamera.WorldCamera();
    const Object& main = _needs->mCamera.MainCamera().Owner();
    const Vec3 way = world.ScreenToRay(onScreen).from - world.Owner().Position();
    const float pitch = glm::radians(AnglesOf(main.Rotation()).x);
    // Lays the way on the screen onto the ground: 3 units up the screen at a pitch of 30 degrees
    // are 6 along Z. The sign comes from way.z, and a tiny one counts as 0, lest rounding decide
    // it.
    const float forward = std::abs(way.z) <= 1e-5f ? 0.f : std::copysign(std::hypot(way.y, way.z), way.z);
    return main.Position() + Vec3(way.x, 0, forward / std::sin(pitch));
}

void CameraMover::Update() {
    if (!_info) return;
    if (_needs->inputZoned.IsHolding()) {
        Drag();
    } else {
        _cached = false;
        if (_needs->fingers.DoesAnyStay()) StopSwinging();
    }
    if (_needs->fingers.Count() > 0) return;
    GoBackNow();
    Swing(_needs->clock.DeltaTime());
}

void CameraMover::StopSwinging() {
    _momentum = _cachedMomentum = Vec3(0);
    // This also tells the state: 0 is at rest, below 0 just dragged, so that Swing has yet to work
    // out the duration, and above 0 swinging.
    _momentumEvaluateTime = 0;
}

void CameraMover::Drag() {
    Vec2 finger = _needs->inputZoned.LastActivityPosition();
    if (_onlyUpDownMovement) finger.x = 0;
    if (!std::exchange(_cached, true)) _cachedPos = finger;
    // Both points are seen from the same camera position, so only the finger's way counts; the
    // first step of a hold gives 0. It is subtracted below, as the camera goes against the finger
    // for the park to follow it.
    _momentum = _cachedMomentum = GetCameraTarget(finger) - GetCameraTarget(_cachedPos);
    _target = ClampTarget(_target - _momentum);
    _lerpPower = 1;
    _momentumEvaluateTime = -1;
    _cachedPos = finger;
}

void CameraMover::Swing(float time) {
    if (_momentumEvaluateTime < 0) {
        const float part = Remap(glm::length(_momentum), _momentumLength.x, _momentumLength.y, 0, 1);
        // A longer last step swings for another time: halfway between the two lengths, times of 1
        // and 3 would give 2.
        _momentumEvaluateTime = glm::mix(_momentumTimes.x, _momentumTimes.y, part);
        _momentumElapsedTime = 0;
    }
    _target = ClampTarget(_target - _momentum * time);
    if (_momentumEvaluateTime <= 0) return;
    _momentumElapsedTime = std::min(_momentumElapsedTime + time * _momentumDecayPower, _momentumEvaluateTime);
    const float gone = Evaluate(BezierEase::OutSine, _momentumElapsedTime, _momentumEvaluateTime);
    _momentum = _cachedMomentum * (1 - gone) * _momentumImpact;
    if (_momentumElapsedTime < _momentumEvaluateTime) return;
    _momentumEvaluateTime = 0;
    _momentum = Vec3(0);
}

void CameraMover::LateUpdate() {
    if (!_info) return;
    Object& camera = _needs->mCamera.MainCamera().Owner();
    const float share = _lerpPower;
    const Vec3 way = _target - camera.Position();
    if (_onlyUpDownMovement) _target.x = _info->DefaultPosition->Position().x;
    // Grows towards 1 without passing it: from 0.1 a frame of 0.1 s leads to 0.19. This frame
    // still moves by the share from before.
    _lerpPower += (1 - share) * std::clamp(_needs->clock.DeltaTime(), 0.f, 1.f);
    if (way != Vec3(0)) camera.SetPosition(camera.Position() + way * share);
}
