#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"

class AnimatableLock;
class BaseLevelUpgrade;
class BuyButton;
class CanvasGroup;
class KindCard;
class Label;
class LevelUpgradeIcon;
class MLevelUpgrades;
class MPool;
class MetaInventory;
class Panel;
class Rect;
class Texts;
class Tweens;
class UpgradeFeast;
struct LevelStats;

// An upgrade in the list: what it is, and what it costs.
class LevelUpgradeRecord : public PooledBehaviour {
public:
    ::BuyButton* _buyButton = nullptr;
    Label* _topLabel = nullptr;
    Object* _iconParent = nullptr;  // its picture hangs there
    Object* _arrowParent = nullptr; // where an arrow points at its price
    Object* _discount = nullptr;    // shows while a coupon makes it cheaper:
    Label* _beforeDiscountCost = nullptr;
    CanvasGroup* _priceView = nullptr;                      // can't be seen through the sign that is there instead
    CanvasGroup* _lockedView = nullptr;                     // over all of it while it needs power:
    Label *_requiredLabel = nullptr, *_lackLabel = nullptr; // how much, and of what
    AnimatableLock* _animatableLock = nullptr;
    Rect* _blink = nullptr; // shines over it once it is unlocked and can be paid:
    float _blinkTravel = 0; // units from its middle, before and behind it
    KindCard* _kind = nullptr;
    float _growth = 0; // of what stands at the top, units: it and its picture
    CanvasGroup* _whole = nullptr;
    Object* _bought = nullptr; // a tick that comes down in place of its price, as it leaves:
    Panel* _flash = nullptr;   // behind its texts
    Panel* _ring = nullptr;    // runs out from the tick as it lands, with one of these:
    TemplateOf<UpgradeFeast> _smallFeast, _bigFeast, _greatFeast; // the last if it makes something 100 times better

    const ::BaseLevelUpgrade* BaseLevelUpgrade = nullptr;

    void OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought);
    void OnClosed();
    // Bought: it is stamped on top of the list, darts off, and returns to the pool.
    void Leave(Object& list);
    void TakePlaceOfBought();          // which still covers it: it shows as that leaves
    float LowerEdge() const;           // units, in the list
    void CloseUpFrom(float lowerEdge); // to its new place, since one before it was bought
    void SetLarge(bool isLarge);       // it is one of the next, and stands out
    void UpdateLockedState();
    void AnimateUnlock();    // its lock springs open
    bool NeedsPower() const; // more than there is, or it hasn't opened yet
    ::BuyButton& BuyButton() const { return *_buyButton; }
    Object& ArrowParent() const { return *_arrowParent; }

private:
    std::string WhatItDoes() const;
    std::string Gain() const; // in a word: "x2"; or none
    void UpdateDiscountedState() const;
    void ShowWhetherItIsWithinReach() const;
    void Shine(double seconds) const;
    void ShowBought(bool isBought) const;
    void DartOff(float screen, float from); // units: how wide that is, and where on it
    void Stamp(Object& list);
    void Land(Object& list);
    void GiveWay(Object& list) const;
    void Celebrate();
    TemplateOf<UpgradeFeast> Feast() const;

    friend Container;
    struct Needs {
        MLevelUpgrades& mLevelUpgrades;
        MPool& mPool;
        const MetaInventory& metaInventory;
        const LevelStats& levelStats;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<LevelUpgradeIcon> _icon;
    Ref<UpgradeFeast> _feast;
    Tween _unlocking;
    bool _isLarge = false;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(LevelUpgradeRecord, (PooledBehaviour),
                      (_buyButton, _topLabel, _iconParent, _arrowParent, _discount, _beforeDiscountCost, _priceView,
                       _lockedView, _requiredLabel, _lackLabel, _animatableLock, _blink, _blinkTravel, _kind, _growth,
                       _whole, _bought, _flash, _ring, _smallFeast, _bigFeast, _greatFeast))
