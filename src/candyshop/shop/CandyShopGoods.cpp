/*
 * Sells boosters and boxes for gems. Each purchase first checks what could forbid it, then takes
 * the gems and hands over the goods within one batch, and reports to analytics after the batch has
 * ended. A refusal changes nothing and reports nothing.
 */
#include "candyshop/shop/CandyShopGoods.h"

#include "analytics/events/CandyShopEvents.h"
#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"
#include "engine/content/Services.h"
#include "rewards/boxes/ChestReward.h"
#include "saves/PrefsManager.h"

static const ServiceKind<CandyShopGoods> candyShopGoodsKind;

// A _maxLimitAmount of 0 means that any number can be bought.
bool CandyShopGoods::IsLimited(BoosterType type) const {
    return _needs->mBoosters.GetBooster(type).Config()._maxLimitAmount > 0;
}

bool CandyShopGoods::BuyBooster(BoosterType type) const {
    MBoosters& boosters = _needs->mBoosters;
    const int price = boosters.GetBooster(type).Config()._gemPrice;
    if (_needs->gameStats.HardBalance().Get() < price) return false;
    // Tries are counted only for limited boosters, so the others must not be refused for having
    // none.
    if (IsLimited(type) && boosters.CurrentTries(type) <= 0) return false;
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->gameStats.RegisterHardTransaction(-price);
        boosters.AddBooster(type, 1);
        if (IsLimited(type)) boosters.DecreaseTries(type);
    }
    _needs->economyEvents.OnGemsPayment(_needs->candyShopEvents.EventId(), price, "Booster", type, 1);
    return true;
}

// The price comes from the caller, unlike that of a booster, and there is no limit on the number.
bool CandyShopGoods::BuyBox(const Reward& box, int price, const Object& from) const {
    if (_needs->gameStats.HardBalance().Get() < price) return false;
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->gameStats.RegisterHardTransaction(-price);
        box.Apply(_needs->rewardEvents, from, {});
    }
    // Other kinds of reward are sold just the same, but not reported.
    if (dynamic_cast<const ChestReward*>(&box))
        _needs->economyEvents.OnGemsPayment(_needs->candyShopEvents.EventId(), price, "chest", "Event box",
                                            box.Amount());
    return true;
}
