#include "park/balls/DampenedObject.h"

#include <algorithm>
#include <cmath>

#include "analytics/events/WindowEvents.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/scene/Object.h"
#include "park/balls/MovableObject.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> BallsTotalTaps{"DOS_TotalTaps"};
}

static const ContentKind<DampenedObject> dampenedObjectKind;

static float Share(float lerp) { return std::clamp(lerp, 0.f, 1.f); }

void DampenedObject::Wake() {
    _heightDampParams.Create();
    _anglesDampParams.Create();
    _originalHeight = _targetHeight = Owner().LocalPosition().y;
    const Vec3 angles = AnglesOf(Owner().LocalRotation());
    _originalAngles = _targetAngles = {angles.x, angles.z};
    BeginToBob();
}

void DampenedObject::BeginToBob() {
    _idleHeightTimer = 0;
    _currentAmplitude = RandomInside(_needs->random, "Bobbing", _idleHeightAmplitude);
    _currentTimeMul = RandomInside(_needs->random, "Bobbing", _idleHeightTimeMul);
}

void DampenedObject::OnPointerDown() {
    const int total = _needs->prefsManager.GetInt(PrefKeys::BallsTotalTaps) + 1;
    _needs->windowEvents.OnBallTapped(total);
    _needs->prefsManager.SetInt(PrefKeys::BallsTotalTaps, total);
}

// Each step while the finger is on it: the ways back begin anew, and so play out only once that is gone.
bool DampenedObject::OnPointerMove(Vec3 hitPoint) {
    if (!IsActive()) return false;
    if (_dampHeight) PressHeight(hitPoint);
    if (_dampAngles) PressAngles(hitPoint);
    if (_movableObject) _movableObject->ApplyMove(hitPoint);
    return true;
}

void DampenedObject::PressHeight(Vec3 hitPoint) {
    const float far = Share(FlatDistance(Owner().Position(), hitPoint) / _minHeightDistance);
    _targetHeight += Share(_heightLerp) * (std::lerp(_heightCenterDamp, _heightSideDamp, far) - _targetHeight);
    _isDampingHeight = true;
    _heightReturn.Cancel();
    _heightReturn = CancelSource(WhileActive());
    In().routines.Start("rise again", _heightReturn.Token(), DampHeight());
}

void DampenedObject::PressAngles(Vec3 hitPoint) {
    const Vec3 local = Owner().ToLocal(hitPoint);
    const Vec2 far = Vec2(local.z, -local.x) / _minAnglesDistance;
    _targetAngles += Share(_anglesLerp) * (glm::mix(_anglesCenterDamp, _anglesSideDamp, far) - _targetAngles);
    _isDampingAngles = true;
    _anglesReturn.Cancel();
    _anglesReturn = CancelSource(WhileActive());
    In().routines.Start("swing back", _anglesReturn.Token(), DampAngles());
}

Task<> DampenedObject::DampHeight() {
    co_await Frames{1};
    MakeWave();
    const float start = _targetHeight;
    for (float time = 0; time < _heightDampTime;) {
        time += _needs->clock.DeltaTime();
        _targetHeight = std::lerp(start, _originalHeight, _heightDampParams.Evaluate(time / _heightDampTime));
        co_await Frames{1};
    }
    _isDampingHeight = false;
    BeginToBob();
}

Task<> DampenedObject::DampAngles() {
    co_await Frames{1};
    const Vec2 start = _targetAngles;
    for (float time = 0; time < _anglesDampTime;) {
        time += _needs->clock.DeltaTime();
        _targetAngles = glm::mix(start, _originalAngles, _anglesDampParams.Evaluate(time / _anglesDampTime));
        co_await Frames{1};
    }
    _isDampingAngles = false;
}

void DampenedObject::MakeWave() {
    if (_freeParticle && _particle) _particle->ReturnToPool();
    if (_waveParent) _particle = _waveParticle.Get(*_waveParent, _needs->mPool);
}

void DampenedObject::Update() {
    Vec3 place = Owner().LocalPosition();
    if (_isDampingHeight) {
        place.y = _targetHeight;
    } else if (_idleHeight) {
        place.y = _currentAmplitude * std::sin(_idleHeightTimer * _currentTimeMul);
        _idleHeightTimer += _needs->clock.DeltaTime();
    }
    Owner().SetLocalPosition(place);
    if (_isDampingAngles)
        Owner().SetLocalRotation(Turned({_targetAngles.x, AnglesOf(Owner().LocalRotation()).y, _targetAngles.y}));
}
