#include "progression/stars/SLevelCompletedChecker.h"

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/game/MGame.h"
#include "saves/time/MTimer.h"

static const ContentKind<SLevelCompletedChecker> sLevelCompletedCheckerKind;

void SLevelCompletedChecker::Construct(MGame& game, const GameConfig& config, const MTimer& timer, GameStats& gameStats,
                                       const LevelStats& levelStats) {
    _mGame = &game;
    _config = &config;
    _mTimer = &timer;
    _gameStats = &gameStats;
    _levelStats = &levelStats;
}

Task<> SLevelCompletedChecker::OnSystemEnable() {
    StartTask("count stars", Begin());
    co_return;
}

Task<> SLevelCompletedChecker::Begin() {
    co_await Frames{1};
    CountStars();
    _mGame->StarsAmountInitialized.Set(true);
    CheckCompletion(false);
}

void SLevelCompletedChecker::OnInfoRegistered(BuildingInfo& building) {
    building.LifetimeDisposables.Add(
        building.BuildingComponent->EventStarReceived.Subscribe([this, &building] { OnStarReceived(building); }));
}

void SLevelCompletedChecker::OnStarReceived(const BuildingInfo& building) {
    CountStars();
    CheckCompletion(true);
    if (_mGame->StarsAmountInitialized.Get()) building.BuildingComponent->EventStarTakenIntoAccount.Raise();
}

void SLevelCompletedChecker::CountStars() const {
    int stars = 0;
    for (const BuildingInfo* building : All<BuildingInfo>())
        stars += _config->GetStarsForLevel(building->BuildingComponent->CurrentLvl());
    _mGame->LevelStarsAmount.Set(stars);
}

void SLevelCompletedChecker::CheckCompletion(bool isRecorded) const {
    int levels = 0;
    for (const BuildingInfo* building : All<BuildingInfo>()) levels += building->BuildingComponent->CurrentLvl();
    const int all = static_cast<int>(All<BuildingInfo>().Count()) * _levelStats->BuildingMaxLevel.Get();
    const bool isCompleted = levels >= all;
    if (isCompleted && isRecorded && _config->IsLastUniqueLevel()) RecordTime();
    _mGame->LevelCompleted.Set(isCompleted);
}

// How long one round through all the parks took.
void SLevelCompletedChecker::RecordTime() const {
    LevelCompletionData data = _gameStats->GetLevelCompletionData();
    const float now = _mTimer->GetGameTime();
    data.LastStageCompletionTime = now - data.LastStageCompletionAllGameTime;
    data.MinStageCompletionTime = std::min(data.MinStageCompletionTime, data.LastStageCompletionTime);
    data.LastStageCompletionAllGameTime = now;
    _gameStats->SetLevelCompletionData(data);
}
