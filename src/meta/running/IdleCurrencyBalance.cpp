/*
 * Derives the income per second, the same for the next inner level, and the storage capacity, and
 * publishes them as reactive values. The purchase, the level and the inner level change the
 * incomes through RefreshOfflineIncomes; the card buff changes only the duration. Both ways end in
 * UpdateCapacity, so the capacity stays income times duration.
 */
#include "meta/running/IdleCurrencyBalance.h"

#include <algorithm>

#include "core/texts/DoubleConverter.h"
#include "engine/content/Services.h"
#include "meta/balance/CoreLevel.h"
#include "meta/balance/IdleRunningBalance.h"
#include "meta/cards/MetaBuffStats.h"
#include "meta/running/IdleRunningConfig.h"
#include "meta/running/IdleRunningProgress.h"
#include "monetisation/purchases/MNonConsumables.h"

static const ServiceKind<IdleCurrencyBalance> idleCurrencyBalanceKind;

// That is 36 hours.
static constexpr double AvCoreLevelPassingTime = 129600; // seconds that a park is planned to take
static constexpr double MagicCoefficient = 3;            // more than would be due for that

void IdleCurrencyBalance::Construct() {
    const MNonConsumables& purchases = _needs->mNonConsumables;
    auto& permanentIncome = purchases.GetUnit<PermanentIncomeNonConsumable>();
    _lifetime.Add(purchases.UnitsUpdated().Subscribe([this, &permanentIncome](bool areUpdated) {
        // Until the purchases are updated, the coefficient keeps its value, 1 at first.
        if (areUpdated) _iapCoefficient.Set(permanentIncome.Activated() ? 2 : 1);
    }));
    // Covers a purchase made during play, without waiting for UnitsUpdated.
    _lifetime.Add(permanentIncome.UnitActivated.Subscribe([this] { _iapCoefficient.Set(2); }));

    _lifetime.Add(_needs->metaBuffStats.OfflineMultiplier.Subscribe([this](float times) {
        // A configured 7200 seconds with a buff of 1.5 gives 10800.
        _maxDuration.Set(_needs->idleRunningConfig._maxStorageDuration * times);
        UpdateCapacity();
    }));
    const auto refresh = [this](int) { RefreshOfflineIncomes(); };
    _lifetime.Add(_needs->idleRunningProgress.CurrentLevel().SubscribeChanges(refresh));
    _lifetime.Add(_needs->idleRunningProgress.InnerLevel().SubscribeChanges(refresh));
    _lifetime.Add(_iapCoefficient.SubscribeChanges(refresh));
    RefreshOfflineIncomes();
}

std::string IdleCurrencyBalance::PerHour(double incomePerSecond) {
    // 0.5 per second becomes 1800 per hour.
    return DoubleConverter::ToPrettyString(incomePerSecond * 3600, {.showSmallWhenHundred = true}) + "/h";
}

void IdleCurrencyBalance::RefreshOfflineIncomes() {
    const int inner = _needs->idleRunningProgress.InnerLevel().Get();
    _incomePerSecond.Set(_iapCoefficient.Get() * GetOfflineIncome(inner));
    _nextIncomePerSecond.Set(_iapCoefficient.Get() * GetOfflineIncome(inner + 1));
    // Has to follow the new income, which it multiplies: 2 per second for 7200 seconds holds
    // 14400.
    UpdateCapacity();
}

void IdleCurrencyBalance::UpdateCapacity() {
    _maxStorageCapacity.Set(_incomePerSecond.Get() * static_cast<double>(_maxDuration.Get()));
}

double IdleCurrencyBalance::GetOfflineIncome(int innerLevel) const {
    // Level 0 gives 0.8 and level 9 gives 1.2. The clamp holds it there for higher levels, which
    // RefreshOfflineIncomes can reach by asking for inner + 1.
    const float grows = 0.04444445f * static_cast<float>(std::clamp(innerLevel, 0, 9)) + 0.8f; // to 1.2
    const double income =
        IdleRunningBalance::GetDashIncome(DashIncomeType::Offline, innerLevel, GetCoreLevel(_needs->prefsManager));
    // The income is spread over the planned time, weighted by inner level. An income of 129600
    // with weight 1 at level 0 gives 1 * 3 * 0.8 = 2.4 per second, before the purchase doubles it.
    return income / (IdleRunningBalance::GetInnerCoefficientWeighted(innerLevel) * AvCoreLevelPassingTime) *
           MagicCoefficient * static_cast<double>(grows);
}
