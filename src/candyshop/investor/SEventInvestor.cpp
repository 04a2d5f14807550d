/*
 * Decides which station and level the investor waits for, and what is added to his reward.
 */
#include "candyshop/investor/SEventInvestor.h"

#include "config/LevelConfig.h"
#include "config/prices/EventBalanceConfig.h"
#include "engine/content/Services.h"
#include "monetisation/ads/MoreAdsForGoogle.h"
#include "park/levels/RunningLevel.h"

static const ServiceKind<SEventInvestor, SInvestor> sEventInvestorKind;

void SEventInvestor::AwaitStation() {
    const int level = _needs->moreAdsForGoogle.Enabled() ? MoreAdsForGoogle::InvestorStationLevel : 1;
    StartOnceBuilt(_needs->levelConfig._stationSequence.front(), level);
}

double SEventInvestor::WithExtras(double reward) const {
    const EventBalanceSettings& settings = _needs->runningLevel.GetSettings();
    // The addition is multiplied too: a reward of 100 with 20 added and a multiplier of 1.5 gives
    // 180.
    return (reward + settings._investorAdd) * static_cast<double>(settings._investorMult);
}
