/*
 * Recounts the park's stars whenever a building earns one, and decides from the sum of the
 * building levels whether the park is complete. The first count comes a frame after the system
 * starts and raises no star event; later stars are passed on through EventStarTakenIntoAccount.
 * The results are shared through MGame, so the order in which they are set matters to whoever
 * listens.
 */
#include "progression/stars/SLevelCompletedChecker.h"

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/MGame.h"
#include "saves/time/MTimer.h"

static const ContentKind<SLevelCompletedChecker> sLevelCompletedCheckerKind;

Task<> SLevelCompletedChecker::OnSystemEnable() {
    StartTask("count stars", Begin());
    co_return;
}

Task<> SLevelCompletedChecker::Begin() {
    co_await Frames{1};
    CountStars();
    // Set after the count, so that whoever waits for it finds the amount. The false below keeps a
    // park that is already complete on arrival from recording a time.
    _needs->mGame.StarsAmountInitialized.Set(true);
    CheckCompletion(false);
}

void SLevelCompletedChecker::OnInfoRegistered(BuildingInfo& building) {
    building.LifetimeDisposables.Add(
        building.BuildingComponent->EventStarReceived.Subscribe([this, &building] { OnStarReceived(building); }));
}

void SLevelCompletedChecker::OnStarReceived(const BuildingInfo& building) {
    // Comes before the event, because the flight of the star reads the new amount for the bar.
    CountStars();
    CheckCompletion(true);
    const BuildingComponent& component = *building.BuildingComponent;
    if (_needs->mGame.StarsAmountInitialized.Get() && component._triggerStarEvent)
        component.EventStarTakenIntoAccount.Raise();
}

void SLevelCompletedChecker::CountStars() const {
    int stars = 0;
    for (const BuildingInfo* building : All<BuildingInfo>())
        stars += _needs->gameConfig.GetStarsForLevel(building->BuildingComponent->CurrentLvl());
    _needs->mGame.LevelStarsAmount.Set(stars);
}

void SLevelCompletedChecker::CheckCompletion(bool isRecorded) const {
    if (!_canBeCompleted) return;
    int levels = 0;
    for (const BuildingInfo* building : All<BuildingInfo>()) levels += building->BuildingComponent->CurrentLvl();
    const int all = static_cast<int>(All<BuildingInfo>().Count()) * _needs->levelStats.BuildingMaxLevel.Get();
    // 4 buildings with a maximum of 100 need 400 levels together.
    const bool isCompleted = levels >= all;
    if (isCompleted && isRecorded && _needs->gameConfig.IsLastUniqueLevel(_needs->gameStats.LevelNumber()))
        RecordTime();
    _needs->mGame.LevelCompleted.Set(isCompleted);
}

// How long one round through all the parks took.
void SLevelCompletedChecker::RecordTime() const {
    LevelCompletionData data = _needs->gameStats.GetLevelCompletionData();
    const float now = _needs->mTimer.GetGameTime();
    // Taken before the old mark is overwritten: 5000 then and 8600 now give 3600.
    data.LastStageCompletionTime = now - data.LastStageCompletionAllGameTime;
    data.MinStageCompletionTime = std::min(data.MinStageCompletionTime, data.LastStageCompletionTime);
    data.LastStageCompletionAllGameTime = now;
    _needs->gameStats.SetLevelCompletionData(data);
}
