#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/scene/Container.h"

class MPool;
class PooledParticleSystem;
class Tweens;
struct BuildingUnlockLevelData;

// Opens a new zone before the player's eyes: its sign bursts and its colours come, its lots hop one after the other,
// and their prices follow, under fireworks that are seen even where it lies at the picture's edge. Until then it looks
// closed.
class ZoneOpening {
public:
    void Construct(Templates& templates);
    static constexpr auto Inject = &ZoneOpening::Construct;

    void Cover(const BuildingUnlockLevelData& zone) const;
    void Show(const BuildingUnlockLevelData& zone) const;

private:
    void BurstSign(const BuildingUnlockLevelData& zone) const;
    void HopLots(const BuildingUnlockLevelData& zone) const;
    void LaunchFireworks(const BuildingUnlockLevelData& zone) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        MPool& mPool;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _puff;
    std::vector<TemplateOf<PooledParticleSystem>> _fireworks; // one colour after the other
};
