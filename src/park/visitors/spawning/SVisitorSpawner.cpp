/*
 * Keeps the number of visitors in step with the level's VisitorAmount. Once the reception
 * registers, a subscription calls as many as the amount has grown by, and each completed visitor
 * is replaced while there is room. Visitors are counted from registration to completion, not to
 * the exit. On the first level without upgrades, following pauses until the upgrade screen has
 * closed.
 */
#include "park/visitors/spawning/SVisitorSpawner.h"

#include <spdlog/spdlog.h>

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/visitors/VisitorFactories.h"
#include "ui/base/MUI.h"

static const ContentKind<SVisitorSpawner> sVisitorSpawnerKind;

void SVisitorSpawner::OnInfoRegistered(BuildingInfo& building) {
    if (building.StationType() == StationType::Reception) StartTask("visitors", Begin());
}

Task<> SVisitorSpawner::Begin() {
    co_await Frames{1};
    FollowVisitorAmount();
    if (IsTutor()) PauseForFirstUpgrade();
}

void SVisitorSpawner::FollowVisitorAmount() {
    _following = _needs->levelStats.VisitorAmount.Subscribe([this](int amount) {
        // From 10 to 12 two are called; from 12 to 10 the factory gets -2 and does nothing, and
        // the surplus shrinks as visitors complete.
        AddNewVisitors(amount - _visitorAmount);
        _visitorAmount = amount;
    });
    LifetimeDisposables.Add(_following);
}

bool SVisitorSpawner::IsTutor() const {
    return _needs->gameStats.LevelNumber() == 0 && !_needs->mLevelUpgrades.LevelUpgradeSaveLoader().AnyBought();
}

// Those whom the first upgrade brings come once the player can see them.
void SVisitorSpawner::PauseForFirstUpgrade() {
    auto& screen = _needs->mUI.GetWindow<LevelUpgradeScreen>();
    LifetimeDisposables.Add(screen.AnimationEnded.SubscribeOnce([this, &screen] {
        _following.End();
        LifetimeDisposables.Add(screen.LateClosed.SubscribeOnce([this] { OnLevelScreenClosed(); }));
    }));
}

void SVisitorSpawner::OnLevelScreenClosed() {
    // Counting restarts from those who are really inside: with 3 present, an amount of 5 brings 2
    // more.
    _visitorAmount = _currentVisitorAmountInLevel;
    FollowVisitorAmount();
}

void SVisitorSpawner::AddNewVisitors(int amount) const {
    _needs->baseVisitorFactoryContainer.GetVisitorFactory().AddNewVisitors(amount, 1, false);
}

void SVisitorSpawner::OnInfoRegistered(VisitorInfo& visitor) {
    ++_currentVisitorAmountInLevel;
    visitor.LifetimeDisposables.Add(
        visitor.CharacterInfo->CompleteAllStations.Subscribe([this, &visitor] { OnRouteCompleted(visitor); }));
}

void SVisitorSpawner::OnRouteCompleted(VisitorInfo& visitor) {
    // A second completion must not lower the count again, or too many successors would be called.
    if (visitor.CompletedWasCalled.Get()) {
        spdlog::error("Double complete call!! {}", visitor.Owner().name);
        return;
    }
    visitor.CompletedWasCalled.Set(true);
    // The one who is done leaves the count before the comparison: at 10 of 10 it falls to 9 and
    // one is called, but if only 8 are allowed by now, nobody is.
    --_currentVisitorAmountInLevel;
    if (!visitor.WantsToBeDestroyed && _currentVisitorAmountInLevel < _needs->levelStats.VisitorAmount.Get())
        AddNewVisitors(1);
}
