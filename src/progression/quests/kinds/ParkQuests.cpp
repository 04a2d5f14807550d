#include "progression/quests/kinds/ParkQuests.h"

#include <algorithm>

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

double GetLevelStarsQuest::GainedSoFar() const {
    int stars = 0;
    for (const auto& [type, building] : _needs->mGame.LevelNow().Buildings)
        stars += _needs->gameConfig.GetStarsForLevel(building->BuildingComponent->CurrentLvl());
    return stars;
}

double GetLevelStarsQuest::LeftToGain() const {
    const int most = _needs->gameConfig.GetStarsForLevel(_needs->runningLevel.BuildingMaxLevel());
    return most * static_cast<int>(_needs->mGame.LevelNow().Buildings.size()) - GainedSoFar();
}

void CompleteLevel::SubscribeToEvents() {
    Follow(FirstTrue(_needs->mGame.LevelCompleted, [this] { IncreaseProgress(); }));
}

ZoomTargetOutput CompleteLevel::GetZoomTarget() const {
    const StationType lowest = *std::ranges::min_element(_needs->levelConfig._stationSequence, {}, [this](auto type) {
        return _needs->levelStats.Station(type).UpgradedLevelNumber.Get();
    });
    BuildingComponent& building = *_needs->mGame.LevelNow().Buildings.at(lowest)->BuildingComponent;
    return CreateOutput(building.CurrentLvl() > 0 ? building.OnUpgradeZoomTarget() : building.OnUnlockZoomTarget(),
                        building);
}
