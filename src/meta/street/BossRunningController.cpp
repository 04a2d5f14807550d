/*
 * Moves the player between the two street places and holds the subscriptions of the current visit
 * in _visit. GoTo makes the place if needed, wakes it and waits for its signals: Exited raises
 * Returned, while Transited leads to the other place and opens the doors there.
 */
#include "meta/street/BossRunningController.h"

#include "engine/content/Services.h"
#include "meta/street/BossRunningTransitionScreen.h"
#include "ui/base/BaseUI.h"

static const ServiceKind<BossRunningController> bossRunningControllerKind;

static constexpr std::size_t Road = 0, Office = 1;

void BossRunningController::GoToIdle() {
    GoTo(Road);
    SwitchedToIdle.Raise();
}

void BossRunningController::GoToBoss() {
    GoTo(Office);
    SwitchedToBoss.Raise();
}

void BossRunningController::GoTo(std::size_t place) {
    const TemplateOf<StreetPlace>& from = place == Road ? _idleRunning : _bossFight;
    if (!from) return; // there is no such place yet
    // Drops the subscriptions to the place before, so that it can no longer raise Returned or lead
    // on.
    _visit.Clear();
    Leaving.Raise();
    if (!_places[place]) _places[place] = _needs->templates.Instantiate(from, Owner());
    StreetPlace& there = *_places[place];
    there.OnAwake();
    _visit.Add(there.Exited.SubscribeOnce([this] {
        // Asked before Returned is raised, because its listeners may change which windows are
        // open.
        const bool isBehindDoors = _needs->baseUI.GetWindow<BossRunningTransitionScreen>().IsOpened.Get();
        Returned.Raise();
        if (isBehindDoors) OpenDoors();
    }));
    _visit.Add(there.Transited.SubscribeOnce([this, place] {
        if (place == Road)
            GoToBoss();
        else
            GoToIdle();
        OpenDoors();
    }));
}

void BossRunningController::OpenDoors() {
    _needs->baseUI.ShowWindow<BossRunningTransitionScreen>(); // it went with all other windows
    auto& doors = _needs->baseUI.GetWindow<BossRunningTransitionScreen>();
    doors.OpenTheDoors().Then([&doors] { doors.Close(); });
}

void BossRunningController::Leave() {
    _visit.Clear();
    // Goes to both places, not just the current one; one that was never visited is still empty and
    // is skipped.
    for (const Ref<StreetPlace>& place : _places)
        if (place) place->Dispose();
}
