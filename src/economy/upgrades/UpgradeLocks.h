#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class AdditionalLevelKey;
class BaseLevelUpgrade;
class Container;
class LevelUpgradeSaveLoader;
class MGame;
class MetaConfig;
class MetaInventory;
class PrefsManager;
class RunningLevel;

struct RecordUnlockerData {
    std::vector<bool> RecordsData; // of those that ask for power, in their order: unlocked
};
BOOST_DESCRIBE_STRUCT(RecordUnlockerData, (), (RecordsData))

// With Wharf Street some upgrades ask for power: that of the ideas which work in the park. Each opens before the
// player's eyes once there is enough, and closes again when an idea is taken away before it was bought.
class UpgradeLocks {
public:
    void Construct(MGame& game, const AdditionalLevelKey& levelKey);
    static constexpr auto Inject = &UpgradeLocks::Construct;

    const std::vector<const BaseLevelUpgrade*>& Targets() const { return _targets; } // that ask for power
    int RequiredPower(const BaseLevelUpgrade& upgrade) const;
    bool IsEnoughPower(const BaseLevelUpgrade& upgrade) const;
    bool IsLocked(const BaseLevelUpgrade& upgrade) const;
    void SetLocked(const BaseLevelUpgrade& upgrade, bool isLocked);

private:
    friend Container;
    struct Needs {
        const LevelUpgradeSaveLoader& levelUpgradeSaveLoader;
        const RunningLevel& runningLevel;
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    std::vector<const BaseLevelUpgrade*> _targets;
    RecordUnlockerData _savedData;
    int _mostPower = 0; // that the park can use
    Subscriptions _lifetime;
};
