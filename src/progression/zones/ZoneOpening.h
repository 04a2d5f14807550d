#pragma once
#include "engine/content/Templates.h"
#include "engine/scene/Container.h"

class MCamera;
class MPool;
class PooledParticleSystem;
class Screen;
class Tweens;
struct BuildingUnlockLevelData;

// Shows the player a zone that has opened: the camera flies there, its sign bursts and its colours come, its lots hop
// one after the other, and their prices follow. Until then it looks closed.
class ZoneOpening {
public:
    static constexpr double Seconds = 2.1; // until all has been seen

    void Construct(Templates& templates);
    static constexpr auto Inject = &ZoneOpening::Construct;

    void Cover(const BuildingUnlockLevelData& zone) const;
    void Show(const BuildingUnlockLevelData& zone) const;

private:
    void FlyTo(const BuildingUnlockLevelData& zone) const;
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
