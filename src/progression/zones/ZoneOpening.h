#pragma once
#include "engine/content/Templates.h"
#include "engine/scene/Container.h"
#include "engine/scene/Math.h"

class MCamera;
class MPool;
class PooledParticleSystem;
class Screen;
class StarSight;
class Tweens;
struct BuildingUnlockLevelData;

// Shows the player what a star level has brought. The camera flies to a new zone, its sign bursts and its colours come,
// its lots hop one after the other, and their prices follow; until then it looks closed. Sights appear.
class ZoneOpening {
public:
    static constexpr double Seconds = 2.1; // until all has been seen

    void Construct(Templates& templates);
    static constexpr auto Inject = &ZoneOpening::Construct;

    void Cover(const BuildingUnlockLevelData& zone) const;
    void Show(const BuildingUnlockLevelData& zone) const;
    void Show(StarSight& sight, bool isInNewZone) const;

private:
    void FlyTo(Vec3 place, double seconds, float height = 0) const;
    void BurstSign(const BuildingUnlockLevelData& zone, double after) const;
    void HopLots(const BuildingUnlockLevelData& zone, double after) const;

    friend Container;
    struct Needs {
        const MCamera& mCamera;
        const Screen& screen;
        Tweens& tweens;
        MPool& mPool;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _puff;
};
