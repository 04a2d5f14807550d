#pragma once
#include <optional>

#include "outfits/inventory/MInventory.h"
#include "outfits/popups/CardPopupBase.h"
#include "outfits/popups/OutfitLevelBonus.h"

class LayoutGroup;
class MRemoteConfig;
class MVibration;
class OutfitLevelPreview;
class PrefsManager;
class Rect;
class ToggleUIElement;
class UIOutfitsExtraLevelsPopup;
class UIOutfitsItemCard;
class UIOutfitsPagesController;
class UIRewardedButton;

// Makes a piece better with others that the player can do without. It borrows their cards from the pages.
class UIOutfitsUpgradePopup : public CardPopupBase {
public:
    using Super = CardPopupBase;
    using Cards = std::vector<UIOutfitsItemCard*>;

    Ref<Button> _upgradeButton;
    Ref<Label> _upgradeText; // what the button does with what is ticked
    Ref<LayoutGroup> _salvagedItemsParent;
    Ref<Label> _salvagedDescription;
    Ref<Object> _nothingToSalvage; // in the place of the cards
    Ref<OutfitLevelPreview> _levelPreview;
    Ref<Label> _extraLevelOnButton;        // what it brings, beside the next one:
    Ref<UIRewardedButton> _getExtraButton; // for twice the levels
    Ref<Label> _extraLevelOnRewarded;
    Ref<Object> _shielding; // with the switch, which keeps the best piece of each set from being used up
    Ref<ToggleUIElement> _switchButton;

    Signal<> Opened, Closed;
    Signal<> AddedToSalvage; // a card was ticked
    Signal<> NothingTicked;  // any more
    Signal<> Upgraded;

    void Init(UIOutfitsPagesController& pagesController, UIOutfitsExtraLevelsPopup& extraLevelsPopup);
    void SetItem(const Item& item) override;

    // What can go into this piece: others for the same part of the body that aren't worn.
    Cards CardsForSalvage(const OutfitItem& item) const;
    bool HasBorrowedCards() const { return !_cardsForSalvage.empty(); }

    UIOutfitsItemCard* GetCardForTutorial() const; // a common one
    Rect& UpgradeButtonRect() const;

private:
    void OnOpened() override;
    void OnClosed() override;

    void SelectCard(UIOutfitsItemCard& card);
    Cards WorthKeeping(const Cards& cards, const OutfitItem& item) const;
    void Shield(bool isOn);
    void UpdateView();
    void UpdateButton(const std::vector<Item>& salvaged, const MInventory::Outcome& outcome);
    bool IsPaying() const; // an ad is on its way: until then nothing changes

    std::vector<Item> TakeSelectedItems(); // their cards go with them
    void Upgrade();
    void UpgradeExtra();
    void OnUpgraded();

    friend Container;
    struct Needs {
        MInventory& mInventory;
        MVibration& mVibration;
        Texts& texts;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    UIOutfitsPagesController* _pagesController = nullptr;
    UIOutfitsExtraLevelsPopup* _extraLevelsPopup = nullptr;
    std::optional<OutfitLevelBonus> _levelBonus;
    Cards _cardsForSalvage, _selectedCards; // as the page has them; in the order of ticking
    int _targetExtraLevel = 1;              // that the ad would bring
    bool _isShielded = false;               // until the player wants it
    bool _pingedPerShow = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsUpgradePopup, (CardPopupBase),
                      (_upgradeButton, _upgradeText, _salvagedItemsParent, _salvagedDescription, _nothingToSalvage,
                       _levelPreview, _extraLevelOnButton, _getExtraButton, _extraLevelOnRewarded, _shielding,
                       _switchButton))
