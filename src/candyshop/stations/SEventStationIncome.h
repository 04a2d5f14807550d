#pragma once
#include "candyshop/stations/EventMoneyStationInfo.h"
#include "core/systems/BaseSystem.h"

class SStationIncome;

// Turns every sweet that was brought into money.
class SEventStationIncome : public BaseSystem<EventMoneyStationInfo> {
private:
    void OnInfoRegistered(EventMoneyStationInfo& info) override;

    friend Container;
    struct Needs {
        const SStationIncome& sStationIncome;
    };
    Given<Needs> _needs;
};
