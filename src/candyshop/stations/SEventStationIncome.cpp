/*
 * Listens to the sales of each money station that is registered and passes them on to the shared
 * station income, together with the visitor, the tips and the station type.
 */
#include "candyshop/stations/SEventStationIncome.h"

#include "engine/content/ContentKind.h"
#include "park/income/SStationIncome.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/tips/TipsInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SEventStationIncome> sEventStationIncomeKind;

void SEventStationIncome::OnInfoRegistered(EventMoneyStationInfo& info) {
    info.LifetimeDisposables.Add(info.ItemSold.Subscribe([this, &info](const SoldItem& sold) {
        sold.visitor->LastServedInstantly = sold.instantly;
        // A sale without a positive income of its own counts with the station's current one.
        _needs->sStationIncome.AddIncome(sold.income > 0 ? sold.income : info.Income(), info.TipsInfo(), *sold.visitor,
                                         *sold.visitor, info.StationInfo->BuildingInfo->StationType());
    }));
}
