#pragma once
#include "core/systems/BaseSystem.h"
#include "park/visitors/VisitorInfo.h"

class MRemoteConfig;
class MSpeed;
struct LevelStats;

// How fast visitors walk: upgrades and the speed of the game count at once.
class SVisitorSpeed : public BaseSystem<VisitorInfo> {
private:
    Task<> OnSystemEnable() override;
    void OnInfoRegistered(VisitorInfo& visitor) override;
    void UpdateMultiplier(VisitorInfo& visitor) const;

    friend Container;
    struct Needs {
        const LevelStats& levelStats;
        const MRemoteConfig& mRemoteConfig;
        const MSpeed& mSpeed;
    };
    Given<Needs> _needs;
};
