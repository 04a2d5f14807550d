#pragma once
#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/LevelStats.h"

class PrefsManager;

// The saved state of a park. What a record lacks is as in a new park.
struct SlowlyChangingLevelStatsJson {
    int EmployeeAmount = 0;
    int CustomerAmount = 1;
    UpgradedStations UpgradedStationStats;
    std::vector<StationType> NewStations; // whose first look is still to be chosen
    float EmployeeSpeedMultiplier = 1;
    float CustomerSpeedMultiplier = 1;
    float AllProfitMultiplier = 1;
    int BuildingMaxLevel = 1;
    std::vector<int> UnlockedSections;

    static std::string Key(AdditionalLevelKeyType type);
    void AddMissingStations();
};
BOOST_DESCRIBE_STRUCT(SlowlyChangingLevelStatsJson, (),
                      (EmployeeAmount, CustomerAmount, UpgradedStationStats, NewStations, EmployeeSpeedMultiplier,
                       CustomerSpeedMultiplier, AllProfitMultiplier, BuildingMaxLevel, UnlockedSections))

// Money changes with every guest and is saved once a second.
struct FastChangingLevelStatsJson {
    double Money = 0;

    static std::string Key(AdditionalLevelKeyType type);
};
BOOST_DESCRIBE_STRUCT(FastChangingLevelStatsJson, (), (Money))

// For features that look at a park that isn't loaded.
bool HasLevelSaves(const PrefsManager& prefs, AdditionalLevelKeyType type);
SlowlyChangingLevelStatsJson LoadExistingExternally(PrefsManager& prefs, AdditionalLevelKeyType type);
void ClearLevelSaves(PrefsManager& prefs, AdditionalLevelKeyType type);
