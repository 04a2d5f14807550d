/*
 * Drives the look and sound of a runner whose road moves instead of him. Speed and dash both end
 * up in SetAcceleration, which sets his lean and the two numbers of the animator, while Update
 * only times his footsteps.
 */
#include "meta/road/runner/IdleRunningCharacter.h"

#include "core/audio/MAudio.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Numbers.h"
#include "engine/world/particles/ParticleSystem.h"
#include "engine/world/physics/Collider.h"
#include "outfits/worn/SEmployeeOutfit.h"

static const ContentKind<IdleRunningCharacter> idleRunningCharacterKind;

static constexpr float StepTime = 0.3f; // seconds

void IdleRunningCharacter::Initialize() {
    SEmployeeOutfit::Dress(*_outfitInfo, _needs->mInventory);
    SetAcceleration(1, 0);
    SwitchAccelerationParticleTo(false);
    _animator->SetTrigger("Run");
    _isWalk = true;
}

void IdleRunningCharacter::SetRunningSpeed(float speed) {
    _speed = speed;
    // Takes him out of any dash pose, so a dash that goes on has to set its own again afterwards.
    SetAcceleration(1, 0);
}

void IdleRunningCharacter::SetAcceleration(float multiplier, float t) {
    static constexpr float OnlyWalks = 1.5f, OnlyRuns = 4; // units a second
    // At t = 0 the multiplier has no effect; 3 at t = 0.5 gives 2.
    const float dash = glm::mix(1.f, multiplier, t);
    Owner().SetLocalRotation(Turned({_runLean * t, glm::mix(_walkRotation, _runRotation, t), 0}));
    // Below OnlyRuns his legs slow down with the road: speed 2 gives 0.5 without a dash.
    _animator->Set("WalkSpeed", dash * std::min(_speed / OnlyRuns, 1.f));
    _animator->Set("RunningBlending", Remap(_speed * dash, OnlyWalks, OnlyRuns, 0, 1));
}

void IdleRunningCharacter::SwitchAccelerationParticleTo(bool isActive) const {
    for (ParticleSystem* effect : _dashEffects) isActive ? effect->Play() : effect->Stop();
    _wind->SetActive(isActive);
}

void IdleRunningCharacter::SetIdle() {
    _isWalk = false;
    _animator->SetTrigger("Idle");
}

float IdleRunningCharacter::CurrencyCollectionZ() const { return Owner().Position().z + _collider->_radius; }

void IdleRunningCharacter::Update() {
    _timer += _needs->clock.DeltaTime();
    // The timer also runs while he stands, so his first step after that can sound at once.
    if (!_isWalk || _timer < StepTime) return;
    _timer = 0;
    _needs->mAudio.PlaySound(AudioEvent::FootStepRunning);
}
