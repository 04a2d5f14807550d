/*
 * Offers the running park's upgrades in two views: the full configured list, and the ones still to
 * buy. Purchases go through SaveCompletion, which updates the flags and the second view and saves
 * at once.
 */
#pragma once
#include <functional>
#include <vector>

#include "core/stats/AdditionalLevelKey.h"
#include "economy/upgrades/LevelUpgrade.h"
#include "engine/scene/Given.h"
#include "park/saving/ISaveLoader.h"
#include "saves/ListWrapper.h"

class PrefsManager;
class RunningLevel;
class Templates;

// Holds no name or number of its upgrade: the position in the saved list is what ties them
// together.
struct LevelUpgradeData {
    bool IsCompleted = false;
};
BOOST_DESCRIBE_STRUCT(LevelUpgradeData, (), (IsCompleted))

// The upgrades of the running park, and which of them were bought.
class LevelUpgradeSaveLoader : public ISaveLoader {
public:
    // Points at the upgrades held by _upgradesConfig, so these pointers are good only as long as
    // that config keeps them.
    std::vector<BaseLevelUpgrade*> UncompletedUpgrades; // as they are offered

    void Construct(const AdditionalLevelKey& levelKey, Templates& templates);
    static constexpr auto Inject = &LevelUpgradeSaveLoader::Construct;

    void Load() override;
    void Save() override;
    void ClearSaves() override;
    void ClearSavesByDebug() override;
    void SaveCompletion(const BaseLevelUpgrade& upgrade);
    void TakeBack(
        const std::function<bool(const BaseLevelUpgrade&)>& which); // for developers: they can be bought again

    const LevelUpgradesConfig& GetAllUpgrades() const { return _upgradesConfig; }
    std::vector<const BaseLevelUpgrade*> GetCompletedUpgrades() const;
    // The count of all upgrades if this one isn't among them.
    std::size_t GetUpgradeIndex(const BaseLevelUpgrade& upgrade) const;
    bool AnyBought() const;

    static std::string GetKey(AdditionalLevelKeyType kind);

private:
    void ListUncompleted();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const RunningLevel& runningLevel;
    };
    Given<Needs> _needs;
    AdditionalLevelKeyType _keyType = AdditionalLevelKeyType::Main;
    LevelUpgradesConfig _upgradesConfig;
    ListWrapper<LevelUpgradeData> _data; // as the park's list of upgrades
};
