/*
 * Carries purchases between the store and the game: BuyProduct asks the store, which answers
 * through the listener methods, and these raise the signals. A paid purchase lies in
 * _purchasedProducts until TakePurchasedProduct removes it, notes its transaction in the prefs and
 * starts ConfirmLater, which tells the store once saving isn't refused. The notes outlast the
 * game, so ProcessPurchase recognises a transaction that the store brings again and confirms it
 * without announcing it. _lastProduct marks the purchase in progress, and _pendingItems what waits
 * for approval; both are in memory only.
 */
#include "monetisation/purchases/MIAPManager.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Application.h"
#include "platform/store/IProductCatalogue.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<MIAPManager> mIAPManagerKind;

namespace PrefKeys {
static const PrefKey<std::string> TakenPurchases{"IAP_TakenPurchases"};
}

static constexpr std::size_t RememberedPurchases = 200; // the store forgets those long before

void MIAPManager::Construct(Application& application) {
    _lifetime.Add(application.Paused.Subscribe([this](bool isPaused) { OnApplicationPause(isPaused); }));
    _needs->iStore.Initialize(*this);
}

void MIAPManager::OnInitialized() {
    // Set before the signals: a handler that calls CheckForFetched would otherwise still get null.
    _isInitialized = true;
    for (const StoreProduct& product : _needs->iStore.Products()) ProductFetched.Raise(product);
}

void MIAPManager::OnInitializeFailed(InitializationFailureReason error, const std::string& message) {
    const char* reason = boost::describe::enum_to_string(error, "");
    if (message.empty())
        spdlog::error("Initialize failed: {}", reason);
    else
        spdlog::error("Initialize failed: {} {}", reason, message);
}

void MIAPManager::QueryProductDetailsFailed(int listener) {
    spdlog::info("QueryProductDetailsFailed Listener: {}", listener);
}

// Null before the store is ready and for an unknown id. The pointer leads into the store's own
// list, so whoever needs the product for longer copies it, as BuyProduct does.
const StoreProduct* MIAPManager::CheckForFetched(std::string_view id) const {
    if (!_isInitialized) return nullptr;
    const auto& products = _needs->iStore.Products();
    const auto found = std::ranges::find(products, id, &StoreProduct::id);
    return found == products.end() ? nullptr : &*found;
}

void MIAPManager::BuyProduct(const std::string& productID, const std::string& orderNumber) {
    if (!_isInitialized) return spdlog::error("IAP not initialized - purchase failed!");
    const StoreProduct* product = CheckForFetched(productID);
    if (!product || !product->isAvailable)
        return spdlog::error("Product ID missing or product not available for purchasing");
    if (product->type != ProductType::Consumable && IsPending(productID))
        spdlog::error("Trying to rebuy pending non-consumable {}", productID);
    if (_needs->saveStore.IsRefused()) { // what is paid now would be lost with the game's end
        spdlog::error("{} isn't sold while nothing can be saved", productID);
        // A copy, since the store's entry is const. It carries the order number, so that whoever
        // placed this order can tell that the failure is theirs.
        StoreProduct refused = *product;
        refused.orderNumber = orderNumber;
        return PurchaseFailed.Raise(refused);
    }
    spdlog::info("Purchasing: {}...", productID);
    // Set before the store is asked: should it answer within the call, the answer clears the mark,
    // and setting it afterwards would leave a purchase in progress that is over.
    _lastProduct = *product;
    _needs->iStore.InitiatePurchase(productID, orderNumber);
}

void MIAPManager::RestorePurchases() const {
    _needs->iStore.RestoreTransactions(
        [](bool isSuccess) { spdlog::info(isSuccess ? "Restore succeeded" : "Restore failed, yep"); });
}

PurchaseProcessingResult MIAPManager::ProcessPurchase(const StoreProduct& purchase) {
    _lastProduct.reset();
    if (purchase.isDeferred) {
        // A deferred purchase isn't put among the purchased products, so nobody can take it before
        // the store reports it again as paid.
        if (purchase.type != ProductType::Consumable) AddToPending(purchase.id);
        PurchasePending.Raise(purchase);
        return PurchaseProcessingResult::Pending;
    }
    spdlog::info("Purchase complete: {} TranID: {}", purchase.id, purchase.transactionId);
    RemoveFromPending(purchase.id, "cause of Success");
    // A restored purchase goes on even if it was noted, so that PurchaseSucceeded is raised and
    // what lasts can be switched on again.
    if (!purchase.isRestored && WasTaken(purchase.transactionId)) { // the game ended before the store heard of it
        _needs->scenes.tasks.Start("confirm a purchase", _needs->scenes.life.Token(),
                                   ConfirmLater(purchase.transactionId));
        return PurchaseProcessingResult::Complete;
    }
    // Listed before it is announced, because a handler may take it within the signal. The same
    // transaction brought twice is listed once, so it can be taken only once.
    if (std::ranges::count(_purchasedProducts, purchase.transactionId, &StoreProduct::transactionId) == 0)
        _purchasedProducts.push_back(purchase);
    if (_needs->prefsManager.BlockWriting)
        _needs->scenes.tasks.Start("announce a purchase", _needs->scenes.life.Token(), AnnounceLater(purchase));
    else
        PurchaseSucceeded.Raise(purchase);
    return PurchaseProcessingResult::Complete;
}

