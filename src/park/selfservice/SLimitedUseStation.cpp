/*
 * Keeps a self-service spot in step with its queue and its cleaner. A spot is available while it
 * is free and not dirty; becoming available, or a visitor getting ready in the queue, leads to
 * TryToTakeNextVisitor, which raises StartVisitorProcessing for the system that runs the visit.
 * That system counts the use and frees the spot, and the count may make it dirty, which asks for
 * an employee. Cleaning resets the count and so opens the spot again.
 */
#include "park/selfservice/SLimitedUseStation.h"

#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/selfservice/CleanParticles.h"
#include "park/service/NextVisitor.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SLimitedUseStation> sLimitedUseStationKind;

void SLimitedUseStation::OnInfoRegistered(LimitedUsesStationInfo& info) {
    StartTask("self-service", DelayedRegistration(&info));
}

Task<> SLimitedUseStation::DelayedRegistration(LimitedUsesStationInfo* info) {
    co_await Frames{1};
    StationInfo& spot = *info->StationInfo;
    Subscriptions& lifetime = info->LifetimeDisposables;
    const auto update = [info, &spot](bool) { spot.IsAvailable.Set(info->IsFree.Get() && !info->IsDirty().Get()); };
    lifetime.Add(info->IsFree.Subscribe(update));
    lifetime.Add(info->IsDirty().Subscribe(update));
    // Being dirty only raises the request; ProcessEmployee withdraws it after the cleaning.
    lifetime.Add(info->IsDirty().Subscribe([&spot](bool isDirty) {
        if (isDirty) spot.NeedService.Set(true);
    }));
    lifetime.Add(spot.ProcessEmployee.Subscribe(
        [this, info](EmployeeInfo* employee) { StartTask("clean", ProcessEmployee(info, employee)); }));
    lifetime.Add(spot.IsAvailable.Subscribe([this, info](bool isAvailable) {
        if (isAvailable) TryToTakeNextVisitor(*info);
    }));
    lifetime.Add(spot.QueueInfo->VisitorReady.Subscribe([this, info, &spot](VisitorInfo* visitor) {
        if (spot.QueueInfo->VisitorCanBeTaken(visitor)) TryToTakeNextVisitor(*info);
    }));
    lifetime.Add(FirstTrue(spot.IsUnlocked, [this, info] { StartTask("cross queue", CallCrossQueueLater(info)); }));
}

void SLimitedUseStation::TryToTakeNextVisitor(LimitedUsesStationInfo& info) const {
    StationInfo& spot = *info.StationInfo;
    // With nobody in its own queue the spot is announced through CrossQueue. If TakeNextVisitor
    // returns null, nothing happens until the next trigger.
    if (spot.QueueInfo->Queue.Empty()) {
        spot.QueueInfo->CrossQueue.Raise(&spot);
    } else if (VisitorInfo* visitor = TakeNextVisitor(spot)) {
        visitor->CharacterInfo->CurrentStation = &spot;
        info.StartVisitorProcessing.Raise(visitor);
    }
}

Task<> SLimitedUseStation::CallCrossQueueLater(LimitedUsesStationInfo* info) {
    co_await Frames{1};
    info->StationInfo->QueueInfo->CrossQueue.Raise(info->StationInfo);
}

Task<> SLimitedUseStation::ProcessEmployee(LimitedUsesStationInfo* info, EmployeeInfo* employee) {
    StationInfo& spot = *info->StationInfo;
    CharacterInfo& worker = *employee->CharacterInfo;
    worker.CurrentStation = &spot;
    worker.State.Set(CharacterState::Idle);
    // A multiplier of 1.5 turns 6 seconds into 4.
    const float duration = spot.BuildingInfo->BuildingComponent->ProcessingDuration() /
                           employee->OutfitBuffInfluenceInfo->OutfitServiceSpeedMultiplier();
    const bool isInstant = employee->OutfitBuffInfluenceInfo->DrawInstantService();
    if (!isInstant) worker.ShowProcessing.Raise(duration);
    worker.State.Set(CharacterState::Processing);
    // An instant service skips the progress display and the wait, yet the effect is still played
    // for the full duration.
    if (info->CleanEffect) info->CleanEffect->Play(duration);
    if (!isInstant) co_await Seconds{static_cast<double>(duration)};
    // The request goes first: resetting the count ends the dirty state, which can make the spot
    // available and take the next visitor.
    spot.NeedService.Set(false);
    info->UsesAmount.Set(0);
    worker.OnServingFinished.Raise(&spot);
}
