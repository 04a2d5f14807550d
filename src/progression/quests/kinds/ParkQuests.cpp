#include "progression/quests/kinds/ParkQuests.h"

#include <algorithm>
#include <limits>

#include "config/GameConfig.h"
#include "core/stats/LevelStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/stations/BuildingInfo.h"

static const EntryKind<Quest, GetLevelStarsQuest, CompleteLevel> parkQuests;

// The park has its stars only once they were counted.
void GetLevelStarsQuest::SubscribeToEvents() {
    Follow(FirstTrue(_needs->mGame.StarsAmountInitialized, [this] { CountRises(_needs->mGame.LevelStarsAmount); }));
}

double GetLevelStarsQuest::LeftToGain() const {
    const int most = _needs->gameConfig.GetStarsForLevel(_needs->runningLevel.BuildingMaxLevel());
    int left = 0;
    for (const auto& [type, building] : _needs->mGame.CurrentLevel.Get()->Buildings)
        left += most - _needs->gameConfig.GetStarsForLevel(building->BuildingComponent->CurrentLvl());
    return left;
}

int GetLevelStarsQuest::LevelsToNextStar(const BuildingComponent& building) const {
    const auto next = std::ranges::upper_bound(_needs->gameConfig.StarLevels, building.CurrentLvl());
    const bool canGrow = building.ReactiveCanUpgrade().Get() && next != _needs->gameConfig.StarLevels.end();
    return canGrow ? *next - building.CurrentLvl() : std::numeric_limits<int>::max();
}

ZoomTargetOutput GetLevelStarsQuest::GetZoomTarget() const {
    const auto& buildings = _needs->mGame.CurrentLevel.Get()->Buildings;
    const auto nearest = std::ranges::min_element(
        buildings, {}, [this](const auto& entry) { return LevelsToNextStar(*entry.second->BuildingComponent); });
    return CreateOutput(*nearest->second->BuildingComponent);
}

void CompleteLevel::SubscribeToEvents() {
    Follow(FirstTrue(_needs->mGame.LevelCompleted, [this] { IncreaseProgress(); }));
}

ZoomTargetOutput CompleteLevel::GetZoomTarget() const {
    const StationType lowest = *std::ranges::min_element(_needs->levelConfig._stationSequence, {}, [this](auto type) {
        return _needs->levelStats.Station(type).UpgradedLevelNumber.Get();
    });
    return CreateOutput(*_needs->mGame.CurrentLevel.Get()->Buildings.at(lowest)->BuildingComponent);
}
