#pragma once
#include <boost/describe.hpp>
#include <functional>
#include <map>
#include <string>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "platform/cloud/CloudRecord.h"

class MIAPManager;
class PrefsManager;
struct StoreProduct;

// What the player saw as he tapped "Buy". The last three are those of the PurchaseOccasion.
struct OrderPromise {
    std::string Product = {};
    int GemTimes = 1; // that each gem counted
    std::string Which = {}, Label = {}, Source = "shop";
};
BOOST_DESCRIBE_STRUCT(OrderPromise, (), (Product, GemTimes, Which, Label, Source))

// What each open order promised, by its number: from the tap until the store's last answer to it, which may take days,
// or never come, when the game ends on the store's page. The same product can be ordered anew meanwhile, and then
// promise something else.
class OrderPromises {
public:
    void Construct(const MIAPManager& store);
    static constexpr auto Inject = &OrderPromises::Construct;

    void Keep(const std::string& orderNumber, OrderPromise promise);
    // Of what was paid. An answer without a number is given the best promise that may be meant.
    OrderPromise Take(const StoreProduct& paid);
    void Forget(const std::string& orderNumber);

    // Tells of each open order which thing it is for, and keeps what it is for by now: a piggy bank may still gain.
    void Renew(const std::function<std::string(const std::string& which)>& renewed);

    // Whichever copy of the saves the player goes on with: orders that were made here are answered here.
    void KeepIn(CloudRecord& copy) const;

private:
    using ByNumber = std::map<std::string, OrderPromise>;
    ByNumber Load() const;
    void Save(const ByNumber& promises);

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
