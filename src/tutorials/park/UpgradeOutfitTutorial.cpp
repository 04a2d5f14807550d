#include "tutorials/park/UpgradeOutfitTutorial.h"

#include <algorithm>
#include <set>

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

// Common tops of which another one stays, and enough of them for a level: nobody is led to give a piece away for
// nothing.
bool UpgradeOutfitTutorial::HasCardToSalvage() const {
    std::vector<std::shared_ptr<OutfitItem>> tops;
    std::ranges::copy_if(_needs->mInventory.Items(), std::back_inserter(tops),
                         [](const auto& item) { return item->BodyPart() == OutfitBodyPart::Body; });
    if (tops.empty()) return false;
    const auto worn = std::ranges::find_if(tops, [](const auto& item) { return item->Data.Applied; });
    const auto better = worn == tops.end() ? tops.front() : *worn;
    std::set<const OutfitItemConfig*> kept{&better->Config};
    std::erase_if(tops, [&](const auto& item) {
        return item == better || item->Rarity() != OutfitRarity::Common || kept.insert(&item->Config).second;
    });
    return _needs->mInventory.CalculateUpgradeOutcome(*better, tops).level > better->Data.Level.Get();
}

void UpgradeOutfitTutorial::Subscribe() {
    if (_needs->mInventory.IsItemUpgradedOnce()) return ForceEnd();
    const auto isTime = [this] {
        return _needs->lootBoxInventory.LastLootBoxIndex() >= BoxesNeeded && HasCardToSalvage();
    };
    Disposable.Add(_needs->puttingOnOutfitTutorial.Finished.SubscribeOnce([this, isTime] {
        if (isTime()) Begin();
    }));
    Disposable.Add(_lootBoxScreen->FinallyClosed.Subscribe([this, isTime] {
        if (_needs->mInventory.IsItemUpgradedOnce() || _needs->puttingOnOutfitTutorial.IsNotEnded() || !isTime())
            return;
        Disposable.Clear();
        AddEvent({"UpgradeOutfitTutorial", 70});
    }));
}

void UpgradeOutfitTutorial::StartTutorial() {
    if (_needs->mInventory.IsItemUpgradedOnce()) {
        ForceEnd();
        return EndEvent(); // the player was quicker
    }
    Begin();
    EndWithWindow();
}

void UpgradeOutfitTutorial::Begin() {
    Disposable.Clear();
    ForceEnd();
    if (_needs->mInventory.IsItemUpgradedOnce()) return;
    const auto openPage = [this] { _uiOutfitsPopup->PagesController().ForceOpenPage(OutfitBodyPart::Body); };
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
    const auto worn = std::ranges::find_if(cards, &UIOutfitsItemCard::Applied);
    LeadToCard(worn == cards.end() ? *cards.front() : **worn, _uiOutfitsPopup->CardPopup().UpgradeBtn(),
               [this] { OnCardPopupOpened(); });
    LetLeave();
}

// Whoever would rather keep the pieces can go at any step, or look at others.
void UpgradeOutfitTutorial::LetLeave() {
    _uiOutfitsPopup->UnlockCloseButton();
    _uiOutfitsPopup->UnlockAfterTutorial();
    const auto leave = [this] { HideArrow(); };
    Disposable.Add(_uiOutfitsPopup->PagesController().PageOpened.Subscribe([leave](PageContentType) { leave(); }));
    for (const auto* change : {&_needs->mInventory.AppliedItems().Added, &_needs->mInventory.AppliedItems().Removed})
        Disposable.Add(change->Subscribe([leave](OutfitBodyPart, const auto&) { leave(); }));
    Disposable.Add(_uiOutfitsPopup->Closed1.SubscribeOnce(leave));
    for (const OutfitPopupBase* popup :
         std::initializer_list<const OutfitPopupBase*>{&_uiOutfitsPopup->CardPopup(), &_uiOutfitsPopup->UpgradePopup()})
        for (const Ref<Button>& close : popup->_closeButtons) Disposable.Add(close->Clicked.Subscribe(leave));
}

void UpgradeOutfitTutorial::OnCardPopupOpened() {
    PointAt(*_uiOutfitsPopup->CardPopup().UpgradeBtn().Owner().Find<Rect>());
    UIOutfitsUpgradePopup& popup = _uiOutfitsPopup->UpgradePopup();
    Disposable.Add(popup.Opened.SubscribeOnce([this] { HideArrow(); }));
    Disposable.Add(popup.FinallyOpened.SubscribeOnce([this] { ShowSpareCard(); }));
}

void UpgradeOutfitTutorial::ShowSpareCard() {
    UIOutfitsUpgradePopup& popup = _uiOutfitsPopup->UpgradePopup();
    UIOutfitsItemCard* spare = popup.GetCardForTutorial();
    if (!spare) return; // the player has opened another piece
    Disposable.Add(popup.Upgraded.SubscribeOnce([this] {
        OutfitUpgraded.Raise();
        HideArrow();
    }));
    LeadToSpare(*spare);
}

void UpgradeOutfitTutorial::LeadToSpare(UIOutfitsItemCard& spare) {
    PointAt(spare.MainRectTf());
    Disposable.Add(_uiOutfitsPopup->UpgradePopup().AddedToSalvage.SubscribeOnce([this] { OnSpareChosen(); }));
}

// One common piece makes no level yet: a second one goes in, too, if there is one.
void UpgradeOutfitTutorial::OnSpareChosen() {
    if (_needs->mInventory.IsItemUpgradedOnce()) return; // the player was content with less
    const UIOutfitsUpgradePopup& popup = _uiOutfitsPopup->UpgradePopup();
    if (UIOutfitsItemCard* another = popup.BringsLevel() ? nullptr : popup.GetCardForTutorial())
        return LeadToSpare(*another);
    PointAt(popup.UpgradeButtonRect());
}
