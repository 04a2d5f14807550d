#include "park/income/MoneyStationInfo.h"

#include "economy/income/MIncome.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingInfo.h"
#include "park/stations/StationInfo.h"

void MoneyStationInfo::Construct(MIncome& income) {
    _mIncome = &income;
    StationInfo = Owner().Find<::StationInfo>();
}

double MoneyStationInfo::Income() const {
    const BuildingInfo& building = *StationInfo->BuildingInfo;
    return building.BuildingComponent->CurrentIncome() *
           static_cast<double>(_mIncome->GetIncomeMultiplier(building.StationType()));
}
