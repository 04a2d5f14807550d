#include "monetisation/purchases/Purchases.h"

#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include <array>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/PurchaseEvents.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Canvas.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/OrderPromises.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "monetisation/purchases/UnsentPurchases.h"
#include "park/levels/MGame.h"
#include "rewards/GemPromise.h"
#include "saves/PrefsManager.h"
#include "saves/UniqueId.h"
#include "ui/base/BaseUI.h"

static const ServiceKind<Purchases> purchasesKind;

std::string PurchaseOccasion::SourceType() const {
    static constexpr std::array<std::string_view, 3> Everywhere{"shop", "upgrades", "main_screen"};
    return std::ranges::count(Everywhere, source) > 0 ? "" : source;
}

void Purchases::Construct(MGame& game, Scene& scene) {
    _lifetime.Add(game.GameLoaded.SubscribeOnce(
        [this, &scene] { scene.tasks.Start("deliver purchases", scene.life.Token(), DeliverSoon()); }));
    _lifetime.Add(_needs->mSceneLoader.SceneLoaded.Subscribe([this, &scene](SceneIndices) {
        if (_isOpen) scene.tasks.Start("deliver purchases", scene.life.Token(), DeliverSoon());
    }));
    _lifetime.Add(_needs->mIAPManager.PurchaseSucceeded.Subscribe([this](const StoreProduct& product) {
        if (CanGive()) Deliver(StoreProduct(product));
    }));
}

Task<> Purchases::DeliverSoon() {
    co_await Frames{2}; // all of the scene is awake, and hears of rewards
    if (!std::exchange(_isOpen, true)) FindWhatNobodyGives();
    if (!CanGive()) co_return;
    for (const UnsentPurchase& missing : _needs->unsentPurchases.Missing()) DeliverAgain(missing);
    const std::vector<StoreProduct> waiting = _needs->mIAPManager.PurchasedProducts();
    for (const StoreProduct& product : waiting) Deliver(product);
}

void Purchases::FindWhatNobodyGives() const {
    for (const Product& product : _needs->productCatalogue.Products())
        if (_needs->productCatalogue.RewardsOf(product.id).empty() && product.activates.empty() &&
            !_givers.contains(product.id) && !_needs->mNonConsumables.HasUnit(product.id))
            spdlog::error("{} is sold and gives nothing: it needs _rewards, a NonConsumableUnit or Purchases::GiveBy",
                          product.id);
}

bool Purchases::CanGive() const {
    return _isOpen && !_needs->prefsManager.BlockWriting && !_needs->mSceneLoader.IsChanging();
}

void Purchases::Buy(const std::string& productID, PurchaseOccasion occasion) {
    const std::string order = NewUniqueId(); // also among those of the player's other devices
    _needs->orderPromises.Keep(order, {.Product = productID,
                                       .GemTimes = _needs->gemPromise.Times().Get(),
                                       .Which = std::move(occasion.which),
                                       .Label = std::move(occasion.label),
                                       .Source = std::move(occasion.source)});
    _startPoints[order] = occasion.from;
    _needs->mIAPManager.BuyProduct(productID, order);
}

void Purchases::Deliver(const StoreProduct& product) {
    if (!_needs->mIAPManager.HasPurchasedProduct(product.id)) return; // a restored one, which has only its unit
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        const bool isKnown = _needs->mIAPManager.WasTaken(product.transactionId); // the store hadn't heard of it
        if (!_needs->mIAPManager.TakePurchasedProduct(product) || isKnown) return;
        const OrderPromise promise = _needs->orderPromises.Take(product);
        Report(product, promise);
        _needs->unsentPurchases.Keep({product.id, product.transactionId, product.orderNumber, promise});
        Give(product, promise);
    }
    Delivered.Raise(product);
}

// It came to a park whose place another copy of the saves has taken. The studio was told then.
void Purchases::DeliverAgain(const UnsentPurchase& missing) {
    const StoreProduct product{.id = missing.Product, .transactionId = missing.Transaction};
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->mIAPManager.NoteTaken(missing.Transaction);
        _needs->orderPromises.Forget(missing.OrderNumber); // the copy may have been made before the store's answer
        Give(product, missing.Promise);
    }
    Delivered.Raise(product);
}

Ref<Object> Purchases::StartPointOf(const StoreProduct& product) {
    const auto noted = _startPoints.extract(product.orderNumber);
    return noted && noted.mapped() ? noted.mapped() : Ref<Object>(_needs->baseUI._canvas->Owner());
}

void Purchases::Give(const StoreProduct& product, const OrderPromise& promise) {
    const GemPromise::Kept kept(_needs->gemPromise, promise.GemTimes);
    const PurchaseOccasion occasion{
        .from = StartPointOf(product), .source = promise.Source, .label = promise.Label, .which = promise.Which};
    if (const auto giver = _givers.find(product.id); giver != _givers.end()) return giver->second(occasion);
    for (const auto& reward : _needs->productCatalogue.RewardsOf(product.id))
        reward->Give(_needs->rewardEvents, occasion.from.Get(), {.sourceType = occasion.SourceType()});
}

void Purchases::Report(const StoreProduct& product, const OrderPromise& promise) const {
    _needs->purchaseEvents.OnIAPPayment(product.type, product.id, product.transactionId,
                                        fmt::format("{}.{:02}", product.price / 100, product.price % 100),
                                        product.currency, promise.Label, promise.Source);
}
