/*
 * Brings visitors from a station's queue to its spot. WhenItMayBeTaken runs the caller's function
 * whenever the spot might be taken, TakeNextVisitor decides whether it can be and removes the head
 * of the queue, and SendVisitorToStation books the spot and starts the walk. The arrival sets
 * VisitorArrived, for which the employee's task waits.
 */
#include "park/service/NextVisitor.h"

#include <algorithm>

#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

void WhenItMayBeTaken(StationInfo& station, const std::function<void()>& take) {
    Subscriptions& lifetime = station.LifetimeDisposables;
    // The value is ignored, so take also runs when the spot gets booked; TakeNextVisitor then
    // returns null.
    lifetime.Add(station.IsAvailable.Subscribe([take](bool) { take(); }));
    lifetime.Add(station.QueueInfo->VisitorReady.Subscribe([take](VisitorInfo*) { take(); }));
    lifetime.Add(FirstTrue(station.IsUnlocked, [&station] { station.QueueInfo->CrossQueue.Raise(&station); }));
}

VisitorInfo* TakeNextVisitor(const StationInfo& station) {
    auto& queue = station.QueueInfo->Queue;
    if (!station.IsAvailable.Get() || queue.Empty()) return nullptr;
    VisitorInfo* visitor = queue[0];
    if (!ReadyForProcess(visitor->CharacterInfo->State.Get())) return nullptr; // it will say when it is there
    queue.Remove(visitor);
    return visitor;
}

static void OnVisitorArrived(VisitorInfo& visitor, StationInfo& station) {
    visitor.CharacterInfo->State.Set(CharacterState::Idle);
    if (!visitor.WantsToBeDestroyed) {
        station.VisitorArrived.Set(true);
    } else { // the employee who was called waits here for the next one
        station.IsAvailable.Set(true);
        visitor.LeavePark(station.BuildingInfo->StationType());
    }
}

Task<> SendVisitorToStation(Tweens* tweens, VisitorInfo* visitor, StationInfo* station) {
    if (visitor->WantsToBeDestroyed) {
        visitor->LeavePark(station->BuildingInfo->StationType());
        co_return;
    }
    // Booked before the first wait, so that nobody else is taken for this spot meanwhile.
    // CurrentVisitor comes before NeedService, so whoever reacts to the call finds the visitor.
    station->IsAvailable.Set(false);
    station->CurrentVisitor = visitor;
    station->NeedService.Set(true);
    station->VisitorArrived.Set(false);
    CharacterInfo& character = *visitor->CharacterInfo;
    co_await Until{[&] { return character.State.Get() == CharacterState::Idle; }};

    WalkableInfo& walkable = *character.WalkableComponent;
    const Subscription arrival =
        walkable.OnPointReached.SubscribeOnce([visitor, station] { OnVisitorArrived(*visitor, *station); });
    // The callback holds pointers to both, so its subscription is tied to the lifetime of both.
    visitor->LifetimeDisposables.Add(arrival);
    station->LifetimeDisposables.Add(arrival);
    walkable.SetTarget.Raise(station->VisitorPoint->Position());
    // Added after SetTarget, which ends what still waited for the previous walk.
    walkable.WalkingDisposables.Add(walkable.OnCanRotate.SubscribeOnce([tweens, &walkable, station] {
        TurnTo(*tweens, walkable, ForwardOf(station->VisitorPoint->Rotation()), 0.3);
    }));
    character.State.Set(CharacterState::Walking);
}

bool SomebodyWaits(const StationInfo& station) {
    const auto& line = station.QueueInfo->Queue.Items();
    return station.BuildingInfo->UnlockedStations(*station.QueueInfo) == 1 &&
           std::any_of(line.begin(), line.end(),
                       [](const VisitorInfo* visitor) { return !visitor->WantsToBeDestroyed; });
}
