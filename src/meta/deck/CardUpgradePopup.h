#pragma once
#include "meta/cards/MetaInventory.h"
#include "ui/elements/InnerPopup.h"

class Button;
class Label;
class MetaCardUI;
class Rect;
class StarsUI;
class Texts;
class Tweens;

// Makes a star of an idea's copies: now and then, side by side.
class CardUpgradePopup : public InnerPopup {
public:
    Ref<MetaCardUI> _cardNow, _cardNext;
    Ref<Label> _maxLevel, _maxLevelNext, _ability, _abilityNext;
    Ref<Label> _powerEach, _powerEachNext; // what a level adds: an idea of level 1 gains nothing else at once
    Ref<Label> _cardsAmount;               // copies: there are, and it takes
    Color _green{0, 0.6f, 0, 1}, _red{1, 0, 0, 1};
    Ref<Button> _upgradeBtn;

    Signal<> Opening, Upgrading;

    void Wake() override;
    void Open(const MetaInventory::Card& card);
    void SwitchUpgradeLocked(bool isLocked); // by a lesson
    const Rect& UpgradeBtnRect() const;

private:
    void UpdateStats() const;
    void Upgrade();

    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        MetaInventory& metaInventory;
        Texts& texts;
    };
    Given<Needs> _needs;
    MetaInventory::Card _currentCard;
    bool _isUpgradeLocked = false;
    Subscriptions _buttons;
};
BOOST_DESCRIBE_STRUCT(CardUpgradePopup, (InnerPopup),
                      (_cardNow, _cardNext, _maxLevel, _maxLevelNext, _ability, _abilityNext, _powerEach,
                       _powerEachNext, _cardsAmount, _green, _red, _upgradeBtn))
