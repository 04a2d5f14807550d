/*
 * Moves a park's progress by hand: station levels, the step to the next park, and buying or
 * undoing upgrades. What an upgrade has changed lives in two places, the record of completion and
 * the numbers in LevelStats, so the buying and undoing actions treat both. They raise
 * UpgradesListUpdated last, when the two agree again. The batches last to the end of their
 * function, so writes made by listeners of that signal fall within them too.
 */
#include <stdexcept>

#include "config/LevelConfig.h"
#include "core/stats/LevelStats.h"
#include "developer/DebugAction.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "progression/map/MapController.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

namespace {

// Leaves the Reception one level short: with a maximum of 50 it gets 49 and the other stations 50.
void SetStationLevelBeforeUp(Container& park) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    const auto& stats = park.Get<LevelStats>();
    const int most = stats.BuildingMaxLevel.Get();
    for (const auto& [type, station] : stats.UpgradedStationStats.Get())
        station->UpgradedLevelNumber.Set(type == StationType::Reception ? most - 1 : most);
}

// Sets one level for each station without comparing it with BuildingMaxLevel.
void SetStationProgress(Container& park, int level) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    for (const auto& [type, station] : park.Get<LevelStats>().UpgradedStationStats.Get())
        station->UpgradedLevelNumber.Set(level);
}

void ResetLevel(Container& park) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    park.Get<MLevelUpgrades>().ClearSavesByDebug();
}

void LevelUp(Container& park) {
    // Checked before the save is touched, so a refused call changes nothing.
    if (!park.Has<MapController>()) throw std::runtime_error("no other park follows Sweet Bay: go home first");
    park.Get<PrefsManager>().SetInt(PrefKeys::GameStartIsEnded, 0);
    park.Get<MapController>().LevelUp();
}

void BuyAllUpgrades(Container& park) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    auto& upgrades = park.Get<LevelUpgradeSaveLoader>();
    // Walks over a copy, because SaveCompletion may take the upgrade out of the very list that is
    // being read.
    for (const BaseLevelUpgrade* upgrade : std::vector(upgrades.UncompletedUpgrades)) {
        // The effect goes into the stats first, then the purchase is recorded; one signal after
        // the loop serves the whole lot.
        upgrade->ApplyUpgrade(park.Get<LevelStats>());
        upgrades.SaveCompletion(*upgrade);
    }
    park.Get<MLevelUpgrades>().UpgradesListUpdated.Raise();
}

void ResetAllProfitUpgrades(Container& park) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    // Picks upgrades by their type: the cast gives null for whatever isn't a ChangeStationProfit,
    // and those stay bought.
    park.Get<LevelUpgradeSaveLoader>().TakeBack(
        [](const BaseLevelUpgrade& upgrade) { return dynamic_cast<const ChangeStationProfit*>(&upgrade) != nullptr; });
    // Taking the records back is paired with resetting the multipliers, since a station would
    // otherwise go on earning at the old rate. 1 is neutral for a multiplier.
    for (const auto& [type, station] : park.Get<LevelStats>().UpgradedStationStats.Get())
        station->ProfitMultiplier.Set(1);
    park.Get<MLevelUpgrades>().UpgradesListUpdated.Raise();
}

void ResetAllUpgrades(Container& park) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    park.Get<LevelUpgradeSaveLoader>().ClearSavesByDebug();
    auto& stats = park.Get<LevelStats>();
    // These are the bare values without upgrades: no employees, one visitor, and multipliers of 1.
    // A new kind of upgrade that changes another number in LevelStats needs its reset here.
    stats.EmployeeAmount.Set(0);
    stats.VisitorAmount.Set(1);
    for (const auto& [type, station] : stats.UpgradedStationStats.Get()) {
        station->ProfitMultiplier.Set(1);
        station->SpeedMultiplier.Set(1);
    }
    park.Get<MLevelUpgrades>().UpgradesListUpdated.Raise();
}

const DebugPage levelPage("Level", {
                                       {"SetStationLevelBeforeUp", SetStationLevelBeforeUp},
                                       {"SetStationProgress", SetStationProgress, {0, 1000}},
                                       {"ResetLevel", ResetLevel},
                                       {"LevelUp", LevelUp},
                                       {"BuyAllUpgrades", BuyAllUpgrades},
                                       {"ResetAllProfitUpgrades", ResetAllProfitUpgrades},
                                       {"ResetAllUpgrades", ResetAllUpgrades},
                                   });

} // namespace
