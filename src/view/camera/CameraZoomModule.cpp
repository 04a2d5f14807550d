/*
 * Keeps a wanted size between the zoom limits and brings the main camera to it, at once or by a
 * growing share of the gap in each step. Initialize takes the limits from the boundaries and the
 * screen, and Update does nothing before that. The wheel and a quest's blend only set the target,
 * which Approach then closes in on, while a pinch sets target and size together.
 */
#include "view/camera/CameraZoomModule.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/world/Screen.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/input/Fingers.h"
#include "view/input/InputZoned.h"

static const ContentKind<CameraZoomModule> cameraZoomModuleKind;

static constexpr float Margin = 0.05f;         // units that the size keeps from its limits
static constexpr float PinchOfAllSizes = 0.6f; // of the screen's width
static constexpr float NotchesOfAllSizes = 10; // of a mouse's wheel
// The share of the way that the first step covers: more for the wheel, which is to answer at once.
static constexpr float ZoomStart = 0.1f, WheelStart = 0.2f;

// The limits must lie at least two margins apart, or the clamp has no valid range; 10 and 30 give
// 10.05 to 29.95.
float CameraZoomModule::Within(float size) const { return std::clamp(size, MinFOV + Margin, MaxFOV - Margin); }

float CameraZoomModule::GetDefaultFOV(const CameraMovementBoundaries& info) const {
    const float k = CameraMover::AspectCoefficient(_needs->screen);
    const float wanted = info.DefaultOrthoSize * std::max(1.f, k);
    const float least = info.MinOrthoSize * std::max(1.f, k);
    // The least size wins even where it exceeds the farthest one.
    return wanted < least ? least : std::min(wanted, CameraMover::FarthestSize(info, _needs->screen));
}

// Clamps to the limits held so far, which before the first Initialize are 10 and 30.
void CameraZoomModule::SetDefaultFOV(const CameraMovementBoundaries& info) {
    _targetFOV = _startFOV = Within(GetDefaultFOV(info));
}

void CameraZoomModule::Initialize(const CameraMovementBoundaries& info) {
    if (!IsEnabled()) return;
    const float k = CameraMover::AspectCoefficient(_needs->screen);
    if (!_zoomEnabled) {
        _needs->mCamera.MainCamera()._orthographicSize = info.DefaultOrthoSize * k;
        return _needs->mCamera.CameraMover().RecalculateOffsets(-1);
    }
    MinFOV = info.MinOrthoSize * k;
    MaxFOV = CameraMover::FarthestSize(info, _needs->screen);
    _targetFOV = _startFOV = Within(GetDefaultFOV(info));
    // The width seen at the default size, spread over the sizes down to the nearest: 20, a least
    // size of 10 and an aspect of 0.5 give 20 / 10 = 2. The margin in Within keeps the divisor
    // above 0.
    _fovMovementRatio = 2 * _targetFOV * _needs->screen.Aspect() / (_targetFOV - MinFOV);
    _fovScreenRatio = (MaxFOV - MinFOV) / (_needs->screen.Size.Get().x * PinchOfAllSizes);
    _initialized = true;
    _lerpPower = ZoomStart;
}

void CameraZoomModule::FitScreen(const CameraMovementBoundaries& info) {
    // Read before Initialize overwrites both: 15 of 20 is 0.75, so a new start of 24 gives 18.
    const float share = _targetFOV / _startFOV;
    Initialize(info);
    if (_zoomEnabled) _targetFOV = Within(_startFOV * share);
    _lerpPower = 1; // while it shrank, a wider picture would show what lies beyond the park
}

void CameraZoomModule::SetFOV(float value) {
    _targetFOV = Within(value);
    _needs->mCamera.MainCamera()._orthographicSize = _targetFOV;
    _needs->mCamera.CameraMover().RecalculateOffsets(-1);
}

void CameraZoomModule::BlendFOV(float value) {
    if (!_zoomEnabled) return;
    _questZooming = true;
    _targetFOV = Within(value);
    _needs->mCamera.CameraMover().RecalculateOffsets(_targetFOV);
    _lerpPower = ZoomStart;
}

void CameraZoomModule::Turn(float notches) {
    if (!IsEnabled() || !_initialized || !_zoomEnabled) return;
    // With limits of 10 and 30 a notch is 2 units, and a positive one zooms in.
    _targetFOV = Within(_targetFOV - notches * (MaxFOV - MinFOV) / NotchesOfAllSizes);
    _lerpPower = WheelStart;
}

float CameraZoomModule::TouchesDistance() const {
    return _needs->fingers.Count() < 2 ? 0
                                       : glm::distance(_needs->fingers.All()[0].place, _needs->fingers.All()[1].place);
}

void CameraZoomModule::Update() {
    if (!_initialized || !_zoomEnabled) return;
    if (_needs->inputZoned.IsZooming()) Pinch();
    // Two fingers that rest keep the size and the start of their pinch; any other count ends it.
    if (_needs->fingers.Count() != 2) Approach();
}

void CameraZoomModule::Pinch() {
    if (!std::exchange(_cached, true)) {
        _cachedTouchesDistance = TouchesDistance();
        const Vec2 centre = (_needs->fingers.All()[0].place + _needs->fingers.All()[1].place) / 2.f;
        _cachedZoomTargetDirection =
            _needs->mCamera.CameraMover().GetCameraTarget(centre) - _needs->mCamera.MainCamera().Owner().Position();
        _cachedFOV = _targetFOV;
    }
    // Counted from the start of the pinch, so nothing adds up between steps: from 20, with 1/30
    // unit per pixel, 150 pixels apart more give 15.
    const float newFOV = _cachedFOV - (TouchesDistance() - _cachedTouchesDistance) * _fovScreenRatio;
    // Has to precede SetFOV, as it needs the old _targetFOV to know how far the size changes.
    MoveToZoomTarget(newFOV);
    SetFOV(newFOV);
    _lerpPower = 1;
}

// The whole range of the zoom covers the whole way to what lies between the fingers.
void CameraZoomModule::MoveToZoomTarget(float newFOV) {
    // newFOV isn't clamped, so at a limit the camera would go on moving while the size stands
    // still.
    if (_targetFOV > MaxFOV - 2 * Margin || _targetFOV < MinFOV + 2 * Margin) return;
    const float way = glm::length(_cachedZoomTargetDirection);
    if (way < 1e-5f) return;
    const float range = _cachedFOV > _targetFOV ? _cachedFOV - MinFOV : MaxFOV - _cachedFOV;
    // From 20 down to 10 with 5 units of way, each unit of size moves the camera 0.5.
    const float ratio = std::clamp(way / range, 0.f, _fovMovementRatio);
    _needs->mCamera.CameraMover().MoveTarget(_cachedZoomTargetDirection / way * ratio * (_targetFOV - newFOV));
}

void CameraZoomModule::Approach() {
    _cached = false;
    // Starts from the size that is drawn. From 20 to 10 with a share of 0.1 it becomes 19, and
    // after 0.02 seconds the share is 0.118.
    const float share = _lerpPower, size = _needs->mCamera.WorldCamera()._orthographicSize, gap = _targetFOV - size;
    _lerpPower += (1 - share) * std::clamp(_needs->clock.DeltaTime(), 0.f, 1.f);
    _needs->mCamera.MainCamera()._orthographicSize = size + gap * share;
    if (_questZooming && std::abs(gap) > 0.01f) return; // the limits are those of its end already
    _questZooming = false;
    // A picture that still shrinks would push the camera away from the edges.
    _needs->mCamera.CameraMover().RecalculateOffsets(std::min(size + gap * share, _targetFOV));
}
