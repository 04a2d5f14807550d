#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "monetisation/shop/IShopElement.h"

class GameStats;
class GlobalBuffMediator;
class Texts;

// Says beside the gems how many are missing, to a player whom a perk's price sent to the shop.
class MissingGems : public Component, public IShopElement {
public:
    void Construct(const GlobalBuffMediator& perks);
    static constexpr auto Inject = &MissingGems::Construct;
    void OnShopOpened() override;
    void OnShopClosed() override;

private:
    void Show(int gems) const;

    friend Container;
    struct Needs {
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    int _price = 0;
    Subscriptions _lifetime, _opened;
};
BOOST_DESCRIBE_STRUCT(MissingGems, (), ())
