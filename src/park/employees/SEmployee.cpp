#include "park/employees/SEmployee.h"

#include <algorithm>

#include "config/remote/MRemoteConfig.h"
#include "core/script/Answers.h"
#include "core/stats/LevelStats.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/stations/BuildingInfo.h"

namespace RemoteKeys {
static const RemoteKey<double> EmployeeSpeed{"empl\u043eyee_speed"}; // with a Cyrillic letter, as in the hosted table
} // namespace RemoteKeys

static const ContentKind<SEmployee> sEmployeeKind;
static const AnswerOf<MGame> employeesAnswer("employees", [](const MGame& game) {
    return game.In().container.Get<Infos>().OfType<EmployeeInfo>().Count();
});

Task<> SEmployee::OnSystemEnable() { co_await Frames{1}; } // the spots are there before anybody looks for one

void SEmployee::OnInfoRegistered(EmployeeInfo& employee) {
    FollowSpeeds(employee, _needs->mRemoteConfig, _needs->levelStats, _needs->mSpeed);
    Subscriptions& lifetime = employee.LifetimeDisposables;
    lifetime.Add(employee.CharacterInfo->OnServingFinished.Subscribe(
        [this, &employee](StationInfo* station) { OnServiceFinished(employee, *station); }));
    const auto& unpacking = employee.UnpackingInfo->UnpackingParams;
    lifetime.Add(First(
        unpacking, [](const UnpackingParams& now) { return now == UnpackingInfo::InitialUnpackingParams; },
        [this, &employee](const UnpackingParams&) { SelectNewStation(employee); }));
    lifetime.Add(unpacking.Subscribe([this, &employee](const UnpackingParams& now) {
        if (now == UnpackingInfo::UnpackedUnpackingParams) StartTask("unpacked", OnUnpacked(&employee));
    }));
}

void SEmployee::SetBaseSpeed(WalkableInfo& walkable, const MRemoteConfig& remotes) {
    // the key's fifth letter is a Cyrillic one, and stands so in the hosted table
    walkable.BaseSpeed.Set(static_cast<float>(remotes.GetDoubleValue(RemoteKeys::EmployeeSpeed)));
}

void SEmployee::FollowSpeeds(EmployeeInfo& employee, const MRemoteConfig& remotes, const LevelStats& levelStats,
                             const MSpeed& mSpeed) {
    WalkableInfo& walkable = *employee.CharacterInfo->WalkableComponent;
    SetBaseSpeed(walkable, remotes);
    const Reactive<float>& outfit = employee.OutfitBuffInfluenceInfo->OutfitMotionSpeedMultiplier();
    const auto accelerate = [&walkable, &outfit, &levelStats, &mSpeed](float) {
        walkable.SpeedMultiplier.Set((levelStats.EmployeeSpeedMultiplier.Get() + outfit.Get() - 1) *
                                     mSpeed.SpeedMultiplier().Get());
    };
    employee.LifetimeDisposables.Add(outfit.Subscribe(accelerate));
    employee.LifetimeDisposables.Add(levelStats.EmployeeSpeedMultiplier.SubscribeChanges(accelerate));
    employee.LifetimeDisposables.Add(mSpeed.SpeedMultiplier().SubscribeChanges(accelerate));
}

Task<> SEmployee::ShowJoy(EmployeeInfo* employee) {
    co_await Seconds{0.85};
    employee->EmojiOwnerInfo->ShowDefaultEmoji.Raise();
    co_await Seconds{1.1};
}

Task<> SEmployee::OnUnpacked(EmployeeInfo* employee) {
    co_await ShowJoy(employee);
    if (!employee->Busy && !employee->EmployeeLeaving.Get()) SelectNewStation(*employee);
}

void SEmployee::OnInfoRegistered(StationInfo& station) {
    station.LifetimeDisposables.Add(station.NeedService.Subscribe([this, &station](bool isNeeded) {
        if (isNeeded) OnStationWaits(station);
    }));
}

void SEmployee::OnStationWaits(StationInfo& station) {
    _stationsQueue.push_back(&station);
    station.CalledEmployee = nullptr;
    EmployeeInfo* best = FindFree(All<EmployeeInfo>(), station.EmployeePoint->Position());
    if (best) StartTask("to work", GoToStation(best, &station));
}

EmployeeInfo* SEmployee::FindFree(const InfoList<EmployeeInfo>& all, Vec3 place) {
    EmployeeInfo* best = nullptr;
    float bestDistance = 0;
    for (EmployeeInfo* employee : all) {
        if (employee->Busy || employee->EmployeeLeaving.Get()) continue;
        const CharacterState state = employee->CharacterInfo->State.Get();
        if (state != CharacterState::Sleeping && state != CharacterState::SleepWalking) continue;
        const float distance = glm::distance(employee->Owner().Position(), place);
        if (best && (employee->IsAssistant != best->IsAssistant ? best->IsAssistant : distance >= bestDistance))
            continue;
        best = employee;
        bestDistance = distance;
    }
    return best;
}

