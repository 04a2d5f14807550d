#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class Camera;
class Screen;
class Tweens;
class VirtualCamera;

struct CameraSettings {                       // one way to see the runner
    Ref<Object> Point;                        // from there
    float FOV = 34;                           // degrees from bottom to top; more on narrow screens
    float Amplitude = 0.3f, Frequency = 0.5f; // of its shake
};
BOOST_DESCRIBE_STRUCT(CameraSettings, (), (Point, FOV, Amplitude, Frequency))

// Follows the runner: near and calm, or further back and shaking while he dashes.
class IdleRunningCamera : public Component {
public:
    Ref<Camera> _worldCamera;
    Ref<VirtualCamera> _vCamera;
    Ref<Object> _transitionTarget; // at the door of the Big Fish
    CameraSettings _walkSettings, _runSettings;
    float _cameraToAccelerationDur = 1.2f, _cameraFromAccelerationDur = 1.2f; // seconds from one to the other

    void Wake() override;
    void Initialize(Color sky, Color horizon); // near, at once
    void SwitchToWalk() { Switch(_walkSettings, 0, _cameraFromAccelerationDur); }
    void SwitchToRun() { Switch(_runSettings, 1, _cameraToAccelerationDur); }
    Tween AnimateTransition(double duration);

    const Camera& WorldCamera() const { return *_worldCamera; }
    float GetFOVCoefficient() const; // how much wider it sees than near the runner

private:
    void Switch(const CameraSettings& settings, float endT, float duration);
    void UpdateCameraStats(float t);

    friend Container;
    struct Needs {
        Tweens& tweens;
        const Screen& screen;
    };
    Given<Needs> _needs;
    float _modeT = 0; // 0: near, 1: as in a dash
    Subscriptions _lifetime;
    Tween _blend;
};
BOOST_DESCRIBE_STRUCT(IdleRunningCamera, (),
                      (_worldCamera, _vCamera, _transitionTarget, _walkSettings, _runSettings, _cameraToAccelerationDur,
                       _cameraFromAccelerationDur))
