#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "monetisation/shop/IShopElement.h"

class ContentCheck;
class GemOffersConfig;
class GemShopBuyButton;
class Label;
class MVibration;
class Object;
class ShopOfferController;
class SparkleBurst;
class Texts;
struct ShopGemOffer;

// The card of a gem offer. While that runs it shows the time left in place of the price.
class ShopGemOfferButton : public Component, public IShopElement {
public:
    float _offer = 2; // its multiplier
    Ref<Label> _descriptionText, _timerText;
    Ref<Object> _activeElement; // while it runs
    Ref<GemShopBuyButton> _buyButton;
    Ref<SparkleBurst> _moneyBurst;

    void CheckSettings(const ContentCheck& check) const;
    void OnShopOpened() override;
    void OnShopClosed() override;
    void Update() override;

private:
    const ShopGemOffer& Offer() const;
    void ShowState();
    void BuyOffer();

    friend Container;
    struct Needs {
        const GemOffersConfig& gemOffersConfig;
        ShopOfferController& shopOfferController;
        MVibration& mVibration;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _isRunning = false;
};
BOOST_DESCRIBE_STRUCT(ShopGemOfferButton, (),
                      (_offer, _descriptionText, _timerText, _activeElement, _buyButton, _moneyBurst))
