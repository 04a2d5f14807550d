#include "monetisation/purchases/Purchases.h"

#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include <array>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/MAnalytics.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Canvas.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "park/levels/MGame.h"
#include "rewards/GemPromise.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "ui/base/BaseUI.h"

static const ServiceKind<Purchases> purchasesKind;

namespace PrefKeys {
static const PrefKey<std::string> OrderedGemTimes{"Purchases_GemTimes"};
}

// How often gems counted as a product was ordered. By product; once the order waits for an approval, which may take
// days, by transaction: the product can be ordered anew meanwhile.
using GemTimes = std::map<std::string, int>;

std::string PurchaseOccasion::SourceType() const {
    static constexpr std::array<std::string_view, 3> Everywhere{"shop", "upgrades", "main_screen"};
    return std::ranges::count(Everywhere, source) > 0 ? "" : source;
}

void Purchases::Construct(MGame& game, Scene& scene) {
    _lifetime.Add(game.GameLoaded.SubscribeOnce(
        [this, &scene] { scene.tasks.Start("deliver purchases", scene.life.Token(), BeginSoon()); }));
    _lifetime.Add(_needs->mIAPManager.PurchaseSucceeded.Subscribe([this](const StoreProduct& product) {
        if (_isOpen) Deliver(StoreProduct(product));
    }));
    _lifetime.Add(_needs->mIAPManager.PurchasePending.Subscribe(
        [this](const StoreProduct& product) { KeepPromise(product.transactionId, TakePromise(product)); }));
}

Task<> Purchases::BeginSoon() {
    co_await Frames{2}; // all of the park is awake, and hears of rewards
    _isOpen = true;
    DeliverAll();
}

void Purchases::DeliverAll() {
    const std::vector<StoreProduct> waiting = _needs->mIAPManager.PurchasedProducts();
    for (const StoreProduct& product : waiting) Deliver(product);
}

void Purchases::KeepPromise(const std::string& order, int gemTimes) const {
    GemTimes ordered;
    LoadRecord(_needs->prefsManager, PrefKeys::OrderedGemTimes, ordered);
    ordered[order] = gemTimes;
    SaveRecord(_needs->prefsManager, PrefKeys::OrderedGemTimes, ordered);
}

int Purchases::TakePromise(const StoreProduct& product) const {
    GemTimes ordered;
    LoadRecord(_needs->prefsManager, PrefKeys::OrderedGemTimes, ordered);
    auto promise = ordered.extract(product.transactionId);
    if (promise.empty()) promise = ordered.extract(product.id);
    if (promise.empty()) return 1;
    SaveRecord(_needs->prefsManager, PrefKeys::OrderedGemTimes, ordered);
    return promise.mapped();
}

void Purchases::Buy(const std::string& productID, PurchaseOccasion occasion) {
    KeepPromise(productID, _needs->gemPromise.Times().Get());
    _occasions[productID] = std::move(occasion);
    _needs->mIAPManager.BuyProduct(productID);
}

void Purchases::Deliver(const StoreProduct& product) {
    if (!_needs->mIAPManager.HasPurchasedProduct(product.id)) return; // a restored one, which has only its unit
    if (_needs->prefsManager.BlockWriting || _needs->mSceneLoader.IsLeaving()) return; // the next park gives it
    auto asked = _occasions.extract(product.id);
    PurchaseOccasion occasion = asked.empty() ? PurchaseOccasion() : std::move(asked.mapped());
    if (!occasion.from) occasion.from = _needs->baseUI._canvas->Owner();
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        if (!_needs->mIAPManager.TakePurchasedProduct(product)) return;
        const GemPromise::Kept kept(_needs->gemPromise, TakePromise(product));
        Give(product, occasion);
    }
    Report(product, occasion);
    Delivered.Raise(product);
}

void Purchases::Give(const StoreProduct& product, const PurchaseOccasion& occasion) const {
    if (const auto giver = _givers.find(product.id); giver != _givers.end()) return giver->second(occasion);
    for (const auto& reward : _needs->productCatalogue.RewardsOf(product.id))
        reward->Give(_needs->rewardEvents, occasion.from.Get(), {.sourceType = occasion.SourceType()});
}

void Purchases::Report(const StoreProduct& product, const PurchaseOccasion& occasion) const {
    _needs->mAnalytics.OnIAPPayment(product.type, product.id, product.transactionId,
                                    fmt::format("{}.{:02}", product.price / 100, product.price % 100), product.currency,
                                    occasion.label, occasion.source);
}