Task<> SEmployee::GoToStation(EmployeeInfo* employee, StationInfo* station) {
    employee->Busy = true;
    station->CalledEmployee = employee;
    if (const auto waits = std::find(_stationsQueue.begin(), _stationsQueue.end(), station);
        waits != _stationsQueue.end())
        _stationsQueue.erase(waits);
    CharacterInfo& character = *employee->CharacterInfo;
    if (character.State.Get() == CharacterState::Idle || character.State.Get() == CharacterState::Sleeping) {
        character.State.Set(CharacterState::Idle);
        co_await Seconds{EmployeeInfo::WaitingDelay};
    }
    character.State.Set(CharacterState::Walking);
    WalkableInfo& walkable = *character.WalkableComponent;
    walkable.SetTarget.Raise(station->EmployeePoint->Position());
    employee->LifetimeDisposables.Add(
        walkable.OnPointReached.SubscribeOnce([employee, station] { station->ProcessEmployee.Raise(employee); }));
    walkable.WalkingDisposables.Add(walkable.OnCanRotate.SubscribeOnce([this, &walkable, station] {
        TurnTo(_needs->tweens, walkable, station->LookPoint - station->EmployeePoint->Position(), 0.3);
    }));
    character.MoveToNextStation.Raise(station->BuildingInfo->StationType());
}

void SEmployee::OnServiceFinished(EmployeeInfo& employee, StationInfo& station) {
    // An employee who leaves before the visitor may find that somebody else was called for the next one.
    const bool goesOnHere =
        station.BuildingInfo->Repeatable && station.NeedService.Get() && station.CalledEmployee == &employee;
    if (employee.EmployeeLeaving.Get()) {
        employee.CharacterInfo->State.Set(CharacterState::Sleeping);
        if (goesOnHere) station.RenewNeedService();
    } else if (!goesOnHere) {
        SelectNewStation(employee);
    } else if (!HandOverToAssistant(employee, station)) {
        station.ProcessEmployee.Raise(&employee);
    }
}

bool SEmployee::HandOverToAssistant(EmployeeInfo& employee, StationInfo& station) {
    if (All<AssistantInfo>().Count() == 0) return false;
    const EmployeeInfo& assistant = *(*All<AssistantInfo>().begin())->EmployeeInfo;
    if (assistant.UnpackingInfo->UnpackingParams.Get() != UnpackingInfo::UnpackedUnpackingParams || assistant.Busy ||
        assistant.EmployeeLeaving.Get() || assistant.CharacterInfo->State.Get() != CharacterState::Sleeping)
        return false;
    employee.Busy = false;
    employee.CharacterInfo->State.Set(CharacterState::Sleeping);
    station.RenewNeedService();
    StartRoutine("step back", StepBack(&employee));
    return true;
}

Task<> SEmployee::StepBack(EmployeeInfo* employee) {
    co_await Seconds{0.25};
    if (employee->CharacterInfo->State.Get() != CharacterState::Sleeping || employee->Busy) co_return;
    StopTurning(*employee->CharacterInfo->WalkableComponent); // it steps back from where it looks by now
    const Object& body = employee->Owner();
    employee->CharacterInfo->WalkableComponent->SetTarget.Raise(body.Position() - 2.f * ForwardOf(body.Rotation()));
}

void SEmployee::SelectNewStation(EmployeeInfo& employee) {
    if (!_stationsQueue.empty()) {
        StartTask("to work", GoToStation(&employee, _stationsQueue.front()));
        return;
    }
    employee.Busy = false;
    if (_queues.empty()) {
        employee.CharacterInfo->State.Set(CharacterState::Sleeping);
    } else {
        StandBy(employee);
        employee.CharacterInfo->Sent.Raise();
    }
}

void SEmployee::OnInfoRegistered(QueueInfo& queue) {
    queue.LifetimeDisposables.Add(queue.CanWaitQueue.Subscribe([this, &queue] { OnQueueWaits(queue); }));
    queue.LifetimeDisposables.Add(queue.CanRemoveWaitQueue.Subscribe([this, &queue] { std::erase(_queues, &queue); }));
}

void SEmployee::OnQueueWaits(QueueInfo& queue) {
    if (std::find(_queues.begin(), _queues.end(), &queue) != _queues.end()) return;
    _queues.push_back(&queue);
    for (EmployeeInfo* employee : All<EmployeeInfo>()) {
        if (employee->CharacterInfo->State.Get() != CharacterState::Sleeping || employee->EmployeeLeaving.Get())
            continue;
        StandBy(*employee);
        return;
    }
}

// At the busiest of the queues that want somebody.
void SEmployee::StandBy(EmployeeInfo& employee) {
    const auto busiest = std::max_element(_queues.begin(), _queues.end(), [](const QueueInfo* a, const QueueInfo* b) {
        return a->Queue.Count() < b->Queue.Count();
    });
    QueueInfo& queue = **busiest;
    _queues.erase(busiest);
    CharacterInfo& character = *employee.CharacterInfo;
    WalkableInfo& walkable = *character.WalkableComponent;
    walkable.SetTarget.Raise(queue.PreWaitPoint->Position());
    character.State.Set(CharacterState::SleepWalking);
    const Subscription arrival =
        walkable.OnPointReached.SubscribeOnce([&character] { character.State.Set(CharacterState::Sleeping); });
    queue.LifetimeDisposables.Add(arrival);
    employee.LifetimeDisposables.Add(arrival);
    walkable.WalkingDisposables.Add(arrival);
}

EmployeeInfo* SEmployee::FindTargetEmployee(const InfoList<EmployeeInfo>& all) {
    const auto walks = [](const EmployeeInfo* employee) {
        const CharacterState state = employee->CharacterInfo->State.Get();
        return state == CharacterState::Walking || state == CharacterState::SleepWalking;
    };
    if (all.begin() == all.end()) return nullptr;
    const auto walking = std::ranges::find_if(all, walks);
    return walking == all.end() ? *all.begin() : *walking;
}
