/*
 * Declares the wardrobe window, which owns the card generator and the subscriptions that keep
 * cards, slots and inventory in step. The public part serves the outside: signals for the stages
 * of opening and closing, targets for flying rewards, and locks for tutorials. The private
 * handlers are reached through inventory events and taps, and they rely on Wake having run,
 * because it creates the generator and initialises the parts.
 */
#pragma once
#include <memory>
#include <optional>

#include "outfits/cards/UIOutfitsCardsGenerator.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class Button;
class Graphic;
class ItemBlueprint;
class MInventory;
class MoneyUI;
class OutfitItem;
class OutfitsConfig;
class PrefsManager;
class Random;
class SparkleBurst;
class TextField;
class Texts;
class UIOutfitsCardPopup;
class UIOutfitsExtraLevelsPopup;
class UIOutfitsForgePopup;
class UIOutfitsLockedCardPopup;
class UIOutfitsPagesController;
class UIOutfitsPreview;
class UIOutfitsSlotsController;
class UIOutfitsUpgradePopup;

// "Outfits", the wardrobe: what the player's worker wears, what else the player owns, and what there is to find. It
// follows the inventory from its first opening on, open or not.
class UIOutfitsPopup : public Window, public IMovablePointOwner, public IAnimatorTarget {
public:
    using Super = Window;
    Ref<Rect> _movablePoint;
    Ref<UIOutfitsPagesController> _pagesController;
    Ref<UIOutfitsSlotsController> _slotsController;
    Ref<UIOutfitsCardPopup> _cardPopup;
    Ref<UIOutfitsLockedCardPopup> _lockedCardPopup;
    Ref<UIOutfitsUpgradePopup> _upgradePopup;
    Ref<UIOutfitsExtraLevelsPopup> _extraLevelsPopup;
    Ref<UIOutfitsForgePopup> _forgePopup;
    Ref<UIOutfitsPreview> _preview; // the worker
    // ShowChange runs both through the same motion, so they grow and fade together.
    Ref<Graphic> _flash, _veil;     // behind and before him, as he changes
    Ref<SparkleBurst> _sparkles;
    Ref<Button> _closeButton;
    Ref<TextField> _playerNameInput;
    // Given to the card generator when Wake creates it.
    Ref<Object> _spareCards;
    Ref<::MoneyUI> _moneyUI; // where rewards fly to
    Ref<::GemsUI> _gemsUI;
    Ref<::TicketsUI> _ticketsUI;

    Signal<> FinallyOpened; // it stands still
    // Raised last in OnOpened, when the name is filled in and the pages know of the opening.
    Signal<> OnOpenedEnded; // before it comes
    // Raised last in OnClosed, after the popups below and the pages have been closed.
    Signal<> FinallyClosed;
    // Raised before the card popup is given the item, so a listener runs while that popup still
    // has its former state.
    Signal<std::shared_ptr<OutfitItem>> CardClicking; // before that opens

    UIOutfitsPagesController& PagesController() const { return *_pagesController; }
    UIOutfitsCardPopup& CardPopup() const { return *_cardPopup; }
    UIOutfitsUpgradePopup& UpgradePopup() const { return *_upgradePopup; }
    Rect& MovablePoint() override { return *_movablePoint; }

    Rect* MoneyTarget() override;
    Rect* GemsTarget() override;
    Rect* TicketsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    ::TicketsUI* TicketsUI() override { return _ticketsUI.Get(); }

    // For tutorials: only this item's card and this button of its popup can be used.
    void LockForTutorial(const OutfitItem* exceptionItem, const Button* exceptionButton);
    // Undoes the one lock that UnlockAfterTutorial leaves in place; a tutorial that called
    // LockForTutorial needs both calls to free the window fully.
    void UnlockCloseButton() { SwitchCloseButton(true); }
    void UnlockAfterTutorial(); // all but the close button

    WindowType _windowType() const override { return {"OutfitsPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"InventoryScreen", 35}}; }
    void Wake() override;

private:
    using Item = std::shared_ptr<OutfitItem>;
    using Blueprint = std::shared_ptr<ItemBlueprint>;

    void InitParts();
    void FollowInventory();
    void AddItem(const Item& item);
    void TryRemoveItem(Item item);
    void ForgetItems();
    void ApplyItem(const Item& item);
    // Plays only the light; the change itself is made by ApplyItem before it.
    void ShowChange() const;
    void RemoveAppliedItem(const Item& item);
    void AddBlueprint(const Blueprint& blueprint);
    void RemoveBlueprint(Blueprint blueprint);
    void ForgetBlueprints();
    void OpenCardPopup(const Item& item);
    void OpenLockedCardPopup(const OutfitItemConfig& config);
    void OpenShop();
    void SwitchCloseButton(bool on);

    void FadeIn() override;
    void OnOpened() override;
    void OnClosed() override;
    void SubscribeEvents() override;

    friend Container;
    struct Needs {
        MInventory& mInventory;
        const OutfitsConfig& outfitsConfig;
        Templates& templates;
        PrefsManager& prefsManager;
        Random& random;
        Texts& texts;
    };
    Given<Needs> _needs;
    // Empty until Wake fills it, since it needs the templates and _spareCards; no card can be made
    // or given back before that.
    std::optional<UIOutfitsCardsGenerator> _cardsGenerator;
    // Holds what must last beyond one opening, while subscriptions for the open window go to
    // _openedDisposable. Members are destroyed in reverse order, so this one goes before the
    // generator that its callbacks use.
    Subscriptions _lifetime;
};
// Boost.Describe sees only the members named here, so a reference that is added or renamed above
// has to be changed in this list as well.
BOOST_DESCRIBE_STRUCT(UIOutfitsPopup, (),
                      (_movablePoint, _pagesController, _slotsController, _cardPopup, _lockedCardPopup, _upgradePopup,
                       _extraLevelsPopup, _forgePopup, _preview, _flash, _veil, _sparkles, _closeButton,
                       _playerNameInput, _spareCards, _moneyUI, _gemsUI, _ticketsUI))
