/*
 * Serves a visitor in one task that holds the employee from its arrival until the service is over.
 * A free spot takes the head of its queue and sends it over, which also calls an employee.
 * ProcessEmployee then waits for that visitor, begins the service, lets the duration pass, and
 * ends the visit before the employee's work. A visitor who wants to be destroyed by then is let go
 * through CancelService.
 */
#include "park/service/SStation.h"

#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/service/EmployeeService.h"
#include "park/service/NextVisitor.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SStation> sStationKind;

void SStation::OnInfoRegistered(StationInfo& station) {
    // Without DefaultEmployeeLogic nothing is subscribed here: this system neither serves at the
    // station nor takes visitors from its queue.
    if (!station.BuildingInfo->DefaultEmployeeLogic) return;
    station.LifetimeDisposables.Add(station.ProcessEmployee.Subscribe(
        [this, &station](EmployeeInfo* employee) { StartTask("serve", ProcessEmployee(employee, &station)); }));
    WhenItMayBeTaken(station, [this, &station] {
        if (VisitorInfo* visitor = TakeNextVisitor(station))
            StartTask("to the spot", SendVisitorToStation(&_needs->tweens, visitor, &station));
    });
}

Task<> SStation::ProcessEmployee(EmployeeInfo* employee, StationInfo* station) {
    CharacterInfo& worker = *employee->CharacterInfo;
    worker.State.Set(CharacterState::Idle);
    TurnTo(_needs->tweens, *worker.WalkableComponent, station->LookPoint - station->EmployeePoint->Position(), 0.3);

    // VisitorArrived still tells of the last visitor while nobody holds the spot, hence one wait after the other.
    co_await Until{[&] { return station->VisitorArrived.Get(); }};
    co_await Until{[&] { return station->CurrentVisitor != nullptr; }};
    VisitorInfo* visitor = station->CurrentVisitor;
    CharacterInfo& guest = *visitor->CharacterInfo;
    co_await Until{[&] { return guest.State.Get() == CharacterState::Idle; }};
    visitor->SpeechBubble->Hide();

    if (visitor->WantsToBeDestroyed) {
        CancelService(*visitor, *employee, *station);
        co_return;
    }

    // A faster outfit shortens the service for the visitor as well: 6 seconds with a multiplier of
    // 1.5 become 4.
    const float duration = station->BuildingInfo->BuildingComponent->ProcessingDuration() /
                           employee->OutfitBuffInfluenceInfo->OutfitServiceSpeedMultiplier();
    // Drawn once and kept, because the progress display and the wait below must agree on it.
    const bool isInstant = employee->OutfitBuffInfluenceInfo->DrawInstantService();
    BeginService(*visitor, *employee, *station);
    if (isInstant)
        visitor->LastServedInstantly = true;
    else
        worker.ShowProcessing.Raise(duration);
    worker.State.Set(CharacterState::Processing);
    if (!isInstant) co_await Seconds{static_cast<double>(duration)};

    // The visit ends first, so the next visitor can book the spot before EndWork decides whether
    // an employee is still needed.
    EndVisit(*visitor, *station);
    co_await EndWork(employee, station);
}
