#pragma once
#include <boost/describe.hpp>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Container.h"
#include "platform/store/IStore.h"

class Application;
class PrefsManager;
class SaveStore;
class Scenes;
class IProductCatalogue;

// In-app purchases: the one door to the store. It keeps what was paid until somebody takes it, and gives nothing
// itself: features sell through a ShopIAPButton, and Purchases gives what was bought.
class MIAPManager : public IStoreListener {
public:
    Signal<StoreProduct> PurchasePending, PurchaseSucceeded;
    Signal<StoreProduct> PurchaseFailed; // without an order number: nobody waits for it any more, but it may still come
    Signal<StoreProduct> ProductFetched; // its price is known now

    void Construct(Application& application);
    static constexpr auto Inject = &MIAPManager::Construct;

    bool IsInitialized() const { return _isInitialized; }
    void BuyProduct(const std::string& productID, const std::string& orderNumber);
    void RestorePurchases() const;

    const StoreProduct* CheckForFetched(std::string_view id) const; // with its price; none: the store hasn't it (yet)

    // What was paid and nobody has taken yet. Whoever takes it gives what it buys in the same PrefsManager::Batch:
    // killed at any moment, the player has it once.
    const std::vector<StoreProduct>& PurchasedProducts() const { return _purchasedProducts; }
    const StoreProduct* HasPurchasedProduct(std::string_view id) const;
    bool TakePurchasedProduct(const StoreProduct& product);
    bool WasTaken(const std::string& transactionId) const; // in the park that the saves hold now
    void NoteTaken(const std::string& transactionId);      // also what the store has long forgotten
    bool IsPending(std::string_view id) const;             // a purchase that lasts waits for its approval

    void OnInitialized() override;
    void OnInitializeFailed(InitializationFailureReason error, const std::string& message) override;
    void QueryProductDetailsFailed(int listener) override;
    PurchaseProcessingResult ProcessPurchase(const StoreProduct& purchase) override;
    void OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) override;
    void OnDeferredPurchase(const StoreProduct& product) override;

private:
    void OnApplicationPause(bool isPaused);
    void AddToPending(const std::string& id);
    void RemoveFromPending(const std::string& id, const char* cause);
    const std::vector<std::string>& PairedWith(std::string_view id) const;
    Task<> ConfirmLater(std::string transactionId) const;
    Task<> AnnounceLater(StoreProduct purchase) const;

    friend Container;
    struct Needs {
        IStore& iStore;
        PrefsManager& prefsManager;
        const SaveStore& saveStore;
        Scenes& scenes;
        const IProductCatalogue& iProductCatalogue;
    };
    Given<Needs> _needs;
    std::vector<StoreProduct> _purchasedProducts;
    std::vector<std::string> _pendingItems;
    std::optional<StoreProduct> _lastProduct; // of the purchase in progress
    bool _isInitialized = false;
    Subscriptions _lifetime;
};
