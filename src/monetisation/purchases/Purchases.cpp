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
static const PrefKey<std::string> Ordered{"Purchases_Ordered"};
static const PrefKey<std::string> OrderedGemTimes{"Purchases_GemTimes"}; // all that older games kept of an order
} // namespace PrefKeys

namespace {
struct OrderPromise {  // what the player saw as he ordered
    int GemTimes = 1;  // that each gem counted
    std::string Which; // see PurchaseOccasion
};
BOOST_DESCRIBE_STRUCT(OrderPromise, (), (GemTimes, Which))

// By product; once the order waits for an approval, which may take days, by transaction: the product can be ordered
// anew meanwhile.
using OrderPromises = std::map<std::string, OrderPromise>;
} // namespace

static OrderPromises LoadPromises(PrefsManager& prefs) {
    OrderPromises ordered;
    LoadRecord(prefs, PrefKeys::Ordered, ordered);
    std::map<std::string, int> older;
    LoadRecord(prefs, PrefKeys::OrderedGemTimes, older);
    for (const auto& [order, gemTimes] : older) ordered.try_emplace(order, OrderPromise{gemTimes, {}});
    return ordered;
}

static void SavePromises(PrefsManager& prefs, const OrderPromises& ordered) {
    const PrefsManager::Batch together(prefs);
    SaveRecord(prefs, PrefKeys::Ordered, ordered);
    prefs.DeleteKey(PrefKeys::OrderedGemTimes);
}

static void KeepPromise(PrefsManager& prefs, const std::string& order, const OrderPromise& promise) {
    OrderPromises ordered = LoadPromises(prefs);
    ordered[order] = promise;
    SavePromises(prefs, ordered);
}

static OrderPromise TakePromise(PrefsManager& prefs, const StoreProduct& product) {
    OrderPromises ordered = LoadPromises(prefs);
    auto promise = ordered.extract(product.transactionId);
    if (promise.empty()) promise = ordered.extract(product.id);
    if (promise.empty()) return {};
    SavePromises(prefs, ordered);
    return promise.mapped();
}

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
    _lifetime.Add(_needs->mIAPManager.PurchasePending.Subscribe([this](const StoreProduct& product) {
        PrefsManager& prefs = _needs->prefsManager;
        const PrefsManager::Batch together(prefs);
        KeepPromise(prefs, product.transactionId, TakePromise(prefs, product));
    }));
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

void Purchases::Buy(const std::string& productID, PurchaseOccasion occasion) {
    KeepPromise(_needs->prefsManager, productID, {_needs->gemPromise.Times().Get(), occasion.which});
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
        const OrderPromise promise = TakePromise(_needs->prefsManager, product);
        const GemPromise::Kept kept(_needs->gemPromise, promise.GemTimes);
        occasion.which = promise.Which;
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
