/*
 * Serves a visitor and occupies an employee in two tasks that run side by side. A free spot takes
 * the head of its queue and calls an employee, who comes in through ProcessEmployee and waits
 * there for VisitorArrived. From then on EmployeeProcessingPart runs by itself, while
 * ProcessEmployee waits for VisitorProcessingPart and then frees the spot. Deriving systems supply
 * the walk in and the animation, and may replace the walk out and Attend.
 */
#pragma once
#include <cmath>

#include "core/systems/BaseSystem.h"
#include "engine/motion/Tweens.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterAnimator.h"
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
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

// An employee attends while a visitor does something by itself. Each takes its own time: an employee who is quicker
// than the visitor leaves before the end. What the visitor does is for each kind to say.
template <class Info>
class SAttendedStation : public BaseSystem<Info> {
protected:
    virtual Task<> VisitorWalkIn(VisitorInfo* visitor, Info* info) = 0;
    virtual Task<> DoVisitorAnimation(VisitorInfo* visitor, Info* info, float duration) = 0;
    virtual Task<> VisitorWalkOut(VisitorInfo* visitor, Info* info) {
        WalkOffTheGround(*visitor, info->StationInfo->VisitorPoint->Position());
        // As long as the move of WalkOffTheGround takes, so the Agent is enabled only when the
        // visitor is back at VisitorPoint.
        co_await Seconds{1};
        visitor->CharacterInfo->WalkableComponent->Agent->SetEnabled(true);
    }
    virtual Task<> Attend(EmployeeInfo*, Info*, float duration) { co_await Seconds{static_cast<double>(duration)}; }

    // In a second, straight to where nobody finds a way.
    void WalkOffTheGround(const VisitorInfo& visitor, Vec3 place) {
        visitor.CharacterInfo->Animator->SetWalk();
        _needs->tweens.MoveInWorld(visitor.Owner(), place, 1).With(Ease::InOutSine).ForShow();
    }

    friend Container;
    struct Needs {
        Tweens& tweens;
        const Clock& clock;
    };
    Given<Needs> _needs;

private:
    void OnInfoRegistered(Info& info) final {
        StationInfo& station = *info.StationInfo;
        station.LifetimeDisposables.Add(station.ProcessEmployee.Subscribe(
            [this, &info](EmployeeInfo* employee) { this->StartTask("serve", ProcessEmployee(employee, &info)); }));
        WhenItMayBeTaken(station, [this, &station] {
            if (VisitorInfo* visitor = TakeNextVisitor(station))
                this->StartTask("to the spot", SendVisitorToStation(&_needs->tweens, visitor, &station));
        });
    }

    Task<> ProcessEmployee(EmployeeInfo* employee, Info* info) {
        StationInfo& station = *info->StationInfo;
        const StationType type = station.BuildingInfo->StationType();
        CharacterInfo& worker = *employee->CharacterInfo;
        worker.State.Set(CharacterState::Idle);
        TurnTo(_needs->tweens, *worker.WalkableComponent, ForwardOf(station.EmployeePoint->Rotation()), 0.3);

        co_await Until{[&] { return station.VisitorArrived.Get(); }};
        station.VisitorArrived.Set(false); // whoever is called from now on comes for the next one
        // Kept in a local, because the station's field may name the next visitor by the time this
        // one is finished.
        VisitorInfo* visitor = station.CurrentVisitor;
        CharacterInfo& guest = *visitor->CharacterInfo;
        visitor->SpeechBubble->Hide();

        const float duration = station.BuildingInfo->BuildingComponent->ProcessingDuration();
        // With a duration of 10 and a multiplier of 1.25 the work takes 8 seconds. The difference
        // of 2 is above 0.01, so the employee doesn't stay to the end and NeedService is cleared
        // now. With a multiplier of 1 both take 10 and the call stands until EndWork.
        const float work = duration / employee->OutfitBuffInfluenceInfo->OutfitServiceSpeedMultiplier();
        const bool staysToTheEnd = std::abs(duration - work) < 0.01f;
        if (!staysToTheEnd) station.NeedService.Set(false);

        if (visitor->WantsToBeDestroyed) {
            CancelService(*visitor, *employee, station);
            co_return;
        }

        BeginService(*visitor, *employee, station);
        // Not awaited, so that both parts run at the same time. It gets the shortened time, the
        // visitor's part the full one.
        this->StartTask("attend", EmployeeProcessingPart(employee, info, work, !staysToTheEnd));
        co_await VisitorProcessingPart(visitor, info, duration);

        // The spot is cleared before it is made available, since setting IsAvailable may bring in
        // the next visitor at once. The lines after it therefore use guest and visitor and no
        // longer read CurrentVisitor.
        station.CurrentVisitor = nullptr;
        station.IsAvailable.Set(true);
        guest.OnServingFinished.Raise(&station);
        guest.MoveToNextStation.Raise(type);
        station.VisitorServed.Raise(visitor);
        // Otherwise somebody else may have been called since the employee left.
        if (staysToTheEnd) co_await EndWork(employee, &station);
    }

    Task<> EmployeeProcessingPart(EmployeeInfo* employee, Info* info, float duration, bool triggerEnding) {
        static constexpr double Before = 1, After = 1; // seconds, while the visitor walks in and out
        CharacterInfo& worker = *employee->CharacterInfo;
        // An instant service spares the employee its waits. The visitor's part still runs for its
        // full duration.
        if (employee->OutfitBuffInfluenceInfo->DrawInstantService()) {
            info->StationInfo->CurrentVisitor->LastServedInstantly = true;
        } else {
            co_await Seconds{Before};
            worker.ShowProcessing.Raise(duration);
            co_await Attend(employee, info, duration);
            co_await Seconds{After};
        }
        // When the employee stays to the end, EndWork raises this instead, so it comes once for
        // each service.
        if (triggerEnding) worker.OnServingFinished.Raise(info->StationInfo);
    }

    Task<> VisitorProcessingPart(VisitorInfo* visitor, Info* info, float duration) {
        co_await VisitorWalkIn(visitor, info);
        // Started without waiting for it: the line below sets how long the visitor stays, whatever
        // the animation itself takes.
        this->StartTask("ride", DoVisitorAnimation(visitor, info, duration));
        co_await Seconds{static_cast<double>(duration)};
        co_await VisitorWalkOut(visitor, info);
    }
};
