#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class CameraMovementBoundaries;
class Clock;
class Fingers;
class InputZoned;
class MCamera;
class Screen;

// Zooms by a pinch of two fingers or the wheel of a mouse. Sizes ("FOV") are half of the height that the camera sees,
// in units.
class CameraZoomModule : public Component {
public:
    bool _zoomEnabled = true; // false: the size stays the default
    float MinFOV = 10, MaxFOV = 30;

    void Update() override;

    void Initialize(const CameraMovementBoundaries& info);
    void SetDefaultFOV(const CameraMovementBoundaries& info);
    float GetDefaultFOV(const CameraMovementBoundaries& info) const;
    void FitScreen(const CameraMovementBoundaries& info); // its shape changed: the park stays as near as it was
    float TargetFOV() const { return _targetFOV; }
    void SetFOV(float value);   // at once
    void BlendFOV(float value); // glides there, as where a quest leads
    bool IsBlending() const { return _questZooming; }
    void Turn(float notches); // the wheel of a mouse

private:
    float Within(float size) const;
    float TouchesDistance() const; // pixels
    void Pinch();
    void MoveToZoomTarget(float newFOV);
    void Approach();

    friend Container;
    struct Needs {
        MCamera& mCamera;
        InputZoned& inputZoned;
        const Fingers& fingers;
        const Screen& screen;
        const Clock& clock;
    };
    Given<Needs> _needs;

    float _targetFOV = 20, _startFOV = 20;
    float _fovMovementRatio = 0; // the farthest that the camera moves aside for each unit of size
    float _fovScreenRatio = 0;   // units of size for each pixel between the fingers
    float _lerpPower = 1;
    bool _initialized = false, _questZooming = false;

    // Where the pinch began.
    bool _cached = false;
    float _cachedTouchesDistance = 0, _cachedFOV = 0;
    Vec3 _cachedZoomTargetDirection{0};
};
BOOST_DESCRIBE_STRUCT(CameraZoomModule, (), (_zoomEnabled))
