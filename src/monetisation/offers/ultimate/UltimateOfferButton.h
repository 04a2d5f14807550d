#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Label;
class MUI;
class PurchaseEvents;
class ScreenButton;
class UltimateOfferController;

// On the main screen until it is bought, with how much cheaper it is.
class UltimateOfferButton : public Component {
public:
    Ref<ScreenButton> _button;
    Ref<Label> _percentageText;

    void Construct(const UltimateOfferController& offer);
    static constexpr auto Inject = &UltimateOfferButton::Construct;

private:
    void OnClicked() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        PurchaseEvents& purchaseEvents;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UltimateOfferButton, (), (_button, _percentageText))
