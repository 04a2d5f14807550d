/*
 * Hands tubes from a rack to visitors. The spot is available while the rack has tubes, and both a
 * change of that and a visitor who becomes ready lead to TryToTakeNextVisitor, so it doesn't
 * matter which of the two comes last. OnVisitorArrived sends on those who had their turn and
 * starts TakeTubeByVisitor for the others. That task takes the tube, waits for the processing time
 * and then either puts it back or passes it to the visitor and notes the rack as missing one.
 */
#include "park/tubes/STubeStation.h"

#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/Tube.h"
#include "park/employees/EmployeeInfo.h"
#include "park/service/NextVisitor.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/tubes/TubeBuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<STubeStation> sTubeStationKind;

void STubeStation::OnInfoRegistered(TubeStationInfo& rack) {
    StationInfo& spot = *rack.StationInfo;
    Subscriptions& lifetime = rack.LifetimeDisposables;
    spot.IsAvailable.Set(!rack.Tubes.Empty());
    lifetime.Add(rack.Tubes.CountChanged.Subscribe([&rack, &spot](int) { spot.IsAvailable.Set(!rack.Tubes.Empty()); }));
    // Employees don't serve visitors here; whoever comes is handed to the manager to be loaded at
    // the pile.
    lifetime.Add(spot.ProcessEmployee.Subscribe([&rack](EmployeeInfo* employee) {
        employee->CharacterInfo->State.Set(CharacterState::Idle);
        rack.TubeBuildingInfo->EmployeesManager->RegisterEmployeeArrive(*employee);
    }));
    lifetime.Add(spot.IsAvailable.Subscribe([this, &rack](bool) { TryToTakeNextVisitor(rack); }));
    lifetime.Add(spot.QueueInfo->VisitorReady.Subscribe([this, &rack](VisitorInfo*) { TryToTakeNextVisitor(rack); }));
}

void STubeStation::TryToTakeNextVisitor(TubeStationInfo& rack) {
    if (VisitorInfo* visitor = TakeNextVisitor(*rack.StationInfo)) OnVisitorArrived(*visitor, rack);
}

void STubeStation::OnVisitorArrived(VisitorInfo& visitor, TubeStationInfo& rack) {
    CharacterInfo& character = *visitor.CharacterInfo;
    character.CurrentStation = rack.StationInfo;
    // The exchange returns the old value: false on the first arrival, which goes on to take a
    // tube, and true later, when the visitor is sent to the next station without one.
    // CharacterTubeInfo clears it when it is enabled.
    if (std::exchange(visitor.CharacterTubeInfo->ProcessingTube, true)) { // one a visit
        character.MoveToNextStation.Raise(rack.StationInfo->BuildingInfo->StationType());
        return;
    }
    character.State.Set(CharacterState::Processing);
    StartTask("take a tube", TakeTubeByVisitor(&visitor, &rack));
}

Task<> STubeStation::TakeTubeByVisitor(VisitorInfo* visitor, TubeStationInfo* rack) {
    StationInfo& spot = *rack->StationInfo;
    CharacterInfo& character = *visitor->CharacterInfo;
    const StationType type = spot.BuildingInfo->StationType();
    // No tube is taken yet, so there is nothing to undo.
    if (visitor->WantsToBeDestroyed) {
        visitor->LeavePark(type);
        co_return;
    }
    visitor->SpeechBubble->Hide();
    const float duration = spot.BuildingInfo->BuildingComponent->ProcessingDuration();
    character.ShowProcessing.Raise(duration);
    Tube& tube = rack->Take(); // before the first wait: two who come together can't take the same one
    co_await Seconds{static_cast<double>(duration)};
    // The wish to leave may have come during the wait. The tube's State is still unchanged, so
    // giving back its slot and list entry is enough.
    if (visitor->WantsToBeDestroyed) {
        rack->PutBack(tube);
        visitor->LeavePark(type);
        co_return;
    }
    // Done once the tube is really gone: one that was put back must not bring a delivery. Deliver
    // later uses up this entry.
    rack->TubeBuildingInfo->StationQueue.push_back(rack);
    tube.State.Set(TubeState::Using);
    // Tube goes before State, because the view ignores a state without a tube.
    visitor->CharacterTubeInfo->Tube.Set(&tube);
    visitor->CharacterTubeInfo->State.Set(CharacterTubeState::Walking);
    // Follows the change of State, which hangs the tube on the visitor's body, as a local scale is
    // relative to the parent.
    tube.Owner().SetLocalScale(Vec3(1));
    character.State.Set(CharacterState::Walking);
    character.OnServingFinished.Raise(&spot);
    character.MoveToNextStation.Raise(type);
    spot.VisitorServed.Raise(visitor);
}
