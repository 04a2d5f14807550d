/*
 * Works out the investor's money as income per second times a remote number of seconds, doubled on
 * a special visit, and keeps the count of ads that decides which visit is special. Since
 * RegisterView changes that count, an amount asked for afterwards belongs to the next visit.
 */
#include "monetisation/investor/InvestorRewardCalculator.h"

#include <algorithm>

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/Services.h"
#include "monetisation/investor/InvestorOffer.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> InvestorViewedCount{"investor_viewed_count"};
}

static const ServiceKind<InvestorRewardCalculator> investorRewardCalculatorKind;

int InvestorRewardCalculator::ViewedCount() const {
    return std::clamp(_needs->prefsManager.GetInt(PrefKeys::InvestorViewedCount), 0, InvestorOffer::ViewsToSpecial);
}

int InvestorRewardCalculator::RegisterView() {
    // Goes 0, 1, 2, 3, 4 and back to 0, so one visit in five finds the count at 4.
    const int viewed = (ViewedCount() + 1) % (InvestorOffer::ViewsToSpecial + 1);
    _needs->prefsManager.SetInt(PrefKeys::InvestorViewedCount, viewed);
    return viewed;
}

double InvestorRewardCalculator::Income() const {
    const bool isSpecial = ViewedCount() == InvestorOffer::ViewsToSpecial;
    return _needs->mIncome.GetIncomePerSecond() *
           _needs->mRemoteConfig.GetDoubleValue(RemoteKeys::InvestorRewardSecondsAmount) * (isSpecial ? 2 : 1);
}

bool InvestorRewardCalculator::CountsAdBoostOnce() const {
    // If true, AdBoost is 1, and the boost counts just as part of the income.
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::FixedInvestorBug) ||
           _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>().Activated();
}

double InvestorRewardCalculator::AdBoost() const {
    return CountsAdBoostOnce() ? 1 : static_cast<double>(_needs->incomeBoosts.AdBoost.Get());
}

double InvestorRewardCalculator::CalculateInvestorReward() const { return Income() * AdBoost(); }

double InvestorRewardCalculator::Speed() const { return static_cast<double>(_needs->mSpeed.SpeedMultiplier().Get()); }
// Without the speed of this moment: 600 at speed 2 gives 300, which GetInvestorMultiplier makes
// 600 again at speed 2, or leaves at 300 at speed 1.
double InvestorRewardCalculator::GetRawInvestorReward() const { return Income() / Speed(); }
double InvestorRewardCalculator::GetInvestorMultiplier() const { return Speed() * AdBoost(); }