// Another copy of the saves is taking the place of these: what is given now would go with them.
Task<> MIAPManager::AnnounceLater(StoreProduct purchase) const {
    // The task holds its own copy of the purchase; a reference could be gone when the wait ends.
    co_await Until{[this] { return !_needs->prefsManager.BlockWriting; }};
    PurchaseSucceeded.Raise(purchase);
}

void MIAPManager::OnDeferredPurchase(const StoreProduct& product) {
    spdlog::info("Purchase of {} is deferred", product.id);
    _lastProduct.reset();
    AddToPending(product.id);
    PurchasePending.Raise(product);
}

void MIAPManager::OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) {
    // The store still has an earlier purchase of it open, so this failure marks it as pending.
    // After any other failure nothing is left to wait for.
    if (reason == PurchaseFailureReason::ExistingPurchasePending)
        AddToPending(product.id);
    else
        RemoveFromPending(product.id, "cause of failure");
    // Cleared before the signal: a handler that buys again sets it anew, and that must not be
    // wiped.
    _lastProduct.reset();
    PurchaseFailed.Raise(product);
    spdlog::error("OnPurchaseFailed: FAIL. Product: '{}', PurchaseFailureReason: {}", product.id,
                  boost::describe::enum_to_string(reason, ""));
}

// Back in the game without an answer: the player goes on. One that comes later still counts.
void MIAPManager::OnApplicationPause(bool isPaused) {
    if (isPaused || !_lastProduct) return;
    // Taken out first, so the next return to the game doesn't report it again. The copy comes from
    // the store's list and was never given the order number that BuyProduct passed on.
    const StoreProduct product = *std::exchange(_lastProduct, {});
    PurchaseFailed.Raise(product);
}

const StoreProduct* MIAPManager::HasPurchasedProduct(std::string_view id) const {
    const auto found = std::ranges::find(_purchasedProducts, id, &StoreProduct::id);
    // Of several purchases of one product this is the one that came first. The pointer holds only
    // until the list changes.
    return !_isInitialized || found == _purchasedProducts.end() ? nullptr : &*found;
}

bool MIAPManager::TakePurchasedProduct(const StoreProduct& product) {
    if (!_isInitialized) return false;
    const std::string transaction = product.transactionId; // the product may lie in the list
    if (std::erase_if(_purchasedProducts, [&](const StoreProduct& p) { return p.transactionId == transaction; }) == 0) {
        spdlog::error("Take purchased product failed");
        return false;
    }
    // Noted before the confirmation starts, since ConfirmLater tells the store only about noted
    // transactions. The caller's batch should cover this note and what the purchase gives.
    NoteTaken(transaction);
    _needs->scenes.tasks.Start("confirm a purchase", _needs->scenes.life.Token(), ConfirmLater(transaction));
    return true;
}

// Read from the prefs each time and not kept in a member: when another copy of the saves takes
// their place, the answer follows it.
static std::vector<std::string> LoadTaken(PrefsManager& prefs) {
    std::vector<std::string> taken;
    LoadRecord(prefs, PrefKeys::TakenPurchases, taken);
    return taken;
}

bool MIAPManager::WasTaken(const std::string& transactionId) const {
    return std::ranges::count(LoadTaken(_needs->prefsManager), transactionId) > 0;
}

void MIAPManager::NoteTaken(const std::string& transactionId) {
    if (WasTaken(transactionId)) return;
    std::vector<std::string> taken = LoadTaken(_needs->prefsManager);
    // New ones go to the end, so the first is the oldest. With 200 noted it makes room, and there
    // are 200 again; one that is noted already returned above and pushes nothing out.
    if (taken.size() >= RememberedPurchases) taken.erase(taken.begin());
    taken.push_back(transactionId);
    SaveRecord(_needs->prefsManager, PrefKeys::TakenPurchases, taken);
}

// Once what it buys is on disk.
Task<> MIAPManager::ConfirmLater(std::string transactionId) const {
    co_await Until{[this] { return !_needs->saveStore.IsRefused(); }};
    // Asked again after the wait: the saves may have been replaced by a copy without this note,
    // and then the store isn't told that it was taken.
    if (WasTaken(transactionId)) _needs->iStore.ConfirmTaken(transactionId);
}

bool MIAPManager::IsPending(std::string_view id) const { return std::ranges::count(_pendingItems, id) > 0; }

const std::vector<std::string>& MIAPManager::PairedWith(std::string_view id) const {
    // Static, so that the returned reference outlives the call for products that are unknown.
    static const std::vector<std::string> none;
    const Product* product = _needs->iProductCatalogue.Find(id);
    return product ? product->pairedWith : none;
}

void MIAPManager::AddToPending(const std::string& id) {
    if (IsPending(id)) return;
    spdlog::error("Adding pending {}", id);
    _pendingItems.push_back(id);
    // Paired products are added without a check, so one that is paired with two pending products
    // is listed twice. Their own pairs aren't followed.
    for (const std::string& other : PairedWith(id)) {
        spdlog::error("Adding pending {} nested", other);
        _pendingItems.push_back(other);
    }
}

void MIAPManager::RemoveFromPending(const std::string& id, const char* cause) {
    if (!IsPending(id)) return;
    spdlog::error("Removing pending {} {}", id, cause);
    std::erase(_pendingItems, id);
    for (const std::string& other : PairedWith(id)) {
        if (!IsPending(other)) continue;
        spdlog::error("Removing pending {} nested", other);
        // Takes out one entry, not all: if two pending products share this one, it stays pending
        // until the second is removed as well.
        _pendingItems.erase(std::ranges::find(_pendingItems, other));
    }
}
