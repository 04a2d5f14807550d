#pragma once
#include <boost/describe.hpp>

#include "core/pool/PFXParams.h"
#include "core/pool/PooledParticleSystem.h"
#include "core/systems/BaseInfo.h"
#include "park/characters/IPoolResetable.h"

class ParticleSystem;

// What a visitor does to the water, and the water to the ways afterwards.
class PoolEffectsInfo : public BaseInfo<PoolEffectsInfo>, public IPoolResetable {
public:
    PFXParams SplashEffect, BigSplashEffect;   // falls off a slide, out of a cannon
    PFXParams WaterTrailPFX;                   // slides
    Ref<Object> Ripples;                       // shown while it swims
    Ref<ParticleSystem> _leftStep, _rightStep; // a print each time that it plays

    Ref<PooledParticleSystem> WaterTrailEffect; // of the ride under way

    void EnableSteps(); // each step leaves a wet print from now on
    void DisableSteps() { _steps.Clear(); }
    void StopTrail() {
        if (WaterTrailEffect) WaterTrailEffect->ReturnToPool();
        WaterTrailEffect = nullptr;
    }
    void PoolReset() override {
        StopTrail();
        DisableSteps();
        if (Ripples) Ripples->SetActive(false);
        LifetimeDisposables.Clear();
    }

private:
    Subscriptions _steps;
};
BOOST_DESCRIBE_STRUCT(PoolEffectsInfo, (),
                      (SplashEffect, BigSplashEffect, WaterTrailPFX, Ripples, _leftStep, _rightStep))
