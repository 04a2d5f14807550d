/*
 * Blends the camera between two settings by one number, _modeT, from 0 at a walk to 1 in a dash.
 * Switches start a tween that passes its steps to UpdateCameraStats, which alone works out place,
 * rotation and field of view from it. A new screen size runs the same calculation with the number
 * unchanged.
 */
#include "meta/road/runner/IdleRunningCamera.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tweens.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/camera/VirtualCamera.h"

static const ContentKind<IdleRunningCamera> idleRunningCameraKind;

void IdleRunningCamera::Wake() {
    _lifetime.Add(_needs->screen.Size.Subscribe([this](Vec2) { UpdateCameraStats(_modeT); }));
}

void IdleRunningCamera::Initialize(Color sky, Color horizon) {
    _worldCamera->_background = sky;
    _worldCamera->_horizon = horizon;
    _blend.Kill();
    Switch(_walkSettings, 0, 0);
    // Sets the pose right here, without waiting for a step of the tween.
    UpdateCameraStats(0);
}

// One that is half done takes half the time to return. The shake changes at once.
void IdleRunningCamera::Switch(const CameraSettings& settings, float endT, float duration) {
    _vCamera->_shakeAmplitude = settings.Amplitude;
    _vCamera->_shakeFrequency = settings.Frequency;
    _blend.Kill();
    // From 0.5 back to 0 at 1.2 seconds for the full way takes 0.6.
    _blend = _needs->tweens
                 .Value(_modeT, endT, static_cast<double>(std::abs(_modeT - endT) * duration),
                        [this](float t) { UpdateCameraStats(t); })
                 .On(*this)
                 .While(WhileActive());
}

// As wide a street on narrow screens as on the usual ones.
static float SeenOn(const Screen& screen, float fieldOfView) {
    static constexpr float UsualAspect = 9.f / 16;
    const float half = glm::radians(fieldOfView / 2);
    // Width grows with the tangent of the half angle, not with the angle. At an aspect of 0.5, 34
    // degrees become about 38; wider screens than usual keep their 34.
    return 2 * glm::degrees(std::atan(std::tan(half) * std::max(UsualAspect / screen.Aspect(), 1.f)));
}

void IdleRunningCamera::UpdateCameraStats(float t) {
    _modeT = t;
    const Object &near = *_walkSettings.Point, &far = *_runSettings.Point;
    _vCamera->Owner().SetPosition(glm::mix(near.Position(), far.Position(), t));
    _vCamera->Owner().SetRotation(glm::slerp(near.Rotation(), far.Rotation(), t));
    _vCamera->_fieldOfView = SeenOn(_needs->screen, glm::mix(_walkSettings.FOV, _runSettings.FOV, t));
}

// The widening for narrow screens counts too, so there it is above 1 even at a walk.
float IdleRunningCamera::GetFOVCoefficient() const { return _vCamera->_fieldOfView / _walkSettings.FOV; }

Tween IdleRunningCamera::AnimateTransition(double duration) {
    // The blend writes the same position and rotation, and would pull against this move. The new
    // tween is not kept in _blend, so a later Switch does not stop it.
    _blend.Kill();
    Tweens& tweens = _needs->tweens;
    Object& moved = _vCamera->Owner();
    return tweens.InOrder()
        .Append(tweens.MoveInWorld(moved, _transitionTarget->Position(), duration).With(Ease::Linear))
        .Join(tweens.TurnInWorld(moved, _transitionTarget->Rotation(), duration).With(Ease::Linear));
}
