#pragma once
#include "engine/content/Templates.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Container.h"
#include "engine/scene/Math.h"
#include "engine/world/models/Mesh.h"

class MCamera;
class MPool;
struct PoolPose;
class PooledBehaviour;
class PooledParticleSystem;
class Tweens;
struct BuildingUnlockLevelData;
struct LightWave;

// Opens a new zone before the player's eyes, one thing after the other: once the coins of its card are gone, its sign
// leaps up and stamps down, and a bright ring runs from there over the ground. In the evening that falls meanwhile it
// brings the zone's light and colours, what stands there pops up behind it, also its lots and the flags of its
// ZoneBorder, and ZoneFireworks burst round it. Until then it looks closed; prices come earlier, since nobody should
// wait.
class ZoneOpening {
public:
    Signal<Vec3> Opened; // where it is

    void Construct(Templates& templates);
    static constexpr auto Inject = &ZoneOpening::Construct;

    void Cover(const BuildingUnlockLevelData& zone) const;
    void Announce(const BuildingUnlockLevelData& zone) const;            // as its star is won
    void Show(const BuildingUnlockLevelData& zone, bool coinsFly) const; // those of its card

private:
    void BurstSign(const BuildingUnlockLevelData& zone) const;
    Vec3 EffectSize() const;
    Mesh::Box SeenBoundsOf(const BuildingUnlockLevelData& zone) const;
    PoolPose InPicture(Vec3 place) const;
    void Light(const BuildingUnlockLevelData& zone, Object& evening) const;
    void WashOver(const BuildingUnlockLevelData& zone, Vec3 from) const;
    void OfferPrices(const BuildingUnlockLevelData& zone) const;
    void HopLots(const BuildingUnlockLevelData& zone, const LightWave& wave) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        MPool& mPool;
        const MCamera& mCamera;
    };
    Given<Needs> _needs;
    TemplateOf<PooledBehaviour> _evening;
    TemplateOf<PooledParticleSystem> _landing, _ring, _glow, _pop;
};
