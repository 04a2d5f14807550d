#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class ItemsOfferController;
class MInventory;
class ScreenButton;

// The item of the day on the main screen, once the player has something to wear.
class ItemsOfferButton : public Component {
public:
    Ref<ScreenButton> _button;

    void Construct(ItemsOfferController& offer, const MInventory& inventory);
    static constexpr auto Inject = &ItemsOfferButton::Construct;

private:
    void Refresh(const ItemsOfferController& offer, const MInventory& inventory) const;

    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ItemsOfferButton, (), (_button))
