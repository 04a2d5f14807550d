/*
 * Adds one to the game's count when a building first becomes active; the subscription is kept in
 * that building's lifetime, and nothing here subtracts.
 */
#include "park/buildings/SActiveStationsCounter.h"

#include "engine/content/ContentKind.h"
#include "park/levels/MGame.h"

static const ContentKind<SActiveStationsCounter> sActiveStationsCounterKind;

void SActiveStationsCounter::OnInfoRegistered(BuildingInfo& building) {
    building.LifetimeDisposables.Add(FirstTrue(
        building.IsActive, [this] { _needs->mGame.ActiveStations.Set(_needs->mGame.ActiveStations.Get() + 1); }));
}
