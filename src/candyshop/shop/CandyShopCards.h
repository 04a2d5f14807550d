#pragma once
#include <memory>

#include "economy/boosters/BoosterType.h"
#include "engine/scene/Component.h"
#include "monetisation/shop/IShopElement.h"
#include "rewards/Reward.h"

class Button;
class CandyShopGoods;
class GemShopBuyButton;
class Image;
class Label;
class LootBoxConfig;
class LootBoxUIMediator;
class MBoosters;
class MCandyShopEvent;
class Texts;

// The section of the shop that is there while the candy event takes place.
class CandyShopEventShopPanel : public Component {
public:
    Ref<Object> _cards;

    void Construct(const MCandyShopEvent& event);
    static constexpr auto Inject = &CandyShopEventShopPanel::Construct;

private:
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyShopEventShopPanel, (), (_cards))

// A booster for gems; some kinds only so many times in an event.
class CandyShopBoosterShopElement : public Component, public IShopElement {
public:
    BoosterType _boosterType = BoosterType::GemMultiplier;
    Ref<Image> _icon;
    Ref<Label> _mainLabel;
    Ref<Label> _triesTMP; // how many are left; hidden where any number can be had
    Ref<GemShopBuyButton> _button;

    void OnShopOpened() override;
    void OnShopClosed() override;

private:
    void UpdateVisual() const;

    friend Container;
    struct Needs {
        MBoosters& mBoosters;
        const CandyShopGoods& candyShopGoods;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CandyShopBoosterShopElement, (), (_boosterType, _icon, _mainLabel, _triesTMP, _button))

// The event's own box.
class CandyShopBoxElement : public Component, public IShopElement {
public:
    int _price = 1; // gems
    std::unique_ptr<Reward> _reward;
    Ref<GemShopBuyButton> _button;
    Ref<Button> _infoButton;
    Ref<Object> _startPos; // it flies from there

    void CheckSettings(const ContentCheck&) const;
    void OnShopOpened() override;
    void OnShopClosed() override;

private:
    friend Container;
    struct Needs {
        const CandyShopGoods& candyShopGoods;
        const LootBoxConfig& lootBoxConfig;
        const LootBoxUIMediator& lootBoxUIMediator;
    };
    Given<Needs> _needs;
    Subscriptions _opened;
};
BOOST_DESCRIBE_STRUCT(CandyShopBoxElement, (), (_price, _reward, _button, _infoButton, _startPos))
