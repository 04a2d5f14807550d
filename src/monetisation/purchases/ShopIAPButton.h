#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "monetisation/purchases/ScriptedIapButton.h"

class Label;
class MAudio;
class ProductCatalogue;
class Reward;
class Texts;

// A card with something that costs money: its price, and its discount over the same things one by one. It gives
// nothing; see Purchases.
class ShopIAPButton : public Component {
public:
    Ref<ScriptedIapButton> _iapButton;
    Ref<Label> _priceLabel;
    Ref<Label> _fakePriceLabel, _badgeDiscount, _discountText; // may be left out
    float _fakePriceMultiplier = 1;                            // what the price would be by itself, times the real one
    Ref<Object> _startPoint;                                   // icons fly from there; none: from the button

    Signal<> Purchased; // the player has it, and may have seen it fly

    const std::string& ProductID() const { return _iapButton->_productID; }
    void SetProductID(const std::string& productID);
    ScriptedIapButton& IAPButton() const { return *_iapButton; }
    const std::vector<std::unique_ptr<Reward>>& Rewards() const;

    void Wake() override;
    void Enable() override;
    void OnDestroy() override { _lifetime.Clear(); }

    static std::string PriceText(int hundredths, const std::string& sign); // "3.99 €"
    static int Discount(float fakePriceMultiplier);                        // in percent: 2.5 gives 60

private:
    void ShowBadge() const;
    void UpdatePrice() const;
    void OnCompleted();

    friend Container;
    struct Needs {
        const ProductCatalogue& productCatalogue;
        Texts& texts;
        MAudio& mAudio;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ShopIAPButton, (),
                      (_iapButton, _priceLabel, _fakePriceLabel, _badgeDiscount, _discountText, _fakePriceMultiplier,
                       _startPoint))
