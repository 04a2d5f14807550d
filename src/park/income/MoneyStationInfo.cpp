#include "park/income/MoneyStationInfo.h"

#include "economy/income/MIncome.h"
#include "park/buildings/BuildingInfo.h"
#include "park/stations/StationInfo.h"

void MoneyStationInfo::Construct(MIncome& income) {
    _mIncome = &income;
    StationInfo = Owner().Find<::StationInfo>();
}

double MoneyStationInfo::Income() const { return _mIncome->IncomeOf(*StationInfo->BuildingInfo->BuildingComponent); }
