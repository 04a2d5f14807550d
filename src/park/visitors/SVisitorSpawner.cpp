/*
 * Keeps the number of visitors in step with VisitorAmount. A reception building starts the watch
 * on that number, and a change calls in the difference. Registered visitors are counted until
 * their route is complete, and then another may be called in their place.
 */
#include "park/visitors/SVisitorSpawner.h"

#include "park/characters/CharacterInfo.h"
#include "park/game/MGame.h"
#include "park/visitors/VisitorFactories.h"
#include "saves/LevelStats.h"

void SVisitorSpawner::Construct(MGame& game, const LevelStats& levelStats) {
    _mGame = &game;
    _levelStats = &levelStats;
}

void SVisitorSpawner::OnInfoRegistered(BuildingInfo& building) {
    if (building.StationType() == StationType::Reception) StartTask("visitors", FollowVisitorAmount());
}

Task<> SVisitorSpawner::FollowVisitorAmount() {
    co_await Frames{1};
    LifetimeDisposables.Add(_levelStats->VisitorAmount.Subscribe([this](int amount) {
        // Going from 5 to 8 calls 3 more. _visitorAmount remembers the last target, not how many
        // are in the park.
        AddNewVisitors(amount - _visitorAmount);
        _visitorAmount = amount;
    }));
}

void SVisitorSpawner::AddNewVisitors(int amount) const {
    _mGame->VisitorFactoryContainer().GetVisitorFactory().AddNewVisitors(amount, 1, false);
}

void SVisitorSpawner::OnInfoRegistered(VisitorInfo& visitor) {
    ++_currentVisitorAmountInLevel;
    visitor.LifetimeDisposables.Add(
        visitor.CharacterInfo->CompleteAllStations.Subscribe([this, &visitor] { OnRouteCompleted(visitor); }));
}

void SVisitorSpawner::OnRouteCompleted(VisitorInfo& visitor) {
    // A second completion would count the same visitor out twice.
    if (visitor.CompletedWasCalled.Get()) {
        spdlog::error("Double complete call!! {}", visitor.Owner().name);
        return;
    }
    visitor.CompletedWasCalled.Set(true);
    --_currentVisitorAmountInLevel;
    // With a target of 8 and 8 visitors, one who is done leaves 7, so another is called. Somebody
    // who is to be destroyed is not replaced.
    if (!visitor.WantsToBeDestroyed && _currentVisitorAmountInLevel < _levelStats->VisitorAmount.Get())
        AddNewVisitors(1);
}
