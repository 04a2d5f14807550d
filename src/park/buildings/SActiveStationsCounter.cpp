#include "park/buildings/SActiveStationsCounter.h"

#include "engine/content/ContentKind.h"
#include "park/game/MGame.h"

static const ContentKind<SActiveStationsCounter> sActiveStationsCounterKind;

void SActiveStationsCounter::OnInfoRegistered(BuildingInfo& building) {
    building.LifetimeDisposables.Add(
        FirstTrue(building.IsActive, [this] { _mGame->ActiveStations.Set(_mGame->ActiveStations.Get() + 1); }));
}
