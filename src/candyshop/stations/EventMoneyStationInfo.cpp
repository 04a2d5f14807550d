/*
 * Lets a worktop earn what MIncome gives for its whole building, which Income reaches through the
 * StationInfo that Construct finds on the same owner.
 */
#include "candyshop/stations/EventMoneyStationInfo.h"

#include "economy/income/MIncome.h"
#include "engine/content/ContentKind.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/tips/TipsInfo.h"

static const ContentKind<EventMoneyStationInfo> eventMoneyStationInfoKind;

void EventMoneyStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

double EventMoneyStationInfo::Income() const {
    return _needs->mIncome.IncomeOf(*StationInfo->BuildingInfo->BuildingComponent);
}
