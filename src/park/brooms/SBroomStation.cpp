#include "park/brooms/SBroomStation.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/BezierPath.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/service/NextVisitor.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SBroomStation> sBroomStationKind;

void SBroomStation::OnInfoRegistered(BroomStationInfo& info) {
    StationInfo& station = *info.StationInfo;
    station.LifetimeDisposables.Add(
        station.ProcessEmployee.Subscribe([this, &info](EmployeeInfo* employee) { ProcessEmployee(*employee, info); }));
    WhenItMayBeTaken(station, [this, &info] { TryToTakeNextVisitor(info); });
}

void SBroomStation::TryToTakeNextVisitor(BroomStationInfo& info) {
    VisitorInfo* visitor = TakeNextVisitor(*info.StationInfo);
    if (!visitor) return;
    if (visitor->WantsToBeDestroyed)
        visitor->LeavePark(info.StationInfo->BuildingInfo->StationType());
    else
        StartTask("to the broom", SendVisitorToStation(visitor, &info));
}

// Calls no employee: nobody is needed for the flight.
Task<> SBroomStation::SendVisitorToStation(VisitorInfo* visitor, BroomStationInfo* info) {
    StationInfo& station = *info->StationInfo;
    station.IsAvailable.Set(false);
    station.CurrentVisitor = visitor;
    station.VisitorArrived.Set(false);
    CharacterInfo& character = *visitor->CharacterInfo;
    co_await Until{[&] { return character.State.Get() == CharacterState::Idle; }};

    WalkableInfo& walkable = *character.WalkableComponent;
    visitor->LifetimeDisposables.Add(
        walkable.OnPointReached.SubscribeOnce([this, visitor, info] { OnVisitorArrived(*visitor, *info); }));
    walkable.SetTarget.Raise(station.VisitorPoint->Position());
    walkable.WalkingDisposables.Add(walkable.OnCanRotate.SubscribeOnce([this, &walkable, &station] {
        TurnTo(_needs->tweens, walkable, ForwardOf(station.VisitorPoint->Rotation()), 0.3);
    }));
    character.State.Set(CharacterState::Walking);
}

void SBroomStation::OnVisitorArrived(VisitorInfo& visitor, BroomStationInfo& info) {
    StationInfo& station = *info.StationInfo;
    visitor.CharacterInfo->State.Set(CharacterState::Idle);
    if (visitor.WantsToBeDestroyed) {
        station.CurrentVisitor = nullptr;
        station.IsAvailable.Set(true);
        visitor.LeavePark(station.BuildingInfo->StationType());
        return;
    }
    station.VisitorArrived.Set(true);
    StartTask("fly", ProcessVisitor(&visitor, &info));
}

Task<> SBroomStation::ProcessVisitor(VisitorInfo* visitor, BroomStationInfo* info) {
    StationInfo& station = *info->StationInfo;
    CharacterInfo& character = *visitor->CharacterInfo;
    WalkableInfo& walkable = *character.WalkableComponent;
    character.OnServingStarted.Raise(&station);
    visitor->SpeechBubble->Hide();
    station.VisitorServingStarted.Raise(visitor);

    StopTurning(walkable);
    walkable.Agent->SetEnabled(false);
    info->AttachBroom(character.Animator->GetHardpoint(AnimationHardpointType::Broom));
    character.Animator->SetBroomstick();
    if (info->Trail) info->Trail->Play();
    co_await Fly(&visitor->Owner(), info);
    if (info->Trail) info->Trail->Stop();
    info->AttachBroom(character.Animator->GetHardpoint(AnimationHardpointType::BroomCarrying));
    walkable.Agent->SetEnabled(true);

    const Subscription arrival = walkable.OnPointReached.SubscribeOnce([visitor, info, &station] {
        info->AttachBroom(*info->BroomLeftSpot);
        station.CurrentVisitor = nullptr;
        station.VisitorServed.Raise(visitor);
        visitor->CharacterInfo->OnServingFinished.Raise(&station);
        station.NeedService.Set(true);
        visitor->CharacterInfo->MoveToNextStation.Raise(station.BuildingInfo->StationType());
    });
    visitor->LifetimeDisposables.Add(arrival);
    info->LifetimeDisposables.Add(arrival);
    walkable.SetTarget.Raise(station.EmployeePoint->Position());
    character.State.Set(CharacterState::Walking);
    character.Animator->SetWalk();
}

// Riders lean into each bend.
static Quat LeaningInto(const BezierPath& path, float distance) {
    static constexpr float Ahead = 1.5f, Most = 0.27f; // units; of upright, which is 15 degrees
    const Vec3 way = path.AtDistance(distance).direction;
    const Vec3 lean = GetX0Z(path.AtDistance(std::min(distance + Ahead, path.Length())).direction - way);
    return LookingAlong(way, Vec3(0, 1, 0) + lean * std::min(1.f, Most / std::max(glm::length(lean), 0.01f)));
}

Task<> SBroomStation::Fly(Object* rider, BroomStationInfo* info) {
    static constexpr float Following = 0.3f; // of the way that is left, each frame
    const BezierPath& path = *info->FlyPath;
    const float length = path.Length();
    const float speed = length / info->StationInfo->BuildingInfo->BuildingComponent->ProcessingDuration();
    for (float distance = 0; distance < length;) {
        co_await Frames{1};
        distance += _needs->clock.DeltaTime() * speed;
        const PathPose pose = path.AtDistance(distance);
        rider->SetPosition(glm::mix(rider->Position(), pose.point, Following));
        rider->SetRotation(glm::slerp(rider->Rotation(), LeaningInto(path, distance), Following));
    }
}

// The next rider needs the place.
Task<> SBroomStation::StepAside(EmployeeInfo* employee) {
    static constexpr float Step = 1.3f; // units
    co_await Seconds{0.25};
    CharacterInfo& worker = *employee->CharacterInfo;
    if (worker.State.Get() != CharacterState::Sleeping || employee->Busy) co_return;
    StopTurning(*worker.WalkableComponent); // it steps to where it looks by now
    const Object& body = employee->Owner();
    worker.State.Set(CharacterState::SleepWalking);
    worker.WalkableComponent->SetTarget.Raise(body.Position() + Step * ForwardOf(body.Rotation()));
    const Subscription arrival = worker.WalkableComponent->OnPointReached.SubscribeOnce(
        [&worker] { worker.State.Set(CharacterState::Sleeping); });
    employee->LifetimeDisposables.Add(arrival);
    worker.WalkableComponent->WalkingDisposables.Add(arrival);
}

// Carries the broom back to where it starts.
void SBroomStation::ProcessEmployee(EmployeeInfo& employee, BroomStationInfo& info) {
    StationInfo& station = *info.StationInfo;
    CharacterInfo& worker = *employee.CharacterInfo;
    WalkableInfo& walkable = *worker.WalkableComponent;
    worker.CurrentStation = &station;
    station.NeedService.Set(false);
    info.AttachBroom(worker.Animator->GetHardpoint(AnimationHardpointType::BroomCarrying));
    const Subscription arrival = walkable.OnPointReached.SubscribeOnce([this, &employee, &info, &station] {
        info.AttachBroom(*info.BroomDefaultSpot);
        employee.CharacterInfo->OnServingFinished.Raise(&station);
        StartTask("step aside", StepAside(&employee));
        station.IsAvailable.Set(true);
    });
    walkable.LifetimeDisposables.Add(arrival);
    info.LifetimeDisposables.Add(arrival);
    walkable.SetTarget.Raise(station.VisitorPoint->Position());
    worker.State.Set(CharacterState::Walking);
}
