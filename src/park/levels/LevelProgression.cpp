/*
 * Sets up a park's progression: stars make the star level, which opens zones and limits how far
 * buildings can grow. Construct resets the star level, builds the trackers and caps the saved
 * levels, but the trackers start listening only once the game's star count is initialized. Disable
 * ends the subscriptions and drops the building trackers. The remaining methods answer questions
 * about star steps and what a new star level brings.
 */
#include "park/levels/LevelProgression.h"

#include <algorithm>

#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "park/levels/BuildingLevelTracker.h"
#include "park/levels/BuildingUnLocker.h"
#include "park/levels/MGame.h"
#include "park/levels/StarsLevelTracker.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "view/camera/CameraMovementBoundaries.h"

static const ContentKind<LevelProgression> levelProgressionKind;
static const ContentKind<LevelProgressionBuildingInfo> levelProgressionBuildingInfoKind;

void LevelProgressionBuildingInfo::Construct() { BuildingInfo = Owner().Find<::BuildingInfo>(); }

LevelProgression::LevelProgression() = default;
// Constructor and destructor are defined here because the unique_ptr members need complete types,
// which the header only declares.
LevelProgression::~LevelProgression() = default;

void LevelProgression::Construct(MGame& game, LevelStats& levelStats) {
    _levelStats = &levelStats;
    levelStats.StarsLevel.Set(0); // it still has the last park's
    _starsLevelTracker = std::make_unique<::StarsLevelTracker>(_levelStarsDatas, game, levelStats);
    _buildingLevelTracker = std::make_unique<::BuildingLevelTracker>(_buildingUnlockDatas, levelStats);
    // The unlocker keeps a reference to the tracker, so the tracker is made first and, in Disable,
    // released last.
    _buildingUnLocker = std::make_unique<BuildingUnLocker>(*_buildingLevelTracker, _buildingUnlockDatas);
    _lifeTimeDisposable.Add(_buildingLevelTracker->CurrentMaxLevel().Subscribe(
        [&levelStats](int level) { levelStats.BuildingMaxLevel.Set(level); }));
    _lifeTimeDisposable.Add(FirstTrue(game.StarsAmountInitialized, [this] { StartSubscribing(); }));

    // Brings levels above this park's highest down to it and leaves lower ones alone: with a
    // highest level of 25, 40 becomes 25 and 10 stays 10.
    const auto lower = [most = MaxBuildingsLevel()](Reactive<int>& level) { level.Set(std::min(level.Get(), most)); };
    lower(levelStats.BuildingMaxLevel);
    lower(levelStats.MaxAchievedBuildingLevel);
    for (const auto& [type, stat] : levelStats.UpgradedStationStats.Get()) lower(stat->UpgradedLevelNumber);
}

void LevelProgression::StartSubscribing() {
    Container& scene = In().container;
    // The level's own key is appended, so each park remembers its rewarded star level separately.
    const std::string rewarded = PrefKeys::RewardedStarsLevel + std::string(scene.Get<AdditionalLevelKey>().Key());
    _starsLevelTracker->Subscribe(scene.Get<PrefsManager>().GetInt(rewarded)); // what was opened stays open
    // The unlocker must listen before the building tracker starts, or it would miss the buildings
    // added first and they would stay locked.
    _buildingUnLocker->Subscribe();
    _buildingLevelTracker->Subscribe();
}

void LevelProgression::Disable() {
    _lifeTimeDisposable.Clear();
    _buildingUnLocker.reset();
    _buildingLevelTracker.reset();
}

int LevelProgression::StarLevelBeyond(int buildingLevel) const {
    // With MaxLevels 10, 25 and 50, building level 25 has passed two zones, giving 2 + 1 = 3: the
    // zone at index 2, which players know as star level 3.
    const auto isReachedBefore = [buildingLevel](const auto& zone) { return zone.MaxLevel <= buildingLevel; };
    return static_cast<int>(std::ranges::count_if(_buildingUnlockDatas, isReachedBefore)) + 1;
}

std::size_t LevelProgression::LastStep() const {
    // Stops one short of MaxIndex, so that GetStarsNextLevel can add 1: with a MaxIndex of 5, star
    // level 5 gives step 4 and the next is 5.
    return static_cast<std::size_t>(std::min(_levelStats->StarsLevel.Get(), _starsLevelTracker->MaxIndex() - 1));
}
int LevelProgression::GetStarsPreviousLevel() const {
    const auto reached = static_cast<std::size_t>(_starsLevelTracker->ReachedByStars());
    // If the stars reach less than the current star level, the bar begins at the lower step, so it
    // doesn't start above what the park has.
    return _levelStarsDatas[std::min(LastStep(), reached)].StarsAmount;
}
int LevelProgression::GetStarsNextLevel() const { return _levelStarsDatas[LastStep() + 1].StarsAmount; }

std::vector<NewLevelResultType> LevelProgression::GetResultTypes(int starLevel) const {
    std::vector<NewLevelResultType> results{NewLevelResultType::Reward};
    const auto zone = static_cast<std::size_t>(starLevel);
    // Star levels beyond the last zone bring only the reward.
    if (zone >= _buildingUnlockDatas.size()) return results;
    results.push_back(NewLevelResultType::NewZone);
    // The highest level counts as new only if it rises: from 10 to 25 it is reported, from 25 to
    // 25 not. Zone 0 has no predecessor to compare with.
    if (zone > 0 && _buildingUnlockDatas[zone].MaxLevel > _buildingUnlockDatas[zone - 1].MaxLevel)
        results.push_back(NewLevelResultType::UpdatedMaxLevel);
    return results;
}
