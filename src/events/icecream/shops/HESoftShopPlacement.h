#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Button;
class Label;
class MHybridEvent;
class OfferContents;
class Texts;
class Tweens;

// A treat in the shop: what it is, how many are left, and its price in ice cream.
class HESoftShopPlacement : public Component {
public:
    Ref<OfferContents> _preview;
    Ref<Label> _availableAmountLabel, _priceLabel;
    Ref<Object> _priceIcon;
    Ref<Button> _buyButton;
    Ref<Object> _closed; // until the stand has grown enough
    Ref<Label> _requiredLevelLabel;
    Ref<Object> _activeButton; // in place of the price while it works
    Ref<Object> _notificator;
    Ref<Object> _tutorialArrow;

    void Show(int index);
    int Index() const { return _index; }
    void Refresh();
    void Deactivate(); // sold out: it shrinks away
    void ShowArrow(bool isShown) const { _tutorialArrow->SetActive(isShown); }

    void Wake() override;

private:
    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    int _index = -1;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(HESoftShopPlacement, (),
                      (_preview, _availableAmountLabel, _priceLabel, _priceIcon, _buyButton, _closed,
                       _requiredLevelLabel, _activeButton, _notificator, _tutorialArrow))
