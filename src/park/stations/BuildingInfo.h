#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "config/stations/StationType.h"
#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"

class BuildingComponent;
class QueueInfo;
class StationInfo;

// A building (attraction, ride, shop) of the park with its spots, which open one after the other.
class BuildingInfo : public BaseInfo<BuildingInfo> {
public:
    ::StationType _stationType = ::StationType::Default;
    bool DefaultEmployeeLogic = true; // an employee serves each visitor; false: the kind of station has its own way
    bool Repeatable = false;          // who has served here goes on here while somebody waits

    std::vector<StationInfo*> Stations; // in the order in which they open; those below, in order
    ::BuildingComponent* BuildingComponent = nullptr;

    Reactive<bool> BigUnlocked{true}; // its zone is open
    Reactive<bool> IsActive;          // a spot is open
    Signal<> NewStationAchieved;      // one more is about to open

    ::StationType StationType() const { return _stationType; }
    int UnlockedStations() const;
    int UnlockedStations(const QueueInfo& fedBy) const;

    void Construct();
    static constexpr auto Inject = &BuildingInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(BuildingInfo, (), (_stationType, DefaultEmployeeLogic, Repeatable))
