/*
 * Mirrors the inventory as cards on pages and items in slots, and links the popups that open from
 * them. Wake builds the parts, adds what the inventory holds already and only then subscribes to
 * its changes, so from there on each item, blueprint or worn piece that comes or goes has one
 * handler here. A tapped card leads to the card, forge or locked card popup, and the last of these
 * can lead on to the shop. Opening and closing only refresh the name, the pages and the popups
 * below; the cards stay.
 */
#include "outfits/window/UIOutfitsPopup.h"

#include <algorithm>

#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextField.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/shop/window/ShopButton.h"
#include "outfits/cards/UIOutfitsBlueprintCard.h"
#include "outfits/cards/UIOutfitsLockedCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/popups/UIOutfitsExtraLevelsPopup.h"
#include "outfits/popups/UIOutfitsForgePopup.h"
#include "outfits/popups/UIOutfitsLockedCardPopup.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "outfits/window/PlayerName.h"
#include "outfits/window/UIOutfitsSlotsController.h"
#include "outfits/worn/UIOutfitsPreview.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/elements/ButtonUpscaler.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<UIOutfitsPopup> uIOutfitsPopupKind;

Rect* UIOutfitsPopup::MoneyTarget() { return &_moneyUI->MoneyParentRect(); }
Rect* UIOutfitsPopup::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
Rect* UIOutfitsPopup::TicketsTarget() { return _ticketsUI->Icon().Owner().Find<Rect>(); }

// Its cards

void UIOutfitsPopup::Wake() {
    // The generator comes first, since all the cards added below are made by it.
    _cardsGenerator.emplace(_needs->templates, *_spareCards);
    InitParts();
    _pagesController->AddLockedCards(_cardsGenerator->GenerateLockedCards(
        _needs->outfitsConfig.GetAllItems(), [this](const OutfitItemConfig& piece) { OpenLockedCardPopup(piece); }));
    const MInventory& inventory = _needs->mInventory;
    for (const Blueprint& blueprint : inventory.Blueprints()) AddBlueprint(blueprint);
    for (const Item& item : inventory.Items()) AddItem(item);
    // Calling ApplyItem directly puts the worn items on without the light of ShowChange, which
    // belongs to later changes.
    for (const auto& [part, item] : inventory.AppliedItems()) ApplyItem(item);
    // The subscriptions tell only of changes from now on, so the present contents had to be added
    // by hand before them.
    FollowInventory();
    _lifetime.Add(_lockedCardPopup->ShopWanted.Subscribe([this] { OpenShop(); }));
}

void UIOutfitsPopup::InitParts() {
    _pagesController->Init();
    // The popups form a chain: the card popup is handed the upgrade popup, which in turn is handed
    // the pages and the popup for extra levels.
    _upgradePopup->Init(*_pagesController, *_extraLevelsPopup);
    _cardPopup->Init(*_upgradePopup);
    _slotsController->Init([this](const Item& item) { OpenCardPopup(item); });
}

void UIOutfitsPopup::FollowInventory() {
    const MInventory& inventory = _needs->mInventory;
    _lifetime.Add(inventory.Items().Reset.Subscribe([this] { ForgetItems(); }));
    _lifetime.Add(inventory.Items().Added.Subscribe([this](const Item& item, int) { AddItem(item); }));
    _lifetime.Add(inventory.Items().Removed.Subscribe([this](const Item& item, int) { TryRemoveItem(item); }));
    _lifetime.Add(inventory.Blueprints().Reset.Subscribe([this] { ForgetBlueprints(); }));
    _lifetime.Add(inventory.Blueprints().Added.Subscribe([this](const Blueprint& plan, int) { AddBlueprint(plan); }));
    _lifetime.Add(
        inventory.Blueprints().Removed.Subscribe([this](const Blueprint& plan, int) { RemoveBlueprint(plan); }));
    _lifetime.Add(inventory.AppliedItems().Added.Subscribe([this](OutfitBodyPart, const Item& item) {
        ApplyItem(item);
        // The inventory may change while the window is closed; the slots and cards follow then
        // too, but without the light.
        if (IsOpened.Get()) ShowChange();
    }));
    _lifetime.Add(inventory.AppliedItems().Removed.Subscribe(
        [this](OutfitBodyPart, const Item& item) { RemoveAppliedItem(item); }));
}

