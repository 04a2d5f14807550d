#include "progression/quests/kinds/BuildingQuests.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "config/LevelConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/QuestDescriptionProvider.h"

static const EntryKind<Quest, UnlockBuildingQuest, UnlockSpecificBuilding, UpgradeSpecificBuilding> buildingQuests;

void UnlockBuildingQuest::SubscribeToEvents() {
    Follow(_needs->mGame.BuildingUnlocking.Subscribe([this](BuildingComponent*) { IncreaseProgress(); }));
}

double UnlockBuildingQuest::LeftToGain() const {
    return static_cast<double>(std::ranges::count_if(_needs->levelConfig._stationSequence, [this](StationType type) {
        return _needs->levelStats.Station(type).UpgradedLevelNumber.Get() == 0;
    }));
}

void StationQuest::OnConstruct() {
    static constexpr int PaidLevels = 2;
    auto* reward = dynamic_cast<ICalculatableReward*>(_reward.get());
    if (!reward || _isRewardValueForced) return;
    reward->SetCalculatedReward(
        ICalculatableReward::CalculateReward(_stationType, _needs->levelConfig, FirstPaidLevel(), PaidLevels,
                                             _needs->runningLevel.Balance(), _needs->gameStats.LevelNumber()));
}

bool StationQuest::IsForThisPark() const {
    return std::ranges::any_of(_needs->mGame.LevelNow().Owner().FindAllBelow<BuildingInfo>(),
                               [this](const auto* building) { return building->StationType() == _stationType; });
}

const Reactive<int>& StationQuest::StationLevel() const {
    return _needs->levelStats.Station(_stationType).UpgradedLevelNumber;
}

std::string StationQuest::Icon() const {
    const std::string station =
        _needs->runningLevel.PictureOf(_stationType, _needs->levelStats.Station(_stationType).SkinIndex.Get());
    return station.empty() ? Quest::Icon() : station;
}

std::string StationQuest::DescribeBy(const std::string& term, Texts& texts) const {
    return texts.Get(term, texts.Get(boost::describe::enum_to_string(_stationType, "")),
                     static_cast<int>(RequiredAmount()));
}

const BuildingInfo& StationQuest::Building() const { return *_needs->mGame.LevelNow().Buildings.at(_stationType); }

void UnlockSpecificBuilding::SubscribeToEvents() {
    Follow(First(
        StationLevel(), [](int level) { return level > 0; }, [this](int) { IncreaseProgress(); }));
}

ZoomTargetOutput UnlockSpecificBuilding::GetZoomTarget() const {
    BuildingComponent& building = *Building().BuildingComponent;
    return CreateOutput(building.OnUnlockZoomTarget(), building);
}

void UpgradeSpecificBuilding::SubscribeToEvents() {
    Follow(StationLevel().Subscribe([this](int level) { SetProgress(level); }));
}

ZoomTargetOutput UpgradeSpecificBuilding::GetZoomTarget() const {
    BuildingComponent& building = *Building().BuildingComponent;
    return CreateOutput(building.OnUpgradeZoomTarget(), building);
}

int UpgradeSpecificBuilding::FirstPaidLevel() const { return static_cast<int>(std::nearbyint(RequiredAmount())); }
