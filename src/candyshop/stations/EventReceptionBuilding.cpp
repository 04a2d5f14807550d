/*
 * Assigns visitors to the places of a reception and leaves their walking to the movement module.
 * _visitors has one slot for each place, null when free, and the same index picks the visitor's
 * point and the employee's. A slot is taken as soon as a visitor is sent in, but freed only when
 * the module raises PlaceFreed.
 */
#include "candyshop/stations/EventReceptionBuilding.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "candyshop/arriving/EventReceptionVisitorMovementModule.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<EventReceptionBuilding> eventReceptionBuildingKind;

Task<> EventReceptionBuilding::OnInfoEnable() {
    _visitors.assign(static_cast<std::size_t>(_maxVisitorsAmount), nullptr);
    LifetimeDisposables.Add(_movementModule->PlaceFreed.Subscribe([this](int place) { FreePlace(place); }));
    LifetimeDisposables.Add(
        _movementModule->VisitorArrived.Subscribe([this](VisitorInfo* visitor) { VisitorArrived.Raise(visitor); }));
    co_return;
}

// Given null, it finds the first free place. -1 means not found.
int EventReceptionBuilding::PlaceOf(const VisitorInfo* visitor) const {
    const auto place = std::ranges::find(_visitors, visitor);
    return place == _visitors.end() ? -1 : static_cast<int>(place - _visitors.begin());
}

int EventReceptionBuilding::VisitorsAmount() const {
    return static_cast<int>(_visitors.size() - static_cast<std::size_t>(std::ranges::count(_visitors, nullptr)));
}

int EventReceptionBuilding::Priority() const { return _movementModule->Priority(); }

void EventReceptionBuilding::MoveVisitorIn(VisitorInfo& visitor) {
    const int free = PlaceOf(nullptr);
    if (free < 0) return spdlog::error("Something broke while adding visitor");
    const auto place = static_cast<std::size_t>(free);
    // Taken before the visitor arrives, so the next one can't be sent to the same place.
    _visitors[place] = &visitor;
    _movementModule->AddVisitorMoveIn(visitor, *_visitorPoints[place]);
}

void EventReceptionBuilding::MoveVisitorOut(VisitorInfo& visitor) {
    _movementModule->AddVisitorMoveOut(visitor, PlaceOf(&visitor));
}

// Who waits goes before whoever comes in place of the one that left.
void EventReceptionBuilding::FreePlace(int place) {
    if (place < 0) return;
    // Emptied before VisitorLeft is raised, so that listeners already find the place free.
    VisitorInfo* const left = std::exchange(_visitors[static_cast<std::size_t>(place)], nullptr);
    VisitorLeft.Raise();
    // Skipped when completion was already called for this visitor, or when nobody held the place.
    if (left && !left->CompletedWasCalled.Get()) left->CharacterInfo->CompleteAllStations.Raise();
}

Object& EventReceptionBuilding::GetEmployeePoint(const VisitorInfo& visitor) const {
    const int place = PlaceOf(&visitor);
    if (place < 0) spdlog::error("GetEmployeePoint with no visitor {}", visitor.Owner().name);
    // A visitor without a place gets the first point, as -1 turned into an index would be far out
    // of range.
    return *_employeePoints[static_cast<std::size_t>(std::max(place, 0))];
}
