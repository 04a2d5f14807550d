#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "engine/scene/Ref.h"
#include "platform/store/IStore.h"

class BaseUI;
class GemPromise;
class MGame;
class MIAPManager;
class MNonConsumables;
class MSceneLoader;
class Object;
class OrderPromises;
class PrefsManager;
class ProductCatalogue;
class PurchaseEvents;
class Scene;
class UnsentPurchases;
struct OrderPromise;
struct RewardEvents;
struct UnsentPurchase;

// Where something was bought. All but the first is kept with the order.
struct PurchaseOccasion {
    Ref<Object> from = {};          // icons fly from there; none, or gone meanwhile: from the middle of the screen
    std::string source = "shop";    // the name of an IAPSource, for reports
    std::string label = {};         // what the offer was marked with
    std::string which = {};         // of the things that the product may be, as time goes on
    std::string SourceType() const; // of rewards: empty for the places that every park has
};

// Gives the player what was paid, wherever that was bought and whether or not its window is still there: a purchase
// that is approved days later is given at the next start, and one that comes while the scene changes where the player
// arrives. In one write with taking it from the store, so exactly once.
class Purchases {
public:
    using Giver = std::function<void(const PurchaseOccasion&)>;

    Signal<StoreProduct> Delivered; // the player has it; offers end by this

    void Construct(MGame& game, Scene& scene);
    static constexpr auto Inject = &Purchases::Construct;

    void Buy(const std::string& productID, PurchaseOccasion occasion); // asks the store
    // For a product that gives what only a feature knows, such as the gems in the piggy bank. It saves what it gives at
    // once, as rewards do. Said once, before the park is there.
    void GiveBy(const std::string& productID, Giver giver) { _givers[productID] = std::move(giver); }

private:
    Task<> DeliverSoon();
    void FindWhatNobodyGives() const;
    bool CanGive() const;
    void Deliver(const StoreProduct& product);
    void DeliverAgain(const UnsentPurchase& missing);
    Ref<Object> StartPointOf(const StoreProduct& product);
    void Give(const StoreProduct& product, const OrderPromise& promise);
    void Report(const StoreProduct& product, const OrderPromise& promise) const;

    friend Container;
    struct Needs {
        MIAPManager& mIAPManager;
        const ProductCatalogue& productCatalogue;
        const MNonConsumables& mNonConsumables;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        PurchaseEvents& purchaseEvents;
        const BaseUI& baseUI;
        GemPromise& gemPromise;
        OrderPromises& orderPromises;
        UnsentPurchases& unsentPurchases;
        const MSceneLoader& mSceneLoader;
    };
    Given<Needs> _needs;
    std::map<std::string, Giver> _givers;
    std::map<std::string, Ref<Object>> _startPoints; // by order number: icons fly from there
    bool _isOpen = false;                            // the park is there to take it
    Subscriptions _lifetime;
};
