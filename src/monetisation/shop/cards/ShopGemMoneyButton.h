#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "monetisation/shop/IShopElement.h"

class ContentCheck;
class GemShopBuyButton;
class Label;
class MoneyForGems;
class Object;

// Money of the park for gems.
class ShopGemMoneyButton : public Component, public IShopElement {
public:
    int _price = 10; // gems
    Ref<Label> _amountText;
    Ref<GemShopBuyButton> _button;
    Ref<Object> _startIcon; // money flies from there

    void CheckSettings(const ContentCheck&) const;
    void OnShopOpened() override;
    void OnShopClosed() override;

private:
    friend Container;
    struct Needs {
        const MoneyForGems& moneyForGems;
    };
    Given<Needs> _needs;
    double _amount = 0;
};
BOOST_DESCRIBE_STRUCT(ShopGemMoneyButton, (), (_price, _amountText, _button, _startIcon))
