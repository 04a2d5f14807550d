#pragma once
#include <boost/describe/enum.hpp>
#include <functional>
#include <string>
#include <vector>

enum class ProductType { Consumable = 0, NonConsumable = 1, Subscription = 2 };
BOOST_DESCRIBE_ENUM(ProductType, Consumable, NonConsumable, Subscription)

enum class InitializationFailureReason { PurchasingUnavailable = 0, NoProductsAvailable = 1, AppNotKnown = 2 };
BOOST_DESCRIBE_ENUM(InitializationFailureReason, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)

enum class PurchaseFailureReason {
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7
};
BOOST_DESCRIBE_ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable,
                    SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

// A product as the store offers it here, or one purchase of it, with its receipt.
struct StoreProduct {
    std::string id;
    ProductType type = ProductType::Consumable;
    bool isAvailable = true;
    int price = 0;             // in hundredths of the player's currency
    std::string currency = {}; // "EUR", for reports
    std::string sign = {};     // "€", for players

    // Of a purchase:
    std::string orderNumber = {}; // that the game gave it; none: it was ordered in an older game
    std::string transactionId = {};
    bool isDeferred = false; // somebody has yet to approve it: not paid
    bool isRestored = false; // bought long ago, and asked for again
};

enum class PurchaseProcessingResult { Complete = 0, Pending = 1 };

// Who hears from the store. It is called in phase Events or later, never inside the call that caused it; perhaps
// minutes later, after the game was in the background, or at its next start.
class IStoreListener {
public:
    virtual ~IStoreListener() = default;
    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(InitializationFailureReason error, const std::string& message) = 0;
    virtual void QueryProductDetailsFailed(int listener) = 0; // what there is to buy isn't known
    virtual PurchaseProcessingResult ProcessPurchase(const StoreProduct& purchase) = 0;
    virtual void OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) = 0;
    virtual void OnDeferredPurchase(const StoreProduct& product) = 0;
};

// The store of the device, for in-app purchases. What was paid there it hands over at each start of the game, until it
// hears that the player has it; and of what still waits for an approval it says so at each start.
class IStore {
public:
    virtual ~IStore() = default;
    virtual void Initialize(IStoreListener& listener) = 0;
    virtual const std::vector<StoreProduct>& Products() const = 0; // none before it is initialised
    // Each answer to it, whenever that comes, has the number of the order.
    virtual void InitiatePurchase(const std::string& productId, const std::string& orderNumber) = 0;
    virtual void ConfirmTaken(const std::string& transactionId) = 0; // harmless twice
    virtual void RestoreTransactions(std::function<void(bool isSuccess)> answer) = 0;
};
