#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"

class BuildingInfo;
class EmployeeInfo;
class ObjectAnimator;
class QueueInfo;
class VisitorInfo;

// A spot of a building where one visitor at a time is served.
class StationInfo : public BaseInfo<StationInfo> {
public:
    Ref<Object> VisitorPoint, EmployeePoint; // where they stand
    Ref<::QueueInfo> QueueInfo;              // feeds this spot; the building's first one when left out
    Ref<Object> DisableOnUnlockObject;       // stands here until the spot opens
    std::vector<Ref<Object>> DisableOnUnlockObjectsAdditional;
    Ref<Object> EnableOnUnlock;
    Ref<ObjectAnimator> UnlockAnimator; // how it appears when it opens; at once when left out

    ::BuildingInfo* BuildingInfo = nullptr; // the one it is part of

    Reactive<bool> IsAvailable{true}; // can take a visitor now
    Reactive<bool> IsUnlocked;
    Reactive<bool> NeedService; // an employee is wanted, to serve, clean or restock: SEmployee sends one
    Reactive<bool> VisitorArrived;
    Signal<VisitorInfo*> VisitorServingStarted, VisitorServed;
    Signal<EmployeeInfo*> ProcessEmployee; // has come to work here: the rule of this spot, such as SStation, goes on

    float GuestStay = 0;                          // seconds of a visit without an employee; 0 where one serves
    VisitorInfo* CurrentVisitor = nullptr;        // who holds the spot
    const EmployeeInfo* CalledEmployee = nullptr; // who answered the last call; none until somebody does
    Vec3 LookPoint{0};                            // what the employee at work faces

    void RenewNeedService(); // calls somebody else

    void Construct();
    static constexpr auto Inject = &StationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(StationInfo, (),
                      (VisitorPoint, EmployeePoint, QueueInfo, DisableOnUnlockObject, DisableOnUnlockObjectsAdditional,
                       EnableOnUnlock, UnlockAnimator))