void UIOutfitsPopup::AddItem(const Item& item) {
    UIOutfitsItemCard& card = _cardsGenerator->GenerateCard();
    card.Init(item, [this](const Item& tapped) { OpenCardPopup(tapped); });
    _pagesController->AddItemCard(card);
}

// The item is taken by value because ForgetItems passes the one its card holds, and it is still
// needed here after that card has gone back to the generator.
void UIOutfitsPopup::TryRemoveItem(Item item) {
    if (UIOutfitsItemCard* card = _pagesController->TryRemoveItem(*item)) _cardsGenerator->ReturnCard(*card);
    const auto& left = _pagesController->UnlockedCards().at(item->BodyPart());
    // A locked card returns only when the last owned piece of that set and body part has gone.
    // With two equal hats, removing the first adds nothing and removing the second brings the
    // locked card back.
    if (std::ranges::find(left, item->Set(), &UIOutfitsItemCard::Set) != left.end()) return;
    _pagesController->AddLockedCard(_cardsGenerator->GenerateLockedCard(
        item->Config, [this](const OutfitItemConfig& piece) { OpenLockedCardPopup(piece); }));
}

// Another player's inventory takes the place of this one: it tells of no removals.
void UIOutfitsPopup::ForgetItems() {
    // This has to be a copy: each removal changes the lists of the pages controller, which would
    // upset a loop running over them.
    const auto all = _pagesController->UnlockedCards();
    for (const auto& [part, cards] : all)
        for (const UIOutfitsItemCard* card : cards) TryRemoveItem(card->Item());
}

void UIOutfitsPopup::ForgetBlueprints() {
    const auto all = _pagesController->Blueprints();
    for (const auto& [part, cards] : all)
        for (const UIOutfitsBlueprintCard* card : cards) RemoveBlueprint(card->Blueprint());
}

void UIOutfitsPopup::ApplyItem(const Item& item) {
    _slotsController->AddItem(item);
    _pagesController->ApplyItem(*item);
}

// Light gathers round him and hides how he changes, as outfits/Preview says when.
void UIOutfitsPopup::ShowChange() const {
    // Counted from the change, the light starts to gather at 0.16 s, is full at 0.36 s and has
    // faded by 0.91 s. The sparkles start at 0.36 s, as the light is at its fullest.
    static constexpr double CardCloses = 0.16, Gathers = 0.2, Fades = 0.55; // seconds; the card lies over him
    for (Graphic* light : {_flash.Get(), _veil.Get()}) {
        Object& object = light->Owner();
        // A second change may come while the first still glows. The tint moves on the light and
        // the scale on its object, so both are stopped before they are set back to their starting
        // values.
        Moving().Kill(*light);
        Moving().Kill(object);
        light->_tint.a = 0;
        object.SetLocalScale(Vec3(0.3f));
        const Sequence run = Moving().InOrder();
        run.Pause(CardCloses);
        run.Append(FadeTo(Moving(), *light, 1, Gathers).With(Ease::OutQuad));
        // Join lets the growth run alongside the fade in, so the two together take 0.2 s and not
        // 0.4 s.
        run.Join(Moving().Scale(object, Vec3(1), Gathers).With(Ease::OutBack));
        run.Append(FadeTo(Moving(), *light, 0, Fades).With(Ease::OutSine));
        run.On(*light);
    }
    Moving().Wait(CardCloses + Gathers).Then([this] { _sparkles->Play(); }).On(*_sparkles);
}

void UIOutfitsPopup::RemoveAppliedItem(const Item& item) {
    _slotsController->RemoveItem(*item);
    _pagesController->RemoveAppliedItem(*item);
}

void UIOutfitsPopup::AddBlueprint(const Blueprint& blueprint) {
    UIOutfitsBlueprintCard& card = _cardsGenerator->GenerateBlueprint();
    card.Init(blueprint, [this](const Blueprint& tapped) { _forgePopup->Open(tapped); });
    _pagesController->AddBlueprintCard(card);
}

// By value for the same reason as in TryRemoveItem: ForgetBlueprints passes what the card itself
// holds.
void UIOutfitsPopup::RemoveBlueprint(Blueprint blueprint) {
    if (auto* card = _pagesController->TryRemoveBlueprint(*blueprint)) _cardsGenerator->ReturnCard(*card);
}

