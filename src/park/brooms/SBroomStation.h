/*
 * Declares a system whose short steps are plain methods taking references, while those that last
 * are coroutines taking pointers.
 */
#pragma once
#include "core/systems/BaseSystem.h"
#include "park/brooms/BroomStationInfo.h"

class Clock;
class EmployeeInfo;
class Tweens;
class VisitorInfo;

class SBroomStation : public BaseSystem<BroomStationInfo> {
private:
    void OnInfoRegistered(BroomStationInfo& info) override;
    void TryToTakeNextVisitor(BroomStationInfo& info);
    /* The coroutine's frame keeps only copies of these two pointers, so the visitor and the
       station must outlive it. */
    Task<> SendVisitorToStation(VisitorInfo* visitor, BroomStationInfo* info);
    void OnVisitorArrived(VisitorInfo& visitor, BroomStationInfo& info);
    Task<> ProcessVisitor(VisitorInfo* visitor, BroomStationInfo* info);
    Task<> Fly(Object* rider, BroomStationInfo* info);
    void ProcessEmployee(EmployeeInfo& employee, BroomStationInfo& info);
    Task<> StepAside(EmployeeInfo* employee);

    friend Container;
    struct Needs {
        Tweens& tweens;
        const Clock& clock;
    };
    Given<Needs> _needs;
};
