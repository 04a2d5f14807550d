/*
 * Sells treats for saved ice cream and keeps the stock of each in the prefs, under its index in
 * the config list. The stock is loaded when the event becomes active and erased in the other known
 * states, while Undefined leaves it alone. CanBuy gathers the conditions of a sale; Buy tests it
 * first, and Refresh uses it to tell whether anything can be bought.
 */
#include "events/icecream/HESoftShop.h"

#include <fmt/format.h>

#include <algorithm>

#include "events/icecream/HybridEventConfig.h"
#include "events/icecream/HybridEventProgress.h"
#include "monetisation/gemoffers/AllProfitMultiplierReward.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/gemoffers/ShopOfferController.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const PrefKey<std::string> StocksKey{"Ice_crem_soft_shop_saves"}; // spelt as in players' saves

HESoftShop::HESoftShop(const Needs& needs) : _needs(needs) {
    // What can be bought depends on both the amount and the level, so a change of either
    // recomputes the flag.
    _lifetime.Add(_needs.progress.SavedAmount().SubscribeChanges([this](int) { Refresh(); }));
    _lifetime.Add(_needs.progress.EventLevel().SubscribeChanges([this](int) { Refresh(); }));
}

void HESoftShop::OnStateChanged(ChallengeEventState state) {
    if (state == ChallengeEventState::Active) {
        Load();
    } else if (state != ChallengeEventState::Undefined) {
        _needs.prefs.DeleteKey(StocksKey);
        // With the entries gone, each treat counts as having none left until the next Load.
        _dataJson = {};
    }
    Refresh();
}

void HESoftShop::Load() {
    _dataJson = {};
    const int count = static_cast<int>(_needs.config._softShop.size());
    auto& stocks = _dataJson.PlacementData;
    if (!_needs.prefs.HasKey(StocksKey) || !LoadRecord(_needs.prefs, StocksKey, _dataJson)) {
        // A load that failed could have left entries behind, so the full stock is built from an
        // empty list.
        stocks.clear();
        for (int i = 0; i < count; ++i)
            stocks.push_back({_needs.config._softShop[static_cast<std::size_t>(i)].AvailableAmount, i});
    }
    // With 6 treats in the config, indices 0 to 5 stay; a 6 would be out of range for the lookups
    // by index.
    std::erase_if(stocks,
                  [count](const auto& stock) { return stock.Index < 0 || stock.Index >= count; }); // of another version
    SaveRecord(_needs.prefs, StocksKey, _dataJson);
}

std::vector<int> HESoftShop::Placements() const {
    std::vector<int> left;
    for (const PlacementLifetimeData& stock : _dataJson.PlacementData)
        if (stock.CurrentAvailableAmount > 0) left.push_back(stock.Index);
    return left;
}

int HESoftShop::AvailableAmount(int index) const {
    const auto stock = std::ranges::find(_dataJson.PlacementData, index, &PlacementLifetimeData::Index);
    // A treat without an entry counts as sold out.
    return stock == _dataJson.PlacementData.end() ? 0 : stock->CurrentAvailableAmount;
}

bool HESoftShop::IsOpen(int index) const {
    return _needs.progress.EventLevel().Get() >= _needs.config.RequiredLevel(index);
}

const ShopGemOffer* HESoftShop::Offer(int index) const {
    const Reward* reward = _needs.config._softShop.at(static_cast<std::size_t>(index)).Reward.get();
    const auto* profit = dynamic_cast<const AllProfitMultiplierReward*>(reward);
    // Null for a reward of another kind, which IsRunning then takes as not running.
    return profit ? _needs.gemOffers.Find(profit->_shopGemOffer) : nullptr;
}

bool HESoftShop::IsRunning(int index) const {
    const ShopGemOffer* offer = Offer(index);
    return offer && _needs.offers.HaveOffer(*offer);
}

bool HESoftShop::CanBuy(int index) const {
    // The stock is tested before the config is read: an index without an entry stops there and
    // never reaches the at() calls.
    return _needs.progress.IsActive().Get() && AvailableAmount(index) > 0 && IsOpen(index) && !IsRunning(index) &&
           _needs.progress.SavedAmount().Get() >= _needs.config._softShop.at(static_cast<std::size_t>(index)).Price;
}

void HESoftShop::Refresh() {
    _haveAvailablePlacements.Set(std::ranges::any_of(Placements(), [this](int index) { return CanBuy(index); }));
}

bool HESoftShop::Buy(int index, const Object* from) {
    if (!CanBuy(index)) return false;
    const HESoftShopPlacementConfig& placement = _needs.config._softShop[static_cast<std::size_t>(index)];
    {
        const PrefsManager::Batch together(_needs.prefs);
        // Paying changes SavedAmount, so Refresh may already run here with the old stock; the call
        // after the batch settles the flag.
        _needs.progress.IncreaseSavedAmount(-placement.Price);
        // CanBuy has found stock above 0, so the entry exists. Treats without a limit keep their
        // amount.
        if (placement.LimitedAmount)
            --std::ranges::find(_dataJson.PlacementData, index, &PlacementLifetimeData::Index)->CurrentAvailableAmount;
        SaveRecord(_needs.prefs, StocksKey, _dataJson);
        // Numbers start at 1 and stop at the highest level: if that were 10, index 3 would give 4
        // and index 12 would give 10.
        const int number = std::min(index + 1, _needs.config.MaxEventLevel());
        placement.Reward->Give(_needs.rewardEvents, from, {.sourceType = fmt::format("ice_cream_shop_{}", number)});
    }
    Refresh();
    // Raised last, when the stock is saved and the flag is up to date.
    Bought.Raise(index);
    return true;
}
