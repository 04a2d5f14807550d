#include "monetisation/shop/cards/MoneyForGems.h"

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "economy/income/MIncome.h"
#include "engine/content/Services.h"
#include "rewards/Reward.h"
#include "saves/PrefsManager.h"

static const ServiceKind<MoneyForGems> moneyForGemsKind;

double MoneyForGems::Amount() const {
    static constexpr double Seconds = 180;
    return _needs->mIncome.GetIncomePerSecond() * Seconds;
}

void MoneyForGems::BuySoft(int price, double amount, const Object& from) const {
    if (_needs->gameStats.HardBalance().Get() < price) return;
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->gameStats.RegisterHardTransaction(-price);
        MoneyReward(amount).Apply(_needs->rewardEvents, from, {});
    }
    _needs->economyEvents.OnGemsPayment("shop", price, "cash", "cash", amount);
}
