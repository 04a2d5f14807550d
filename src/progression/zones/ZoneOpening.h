#pragma once
#include "engine/content/Templates.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Container.h"
#include "engine/scene/Math.h"

class BuildingComponent;
class MCamera;
class MPool;
class Paleness;
struct PoolPose;
class PooledBehaviour;
class PooledParticleSystem;
class Tweens;
struct BuildingUnlockLevelData;
struct LightWave;

// Opens a new zone before the player's eyes, one thing after the other. Evening takes over from the dark behind its
// card. Once the card's coins are gone, its sign leaps up and stamps down, and a bright ring runs from there over the
// ground. It brings the zone's light and colours, and what stands there pops up behind it, also the flags of its
// ZoneBorder. The rides to come leap, turn and shine as golden dreams, and ZoneFireworks lead to the largest and burst
// behind it. As day returns the gold runs down into the ground, and a price pops up for each. Until then the zone looks
// closed; prices can be tapped earlier, since nobody should wait.
class ZoneOpening {
public:
    Signal<Vec3> Opened; // where it is

    void Construct(Templates& templates);
    static constexpr auto Inject = &ZoneOpening::Construct;

    void Cover(const BuildingUnlockLevelData& zone) const;
    void Announce(const BuildingUnlockLevelData& zone) const;             // as its star is won
    void FallEvening(const BuildingUnlockLevelData& zone, bool coinsFly); // as its card goes; coins: those of the card
    void Show(const BuildingUnlockLevelData& zone, bool coinsFly) const;

private:
    const Object& RideOf(const BuildingUnlockLevelData& zone) const;
    void BurstSign(const BuildingUnlockLevelData& zone) const;
    Vec3 EffectSize() const;
    PoolPose InPicture(Vec3 place) const;
    void Light(const Object& ride) const;
    void WashOver(const BuildingUnlockLevelData& zone, Vec3 from) const;
    void OfferPrices(const BuildingUnlockLevelData& zone) const;
    void HopLots(const BuildingUnlockLevelData& zone, const LightWave& wave) const;
    void Present(const BuildingComponent& ride) const;
    void Dream(const BuildingComponent& ride) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        MPool& mPool;
        const MCamera& mCamera;
    };
    Given<Needs> _needs;
    Ref<Object> _evening;
    TemplateOf<PooledBehaviour> _dusk;
    TemplateOf<PooledParticleSystem> _landing, _ring, _glow, _pop, _gold;
};
