#pragma once
#include "core/pool/PFXParams.h"
#include "engine/frame/CancelToken.h"
#include "park/balls/DampParams.h"
#include "view/tapping/IMouseClickable.h"

class Clock;
class MovableObject;
class MPool;
class PrefsManager;
class Random;
class WindowEvents;

// A toy that floats: it dips and tilts under the finger, swings back when that is gone, makes a wave and bobs on.
class DampenedObject : public Component, public IMouseClickable {
public:
    bool _dampHeight = true;
    DampParams _heightDampParams;
    float _heightCenterDamp = -0.45f, _heightSideDamp = -0.2f; // units, pressed in its middle and far from it
    float _heightDampTime = 1.6f;                              // seconds of the way back
    float _heightLerp = 0.25f;                                 // of the way there, each step
    float _minHeightDistance = 0.8f;                           // from its middle that counts as far

    bool _idleHeight = true;
    Vec2 _idleHeightTimeMul{1.2f, 1.8f}, _idleHeightAmplitude{0.03f, 0.07f}; // from and to

    bool _dampAngles = true;
    DampParams _anglesDampParams;
    Vec2 _anglesCenterDamp{0}, _anglesSideDamp{28}; // degrees about x and z
    float _anglesDampTime = 1.8f, _anglesLerp = 0.25f, _minAnglesDistance = 0.8f;

    bool _freeParticle = true; // a new wave takes the place of the last one
    PFXParams _waveParticle;
    Ref<Object> _waveParent; // none: no wave
    Ref<MovableObject> _movableObject;

    void Wake() override;
    void Update() override;

    void OnPointerDown() override; // counts the taps of all toys
    void OnPointerUp() override {}
    bool OnPointerMove(Vec3 hitPoint) override;
    RaycastPriority Priority() const override { return RaycastPriority::Ball; }

private:
    void PressHeight(Vec3 hitPoint);
    void PressAngles(Vec3 hitPoint);
    Task<> DampHeight();
    Task<> DampAngles();
    void MakeWave();
    void BeginToBob();

    friend Container;
    struct Needs {
        MPool& mPool;
        WindowEvents& windowEvents;
        PrefsManager& prefsManager;
        const Clock& clock;
        Random& random;
    };
    Given<Needs> _needs;
    CancelSource _heightReturn, _anglesReturn;
    bool _isDampingHeight = false, _isDampingAngles = false;
    float _originalHeight = 0, _targetHeight = 0;
    Vec2 _originalAngles{0}, _targetAngles{0};
    float _idleHeightTimer = 0, _currentTimeMul = 1, _currentAmplitude = 0;
    Ref<PooledParticleSystem> _particle; // the last wave
};
BOOST_DESCRIBE_STRUCT(DampenedObject, (),
                      (_dampHeight, _heightDampParams, _heightCenterDamp, _heightSideDamp, _heightDampTime, _heightLerp,
                       _minHeightDistance, _idleHeight, _idleHeightTimeMul, _idleHeightAmplitude, _dampAngles,
                       _anglesDampParams, _anglesCenterDamp, _anglesSideDamp, _anglesDampTime, _anglesLerp,
                       _minAnglesDistance, _freeParticle, _waveParticle, _waveParent, _movableObject))
