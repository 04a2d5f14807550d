#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class ContentCheck;
class GemPromise;
class Label;
class MPiggyBank;
class ShopIAPButton;
class Texts;

// Sells the piggy bank that is there, once there is enough in it.
class PiggyPurchaseButton : public Component {
public:
    Ref<ShopIAPButton> _card;
    Ref<Label> _hint; // how much is missing, or has room; may be left out

    void CheckSettings(const ContentCheck& check) const;
    void Enable() override;
    void Disable() override { _openedDisposable.Clear(); }

private:
    void UpdateButton() const;
    std::string Hint() const;

    friend Container;
    struct Needs {
        MPiggyBank& mPiggyBank;
        const GemPromise& gemPromise;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(PiggyPurchaseButton, (), (_card, _hint))
