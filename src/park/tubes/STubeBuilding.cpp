/*
 * Runs the way of a tube from the pile back to a rack. Fill gives the first tubes their rack and
 * slot and listens to their State, and OnStateChanged then places a tube whenever it becomes New
 * or Dirty. A dirty tube goes to the building's manager, which loads employees and raises SentOff,
 * and that starts Deliver. Deliver takes racks from StationQueue, which STubeStation fills as
 * tubes are taken, and ends each trip by setting the tube to New, which closes the circle.
 */
#include "park/tubes/STubeBuilding.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/EmployeeTubeInfo.h"
#include "park/characters/Tube.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<STubeBuilding> sTubeBuildingKind;

static constexpr float Thickness = 0.51f; // of a tube on the pile, in units

void STubeBuilding::OnInfoRegistered(TubeBuildingInfo& building) {
    for (StationInfo* station : building.Owner().FindAllBelow<StationInfo>())
        station->LookPoint = building._dirtyParent->Position();
    // Restacks the whole pile at each change, because employees take the lowest tube and the
    // others must sink. The third one, with i = 2, lies at 1.02.
    building.LifetimeDisposables.Add(building.DirtyTubes.CountChanged.Subscribe([&building](int count) {
        for (int i = 0; i < count; ++i)
            building.DirtyTubes[static_cast<std::size_t>(i)]->Owner().SetLocalPosition(
                {0, Thickness * static_cast<float>(i), 0});
    }));
    building.LifetimeDisposables.Add(building.EmployeesManager->SentOff.Subscribe(
        [this, &building](EmployeeInfo* employee) { StartTask("carry tubes", Deliver(employee, &building)); }));
}

void STubeBuilding::OnInfoRegistered(TubeStationInfo& rack) { StartTask("fill rack", Fill(&rack)); }

Task<> STubeBuilding::Fill(TubeStationInfo* rack) {
    co_await Frames{1};
    for (std::size_t i = 0; i < rack->_initialTubes.size(); ++i) {
        Tube& tube = *rack->_initialTubes[i];
        // A second subscription would handle each change of its state twice.
        if (tube.Station) continue; // in play already
        // Station and Index come before the subscription, since OnStateChanged reads both.
        tube.Station = rack;
        tube.Index = static_cast<int>(i);
        LifetimeDisposables.Add(tube.State.Subscribe([this, &tube](TubeState state) { OnStateChanged(tube, state); }));
        rack->StationInfo->QueueInfo->CrossQueue.Raise(rack->StationInfo);
    }
}

// Using and Delivering move nothing here: the tube is then placed by its wearer's or carrier's
// view.
void STubeBuilding::OnStateChanged(Tube& tube, TubeState state) const {
    TubeStationInfo& rack = *tube.Station;
    TubeBuildingInfo& building = *rack.TubeBuildingInfo;
    Object& body = tube.Owner();
    if (state == TubeState::New) {
        body.SetParent(*rack.NewTubeParents[static_cast<std::size_t>(tube.Index)], false);
        body.SetLocalPosition(Vec3(0));
        body.SetLocalRotation(Turned(Vec3(0)));
        rack.Tubes.Add(&tube);
    } else if (state == TubeState::Dirty) {
        body.SetParent(*building._dirtyParent, false);
        body.SetLocalRotation(Turned(Vec3(0)));
        // Comes after SetParent, as the restacking it sets off uses positions local to the pile,
        // and before RegisterTubeArrive, which may load this tube from the list at once.
        building.DirtyTubes.Add(&tube);
        building.EmployeesManager->RegisterTubeArrive(tube);
    }
}

// From rack to rack until nothing is left to carry.
Task<> STubeBuilding::Deliver(EmployeeInfo* employee, TubeBuildingInfo* building) {
    CharacterInfo& character = *employee->CharacterInfo;
    WalkableInfo& walkable = *character.WalkableComponent;
    auto& load = employee->EmployeeTubeInfo->TakenTubes;
    while (!load.Empty()) {
        Tube* tube = load[0];
        // The rack that has missed a tube longest is served first, whichever rack this tube came
        // from. An entry must be there: STubeStation pushes one before it sets a tube to Using. It
        // is popped before the walk, so that another employee under way gets another rack.
        TubeStationInfo* rack = building->StationQueue.front();
        building->StationQueue.pop_front();
        character.State.Set(CharacterState::Walking);
        walkable.SetTarget.Raise(rack->NewTubesEmployeePoint->Position());
        co_await Next{walkable.OnPointReached};
        co_await AnimateTubePlacing(*rack, *tube);
        load.Remove(tube);
        // AnimateTubePlacing has given the tube this rack and a slot by now, so New puts it there
        // and adds it to rack.Tubes. UpdateStationQueues counts those and has to come after.
        tube->State.Set(TubeState::New);
        UpdateStationQueues(*rack);
    }
    character.OnServingFinished.Raise(&building->EmployeesManager->InvokedStation);
}

StartedTask STubeBuilding::AnimateTubePlacing(TubeStationInfo& rack, Tube& tube) const {
    static constexpr double Seconds = 0.3;
    const Object& slot = rack.ReserveSlot(tube);
    Object& body = tube.Owner();
    // The glide into the employee's hands may still be running and would pull against the new one.
    _needs->tweens.Kill(body);
    body.SetParent(rack.Owner(), true);
    body.SetRotation(slot.Rotation());
    // The body is now a child of the rack, so the slot's place is needed in the rack's own space.
    const Vec3 place = rack.Owner().ToLocal(slot.Position());
    // The three axes run together for 0.3 seconds; OutBack lets the height overshoot a little and
    // settle.
    return _needs->tweens.InOrder()
        .Append(_needs->tweens.Move(body, Axis::X, place.x, Seconds).With(Ease::InOutSine))
        .Join(_needs->tweens.Move(body, Axis::Z, place.z, Seconds).With(Ease::InOutSine))
        .Join(_needs->tweens.Move(body, Axis::Y, place.y, Seconds).With(Ease::OutBack))
        .AsTask();
}

// Spots that have more tubes than waiting visitors take over some from other queues.
void STubeBuilding::UpdateStationQueues(const TubeStationInfo& rack) const {
    const QueueInfo& queue = *rack.StationInfo->QueueInfo;
    for (std::size_t spare = rack.Tubes.Count(); spare > queue.Queue.Count(); --spare)
        queue.CrossQueue.Raise(rack.StationInfo);
}
