/*
 * Adds an exchange for ice cream to the purchase window it derives from, and tells animations
 * where ice cream and gems are to land. UpdateButtons brings the ad card in line with the
 * exchange, on opening, after a reward and when Update finds the card out of date.
 */
#pragma once
#include "events/icecream/HEExchange.h"
#include "monetisation/shop/window/IapShopWindow.h"
#include "ui/base/IAnimatorTarget.h"

class Clock;
class GemShopBuyButton;
class HybridEventBalanceLabel;
class Label;
class MHybridEvent;
class Texts;
class UIRewardedButton;

// More ice cream: for an ad, for gems, or for money.
class HEShopScreen : public IapShopWindow, public IAnimatorTarget {
public:
    using Super = IapShopWindow;
    Ref<UIRewardedButton> _rewardedIceCreamButton;
    Ref<Object> _lockedIceCreamButton; // in its place until the next ad
    Ref<Label> _currencyText, _availableText, _lockTimer;
    Ref<GemShopBuyButton> _buyIceButton;
    Ref<Label> _swapText; // how much that brings
    Ref<Object> _rewardedStartPoint, _swapStartPoint;
    // The leading colons are needed: inside this class the plain name means the method below.
    Ref<::HybridEventBalanceLabel> _balanceLabel;
    Ref<::GemsUI> _gemsUI;

    WindowType _windowType() const override { return {"IceCreamSeasonEventExchangeShopScreen"}; }
    Rect* IceCreamTarget() override;
    Rect* GemsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    CountingBalance* HybridEventBalanceLabel() override;
    void Update() override;

private:
    void OnOpened() override;
    void OnClosed() override;
    void UpdateButtons();

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        const Clock& clock;
        Texts& texts;
    };
    Given<Needs> _needs;
    // What the card last showed, not the live state: Update compares it with the cooldown to
    // notice a change.
    bool _timerInProgress = false;
    HEExchange::AdOffer _offer; // that the card shows
};
BOOST_DESCRIBE_STRUCT(HEShopScreen, (IapShopWindow),
                      (_rewardedIceCreamButton, _lockedIceCreamButton, _currencyText, _availableText, _lockTimer,
                       _buyIceButton, _swapText, _rewardedStartPoint, _swapStartPoint, _balanceLabel, _gemsUI))
