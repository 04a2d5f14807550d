/*
 * Links a worktop to the station and money components on its owner and deals out its carry items
 * in rotation.
 */
#include "candyshop/stations/EventProductionStation.h"

#include "candyshop/stations/EventMoneyStationInfo.h"
#include "engine/content/ContentKind.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<EventProductionStation> eventProductionStationKind;

void EventProductionStation::Construct() {
    StationInfo = Owner().Find<::StationInfo>();
    MoneyStationInfo = Owner().Find<EventMoneyStationInfo>();
}

StationType EventProductionStation::Type() const { return StationInfo->BuildingInfo->StationType(); }

// With three items the indexes run 0, 1, 2, 0. The list must not be empty, or at throws.
TemplateOf<PooledBehaviour> EventProductionStation::GetCarryItem() {
    const TemplateOf<PooledBehaviour>& item = _carryItems.at(_index);
    _index = (_index + 1) % _carryItems.size();
    return item;
}
