/*
 * Teaches the player to use up a spare top to upgrade another. It begins either straight after the
 * first outfit, within that tutorial's event, or through its own queued event once a loot box
 * screen has closed; both ways end in Begin. From there it goes window, card, card popup, upgrade
 * popup, each step subscribing to the opening of the next. A saved key marks it as ended from the
 * moment it begins.
 */
#include "tutorials/park/UpgradeOutfitTutorial.h"

#include <algorithm>

#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/park/PuttingOnOutfitTutorial.h"
#include "ui/base/MUI.h"

static const TutorialKind<UpgradeOutfitTutorial> upgradeOutfitTutorialKind;

namespace PrefKeys {
static const PrefKey<int> UpgradeOutfitTutorialEnded{"pref_upgrade_outfit_tutorial"};
}

static constexpr int BoxesNeeded = 2; // ever received

void UpgradeOutfitTutorial::Construct() { _lootBoxScreen = _needs->mUI.GetWindow<LootBoxScreen>(); }

bool UpgradeOutfitTutorial::IsNotEnded() const {
    return !_needs->prefsManager.HasKey(PrefKeys::UpgradeOutfitTutorialEnded);
}
void UpgradeOutfitTutorial::ForceEnd() const { _needs->prefsManager.SetInt(PrefKeys::UpgradeOutfitTutorialEnded, 1); }

// A common top that isn't worn, beside the one that it can make better.
bool UpgradeOutfitTutorial::HasCardToSalvage() const {
    const OutfitItem* better = nullptr;
    // Takes the first body item and lets a worn one replace it. With a spare A before a worn B,
    // better ends as B and A can be salvaged; with nothing worn, better stays A and a second,
    // common top is needed.
    for (const auto& item : _needs->mInventory.Items())
        if (item->BodyPart() == OutfitBodyPart::Body && (!better || item->Data.Applied)) better = item.get();
    return std::ranges::any_of(_needs->mInventory.Items(), [better](const auto& item) {
        return item.get() != better && item->BodyPart() == OutfitBodyPart::Body && !item->Data.Applied &&
               item->Rarity() == OutfitRarity::Common;
    });
}

void UpgradeOutfitTutorial::Subscribe() {
    // Whoever has upgraded something already needs no lesson, so the key is set and nothing is
    // subscribed.
    if (_needs->mInventory.IsItemUpgradedOnce()) return ForceEnd();
    const auto isTime = [this] {
        return CanBegin() && _needs->lootBoxInventory.LastLootBoxIndex() >= BoxesNeeded && HasCardToSalvage();
    };
    // The outfit window is still open at this signal, so Begin runs at once and no event is
    // queued.
    Disposable.Add(_needs->puttingOnOutfitTutorial.Finished.SubscribeOnce([this, isTime] {
        if (isTime()) Begin();
    }));
    Disposable.Add(_lootBoxScreen->FinallyClosed.Subscribe([this, isTime] {
        // While the first outfit is still to be put on, this way stays shut and the one above is
        // left to begin.
        if (_needs->mInventory.IsItemUpgradedOnce() || _needs->puttingOnOutfitTutorial.IsNotEnded() || !isTime())
            return;
        // Drops both subscriptions, so that later boxes don't queue the event again.
        Disposable.Clear();
        AddEvent({"UpgradeOutfitTutorial", 70});
    }));
}

void UpgradeOutfitTutorial::StartTutorial() {
    // Checked again because the event may have waited in the queue while the player upgraded
    // something.
    if (_needs->mInventory.IsItemUpgradedOnce()) {
        ForceEnd();
        return End(); // the player was quicker
    }
    Begin();
}

void UpgradeOutfitTutorial::Begin() {
    Disposable.Clear();
    // Saved before anything is shown, so a player who leaves halfway doesn't get the tutorial a
    // second time.
    ForceEnd();
    if (_needs->mInventory.IsItemUpgradedOnce()) return;
    BeginWithWindow();
    const auto openPage = [this] { _uiOutfitsPopup->PagesController().ForceOpenPage(OutfitBodyPart::Body); };
    // The window is open when this follows the first outfit; otherwise the player is led to it,
    // and the card waits until it has opened fully.
    if (_uiOutfitsPopup->IsOpened.Get()) {
        openPage();
        return ShowCard();
    }
    LeadToWindow("tutor_outfit_upgrade", [this, openPage] {
        openPage();
        Disposable.Add(_uiOutfitsPopup->FinallyOpened.SubscribeOnce([this] { ShowCard(); }));
    });
}

void UpgradeOutfitTutorial::ShowCard() {
    const auto& cards = _uiOutfitsPopup->PagesController().UnlockedCards().at(OutfitBodyPart::Body);
    // Prefers the worn top and falls back to the first card. front() needs at least one unlocked
    // body card, which HasCardToSalvage has seen to before the start.
    const auto worn = std::ranges::find_if(cards, &UIOutfitsItemCard::Applied);
    LeadToCard(worn == cards.end() ? *cards.front() : **worn, _uiOutfitsPopup->CardPopup().UpgradeBtn(),
               [this] { OnCardPopupOpened(); });
}

void UpgradeOutfitTutorial::OnCardPopupOpened() {
    PointAt(*_uiOutfitsPopup->CardPopup().UpgradeBtn().Owner().Find<Rect>());
    UIOutfitsUpgradePopup& popup = _uiOutfitsPopup->UpgradePopup();
    // The arrow goes and closing is locked as the popup opens; the spare card is sought only when
    // it has opened fully.
    Disposable.Add(popup.Opened.SubscribeOnce([this, &popup] {
        HideArrow();
        popup.LockCloseButtons(true);
    }));
    Disposable.Add(popup.FinallyOpened.SubscribeOnce([this] { ShowSpareCard(); }));
}

void UpgradeOutfitTutorial::ShowSpareCard() {
    UIOutfitsUpgradePopup& popup = _uiOutfitsPopup->UpgradePopup();
    UIOutfitsItemCard* spare = popup.GetCardForTutorial();
    if (!spare) return UnlockWindow(); // a quick finger has worn it meanwhile
    spare->UnlockInteraction();
    PointAt(spare->MainRectTf());
    // The arrow follows the player's choice: ticking the spare moves it to the upgrade button, and
    // unticking everything moves it back. Both can happen many times, so these are not subscribed
    // once.
    const Subscription ticked = popup.AddedToSalvage.Subscribe([this, &popup] { PointAt(popup.UpgradeButtonRect()); });
    const Subscription unticked = popup.NothingTicked.Subscribe([this, spare] { PointAt(spare->MainRectTf()); });
    Disposable.Add(ticked);
    Disposable.Add(unticked);
    Disposable.Add(popup.Upgraded.SubscribeOnce([this, ticked, unticked] {
        // Without this the two handlers could still move the arrow after the upgrade is done.
        ticked.End();
        unticked.End();
        OutfitUpgraded.Raise();
        UnlockWindow();
    }));
}
