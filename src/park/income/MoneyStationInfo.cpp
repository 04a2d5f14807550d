/*
 * Finds the station through the owner when constructed and asks MIncome for what its building
 * earns, so Income needs Construct to have run.
 */
#include "park/income/MoneyStationInfo.h"

#include "economy/income/MIncome.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/tips/TipsInfo.h"

static const ContentKind<MoneyStationInfo> moneyStationInfoKind;

void MoneyStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

double MoneyStationInfo::Income() const {
    return _needs->mIncome.IncomeOf(*StationInfo->BuildingInfo->BuildingComponent);
}
