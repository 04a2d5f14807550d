#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Button;
class GameStats;
class Label;

struct ShopBuyButtonData {
    float Price = 0;
    std::function<void()> OnClicked;
};

// Buys something in a shop, for as long as that is open.
class ShopBuyButton : public Component {
public:
    Ref<Button> _innerButton;

    virtual void OnOpened(const ShopBuyButtonData& data) = 0;
    virtual void OnClosed() { _lifetimeDisposable.Clear(); }
    void UnlockButton() const;
    void LockButton() const;

protected:
    Subscriptions _lifetimeDisposable;
};
BOOST_DESCRIBE_STRUCT(ShopBuyButton, (), (_innerButton))

// Usable while there are gems enough.
class GemShopBuyButton : public ShopBuyButton {
public:
    Ref<Label> _priceLabel; // may be left out

    void OnOpened(const ShopBuyButtonData& data) override;
    void OnClosed() override;
    void SetAdditionalCondition(std::function<bool()> condition) { _additionalCondition = std::move(condition); }
    void UpdateView() const; // the condition may answer otherwise now

private:
    friend Container;
    struct Needs {
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
    int _price = 0;
    std::function<bool()> _additionalCondition;
};
BOOST_DESCRIBE_STRUCT(GemShopBuyButton, (ShopBuyButton), (_priceLabel))
