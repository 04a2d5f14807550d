#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "config/stations/StationType.h"
#include "core/pool/PooledBehaviour.h"
#include "core/systems/BaseInfo.h"
#include "engine/content/Templates.h"

class EventMoneyStationInfo;
class ParticleSystem;
class StationInfo;

// A worktop where employees make one kind of sweet.
class EventProductionStation : public BaseInfo<EventProductionStation> {
public:
    std::vector<TemplateOf<PooledBehaviour>> _carryItems; // what an employee carries from here, in turn
    Ref<ParticleSystem> _steam;                           // while a sweet is being made

    bool Busy = false; // somebody is on the way here or at work

    ::StationInfo* StationInfo = nullptr;
    EventMoneyStationInfo* MoneyStationInfo = nullptr;

    StationType Type() const;
    TemplateOf<PooledBehaviour> GetCarryItem(); // the next

    void Construct();
    static constexpr auto Inject = &EventProductionStation::Construct;

private:
    std::size_t _index = 0; // of the next item
};
BOOST_DESCRIBE_STRUCT(EventProductionStation, (), (_carryItems, _steam))
