#pragma once
#include "meta/cards/MetaInventory.h"
#include "ui/elements/InnerPopup.h"

class AbilityInfoPopup;
class Button;
class CanvasGroup;
class CardUpgradePopup;
class GameStats;
class Label;
class MetaCardUI;
class Panel;
class Rect;
class SparkleBurst;
class Texts;
class Tweens;

// An idea, close: what it does, and what the next level costs.
class CardPreviewPopup : public InnerPopup {
public:
    Ref<MetaCardUI> _cardUI;
    Ref<Label> _header, _allProfitLabel, _level;
    Ref<Label> _nextPower, _nextProfit; // what one more level adds
    Ref<Label> _copiesText;
    Ref<Panel> _copiesFilling;
    Ref<Button> _starUpgradeBtn, _upgradeBtn, _allProfitInfo;
    Ref<Object> _starUpgradeBtnMarker;
    Ref<Label> _price;
    Ref<CanvasGroup> _notifier; // more money wouldn't help: it needs a star first
    Ref<CardUpgradePopup> _upgradePopup;
    Ref<AbilityInfoPopup> _abilityInfoPopup;
    Ref<SparkleBurst> _splash; // round a card that grew

    Signal<> Opened;
    Signal<bool> Upgraded; // whether a further level can be paid

    void SwitchUpgradeLocked(bool isLocked); // by a lesson, as the next
    void SwitchStarUpgradeLocked(bool isLocked);
    bool IsStarUpgradeLocked() const { return _isStarUpgradeLocked; }

    void Wake() override;
    void Open(const MetaInventory::Card& card);
    CardUpgradePopup& UpgradePopup() const { return *_upgradePopup; }
    const Rect& UpgradeBtnRect() const;
    const Rect& StarUpgradeBtnRect() const;

private:
    void OnClosed() override { _lifetimeDisposables.Clear(); }
    void UpdateStats() const;
    void UpdatePrice() const;
    void Upgrade();
    void TryShowNotifier() const;
    void CelebrateStar() const;

    friend Container;
    struct Needs {
        MetaInventory& metaInventory;
        const GameStats& gameStats;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    MetaInventory::Card _currentCard;
    int _stars = 0; // as shown
    bool _isStarUpgradeLocked = false, _isUpgradeLocked = false;
    Subscriptions _buttons, _lifetimeDisposables; // the latter while it is open
};
BOOST_DESCRIBE_STRUCT(CardPreviewPopup, (InnerPopup),
                      (_cardUI, _header, _allProfitLabel, _level, _nextPower, _nextProfit, _copiesText, _copiesFilling,
                       _starUpgradeBtn, _upgradeBtn, _allProfitInfo, _starUpgradeBtnMarker, _price, _notifier,
                       _upgradePopup, _abilityInfoPopup, _splash))
