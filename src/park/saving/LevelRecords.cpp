#include "park/saving/LevelRecords.h"

#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

std::string SlowlyChangingLevelStatsJson::Key(AdditionalLevelKeyType type) {
    return PrefKeys::SlowlyChangingData + std::string(AdditionalLevelKey::GetKeyByType(type));
}
std::string FastChangingLevelStatsJson::Key(AdditionalLevelKeyType type) {
    return PrefKeys::FastChangingData + std::string(AdditionalLevelKey::GetKeyByType(type));
}

void SlowlyChangingLevelStatsJson::AddMissingStations() {
    for (const StationType type : AllStationTypes) {
        auto& stat = UpgradedStationStats[type];
        if (!stat) stat = std::make_shared<UpgradedStationStat>();
    }
}

bool HasLevelSaves(const PrefsManager& prefs, AdditionalLevelKeyType type) {
    return prefs.HasKey(SlowlyChangingLevelStatsJson::Key(type));
}

SlowlyChangingLevelStatsJson LoadExistingExternally(PrefsManager& prefs, AdditionalLevelKeyType type) {
    SlowlyChangingLevelStatsJson record;
    LoadRecord(prefs, SlowlyChangingLevelStatsJson::Key(type), record);
    record.AddMissingStations();
    return record;
}

void ClearLevelSaves(PrefsManager& prefs, AdditionalLevelKeyType type) {
    const PrefsManager::Batch together(prefs);
    prefs.DeleteKey(SlowlyChangingLevelStatsJson::Key(type));
    prefs.DeleteKey(FastChangingLevelStatsJson::Key(type));
}
