#pragma once
#include "core/systems/BaseSystem.h"
#include "park/stations/StationInfo.h"

class Tweens;

// Serves visitors where an employee serves them: takes the next one from the queue, calls an employee, lets it work.
class SStation : public BaseSystem<StationInfo> {
private:
    void OnInfoRegistered(StationInfo& station) override;
    Task<> ProcessEmployee(EmployeeInfo* employee, StationInfo* station);

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
