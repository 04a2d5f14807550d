#pragma once
#include <boost/describe.hpp>

#include "core/pool/PFXParams.h"
#include "core/pool/PooledParticleSystem.h"
#include "core/systems/BaseInfo.h"
#include "park/characters/IPoolResetable.h"

// What a visitor does to the water, and the water to the ways afterwards.
class PoolEffectsInfo : public BaseInfo<PoolEffectsInfo>, public IPoolResetable {
public:
    PFXParams SplashEffect, BigSplashEffect; // falls off a slide, out of a cannon
    PFXParams WaterTrailPFX;                 // slides
    Object* Ripples = nullptr;               // shown while it swims
    bool _dummyMode = false;                 // leaves no footprints

    Ref<PooledParticleSystem> WaterTrailEffect; // of the ride under way
    Subscriptions WetSteps;                     // while each step leaves a print

    void StopTrail() {
        if (WaterTrailEffect) WaterTrailEffect->ReturnToPool();
        WaterTrailEffect = nullptr;
    }
    void PoolReset() override {
        StopTrail();
        WetSteps.Clear();
        if (Ripples) Ripples->SetActive(false);
        LifetimeDisposables.Clear();
    }
};
BOOST_DESCRIBE_STRUCT(PoolEffectsInfo, (), (SplashEffect, BigSplashEffect, WaterTrailPFX, Ripples, _dummyMode))
