#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"

class QueueInfo;
class StationInfo;

// A seat of a ride that turns.
class CarouselStationInfo : public BaseInfo<CarouselStationInfo> {
public:
    Ref<Object> RotatingPoint; // turns round the middle
    Ref<Object> Rocket;        // goes with it: what the rider sits in
    Ref<Object> SitPoint;

    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &CarouselStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(CarouselStationInfo, (), (RotatingPoint, Rocket, SitPoint))

// A ride for several at a time: a carousel whose seats rise and fall, or a Ferris wheel. Who waits takes a seat, an
// employee starts the ride, and afterwards one after the other gets off.
class CarouselBuildingInfo : public BaseInfo<CarouselBuildingInfo> {
public:
    float EmployeeProcessTime = 2;        // seconds that it takes to start
    float MinRocketY = 0, MaxRocketY = 1; // height of the seats, from what turns them
    float SpeedY = 2;                     // how often they rise and fall in one turn
    bool IsFerrisWheel = false;
    Ref<Object> WheelCenter;

    ::StationInfo* EmployeeStation = nullptr; // of the first seat, where the employee works
    ::QueueInfo* Queue = nullptr;
    std::vector<CarouselStationInfo*> Stations; // those below, in the order in which they are boarded

    Reactive<bool> CanPickUpVisitors{true};  // not while it rides
    int VisitorsSend = 0, VisitorsReady = 0; // to their seats for the next ride, and seated

    void Construct();
    static constexpr auto Inject = &CarouselBuildingInfo::Construct;

    int OpenSeats() const;
};
BOOST_DESCRIBE_STRUCT(CarouselBuildingInfo, (),
                      (EmployeeProcessTime, MinRocketY, MaxRocketY, SpeedY, IsFerrisWheel, WheelCenter))
