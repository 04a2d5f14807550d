#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/widgets/drawing/Icon.h"
#include "monetisation/shop/IShopElement.h"

class Button;
class ContentCheck;
class GemShopBuyButton;
class Image;
class Label;
class LootBoxConfig;
class LootBoxUIMediator;
class ShopBoxes;
class Texts;

// The card of a box for gems, or of several.
class BuyLootBoxButton : public Component, public IShopElement {
public:
    int _offer = 0; // which one of those in LootBoxes.json
    Ref<Image> _icon;
    PictureName _severalPicture; // in place of the box, when there is more than one
    Ref<Label> _title;           // what is in it, or how many boxes there are
    Ref<GemShopBuyButton> _buyButton;
    Ref<Button> _infoButton;

    void CheckSettings(const ContentCheck& check) const;
    void OnShopOpened() override;
    void OnShopClosed() override;

private:
    friend Container;
    struct Needs {
        const LootBoxConfig& lootBoxConfig;
        const LootBoxUIMediator& lootBoxUIMediator;
        const ShopBoxes& shopBoxes;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _opened;
};
BOOST_DESCRIBE_STRUCT(BuyLootBoxButton, (), (_offer, _icon, _severalPicture, _title, _buyButton, _infoButton))
