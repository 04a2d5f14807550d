#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/scene/Given.h"
#include "monetisation/purchases/OrderPromises.h"

class CloudBootstrapPart;
class MIAPManager;
class SaveStore;

struct UnsentPurchase {
    std::string Product, Transaction, OrderNumber;
    OrderPromise Promise;
};
BOOST_DESCRIBE_STRUCT(UnsentPurchase, (), (Product, Transaction, OrderNumber, Promise))

// What was paid for and came to this park before the player could say whether he goes on with it or with the copy in
// the cloud: whoever takes the copy has it there, too. From the game's start on, or from an earlier one that ended
// before the answer, until a copy that has it was sent. It stays on this device.
class UnsentPurchases {
public:
    void Construct(const CloudBootstrapPart& cloud);
    static constexpr auto Inject = &UnsentPurchases::Construct;

    void Keep(UnsentPurchase purchase);
    void ForgetSent();                           // the saves as they are now have reached the cloud
    std::vector<UnsentPurchase> Missing() const; // in the saves as they are now

private:
    std::vector<UnsentPurchase> Load() const;
    void Save(const std::vector<UnsentPurchase>& all);

    friend Container;
    struct Needs {
        SaveStore& saveStore;
        const MIAPManager& mIAPManager;
    };
    Given<Needs> _needs;
};