void UIOutfitsPopup::OpenCardPopup(const Item& item) {
    CardClicking.Raise(item);
    _cardPopup->SetItem(item);
    _cardPopup->Open();
}

void UIOutfitsPopup::OpenLockedCardPopup(const OutfitItemConfig& config) {
    Container& scene = In().container;
    // The way to the shop is offered only where the scene has a shop button whose tutorial is
    // over. Has is asked first, so that Get isn't reached in a scene without one.
    _lockedCardPopup->Open(config, true, scene.Has<ShopButton>() && scene.Get<ShopButton>().IsTutorialEnded());
}

// Both windows close before the shop opens. The shop button is fetched without a test here;
// OpenLockedCardPopup does the testing and hands the result to the popup that raises ShopWanted.
void UIOutfitsPopup::OpenShop() {
    _lockedCardPopup->Close();
    Close();
    In().container.Get<ShopButton>().OpenShop();
}

// Coming and going

void UIOutfitsPopup::OnOpened() {
    Window::OnOpened();
    // The name is read again at every opening, and the first one may store a made-up name on the
    // way.
    _playerNameInput->SetText(LoadPlayerName(_needs->prefsManager, _needs->texts, _needs->random));
    _pagesController->OnOpened();
    OnOpenedEnded.Raise();
}

void UIOutfitsPopup::SubscribeEvents() {
    _openedDisposable.Add(_closeButton->Clicked.Subscribe([this] { CloseByFade(); }));
    // While the upgrade popup is open the window's own close button is hidden, so the window can't
    // be closed by it from underneath.
    _openedDisposable.Add(_upgradePopup->Opened.Subscribe([this] { _closeButton->Owner().SetActive(false); }));
    _openedDisposable.Add(_upgradePopup->Closed.Subscribe([this] { _closeButton->Owner().SetActive(true); }));
    _openedDisposable.Add(_playerNameInput->Changed.Subscribe(
        [this](const std::string& name) { SavePlayerName(_needs->prefsManager, name); }));
}

void UIOutfitsPopup::FadeIn() {
    // FinallyOpened waits for the end of the animation, unlike OnOpenedEnded, which OnOpened
    // raises itself.
    Owner().Find<UIPopupAnimator>()->PlayOpenAnimation().Then([this] { FinallyOpened.Raise(); });
}

void UIOutfitsPopup::OnClosed() {
    Window::OnClosed();
    for (OutfitPopupBase* popup : Owner().FindAllBelow<OutfitPopupBase>())
        popup->Close(); // it may be left from outside
    _pagesController->OnClosed();
    FinallyClosed.Raise();
}

// For tutorials

void UIOutfitsPopup::SwitchCloseButton(bool on) {
    _closeButton->SetInteractable(on);
    // The upscaler is optional. Where there is one, it is locked along with the button, so that
    // the two agree.
    if (auto* upscaler = _closeButton->Owner().Find<ButtonUpscaler>()) upscaler->_isLocked = !on;
}

// Everything is locked first and the exceptions are opened afterwards; the other way round the
// general locks would cover them again. Without an item no page button or card is freed, though
// the button passed on still goes to the card popup.
void UIOutfitsPopup::LockForTutorial(const OutfitItem* exceptionItem, const Button* exceptionButton) {
    SwitchCloseButton(false);
    _pagesController->LockAllPagesForTutorial();
    _pagesController->LockPagesButtons();
    _slotsController->LockForTutorial();
    _cardPopup->LockForTutorial(exceptionButton);
    _preview->LockForTutorial();
    if (!exceptionItem) return;
    _pagesController->UnlockPagesButton(exceptionItem->BodyPart());
    _pagesController->UnlockCardForTutorial(*exceptionItem);
}

void UIOutfitsPopup::UnlockAfterTutorial() {
    _pagesController->UnlockAfterTutorial();
    _slotsController->UnlockAfterTutorial();
    _cardPopup->UnlockAfterTutorial();
    _preview->UnlockAfterTutorial();
    // LockForTutorial doesn't touch these buttons; a lock put on them elsewhere during a tutorial
    // ends here too.
    _upgradePopup->LockCloseButtons(false);
}
