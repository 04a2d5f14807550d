#pragma once
#include "core/pool/PooledBehaviour.h"

class BaseLevelUpgrade;
class BuyButton;
class Image;
class Label;
class MLevelUpgrades;
class Texts;

// An upgrade in the list: what it is, and what it costs.
class LevelUpgradeRecord : public PooledBehaviour {
public:
    ::BuyButton* _buyButton = nullptr;
    Label* _topLabel = nullptr;
    Image* _icon = nullptr;
    Object* _arrowParent = nullptr; // where an arrow points at its price
    Object* _discount = nullptr;    // shows while a coupon makes it cheaper:
    Label* _beforeDiscountCost = nullptr;

    const ::BaseLevelUpgrade* BaseLevelUpgrade = nullptr;

    void OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought);
    void OnClosed();
    ::BuyButton& BuyButton() const { return *_buyButton; }
    Object& ArrowParent() const { return *_arrowParent; }

private:
    void UpdateDiscountedState() const;

    friend Container;
    struct Needs {
        MLevelUpgrades& mLevelUpgrades;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(LevelUpgradeRecord, (PooledBehaviour),
                      (_buyButton, _topLabel, _icon, _arrowParent, _discount, _beforeDiscountCost))
