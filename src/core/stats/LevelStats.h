#pragma once
#include <boost/describe/class.hpp>
#include <map>
#include <memory>

#include "config/stations/StationType.h"
#include "engine/reactive/Reactive.h"
#include "engine/reactive/ReactiveList.h"

// What was bought for one kind of station.
struct UpgradedStationStat {
    Reactive<int> UpgradedLevelNumber; // 0: not built
    Reactive<float> ProfitMultiplier{1};
    Reactive<float> SpeedMultiplier{1};
    Reactive<int> SkinIndex;
    bool IsPopular = false;

    Reactive<bool> IsBeingBuilt;      // paid for, while its look is chosen: saved as if it stood already
    static constexpr int Unsaved = 1; // which is no member of the record
};
BOOST_DESCRIBE_STRUCT(UpgradedStationStat, (),
                      (UpgradedLevelNumber, ProfitMultiplier, SpeedMultiplier, SkinIndex, IsPopular))

using UpgradedStations = std::map<StationType, std::shared_ptr<UpgradedStationStat>>;

// The state of the running park, such as its money (the soft currency), for every system and window to follow. It keeps
// the last park's values until the next one is loaded.
struct LevelStats {
    Reactive<int> EmployeeAmount;
    Reactive<int> VisitorAmount; // that the park keeps walking around
    Reactive<UpgradedStations> UpgradedStationStats;
    Reactive<double> Money;
    Reactive<float> EmployeeSpeedMultiplier;
    Reactive<float> VisitorSpeedMultiplier;
    Reactive<float> AllProfitMultiplier;
    Reactive<int> BuildingMaxLevel;
    ReactiveList<int> UnlockedSections;

    // Not saved: their owners count them anew in every park.
    Reactive<int> StarsLevel;
    Reactive<int> MaxAchievedBuildingLevel;

    UpgradedStationStat& Station(StationType type) const { return *UpgradedStationStats.Get().at(type); }
};
