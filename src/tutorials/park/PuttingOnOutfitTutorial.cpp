#include "tutorials/park/PuttingOnOutfitTutorial.h"

#include <algorithm>
#include <cmath>

#include "core/texts/Texts.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/popups/BuffsDescriptionSetter.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/park/STutorial.h"
#include "ui/base/MUI.h"

static const TutorialKind<PuttingOnOutfitTutorial> puttingOnOutfitTutorialKind;

namespace PrefKeys {
static const PrefKey<int> OutfitTutorialEnded{"Pref_Outfit_Tutorial_Ended"};
}

void PuttingOnOutfitTutorial::Construct() { _lootBoxScreen = _needs->mUI.GetWindow<LootBoxScreen>(); }

bool PuttingOnOutfitTutorial::IsNotEnded() const { return !_needs->prefsManager.HasKey(PrefKeys::OutfitTutorialEnded); }
void PuttingOnOutfitTutorial::ForceEnd() const { _needs->prefsManager.SetInt(PrefKeys::OutfitTutorialEnded, 1); }

bool PuttingOnOutfitTutorial::HasItemFor(OutfitBodyPart part) const {
    return std::ranges::any_of(_needs->mInventory.Items(),
                               [part](const auto& item) { return item->BodyPart() == part; });
}

void PuttingOnOutfitTutorial::Subscribe() {
    if (_needs->mInventory.IsItemAppliedOnce()) return ForceEnd();
    Disposable.Add(_lootBoxScreen->FinallyClosed.Subscribe([this] {
        if (_needs->mInventory.IsItemAppliedOnce() || !CanBegin() || !HasItemFor(OutfitBodyPart::Head) ||
            !HasItemFor(OutfitBodyPart::Body))
            return;
        Disposable.Clear();
        AddEvent({"PuttingOnOutfitTutorial", 70});
    }));
}

void PuttingOnOutfitTutorial::StartTutorial() {
    ForceEnd();
    if (_needs->mInventory.IsItemAppliedOnce()) return End(); // the player was quicker
    BeginWithWindow();
    LeadToWindow("tutor_outfit_wear", [this] {
        WindowOpened.Raise();
        Disposable.Add(_uiOutfitsPopup->FinallyOpened.SubscribeOnce([this] { ShowCard(OutfitBodyPart::Head); }));
    });
}

void PuttingOnOutfitTutorial::ShowCard(OutfitBodyPart part) {
    const UIOutfitsItemCard& card = *_uiOutfitsPopup->PagesController().UnlockedCards().at(part).front();
    const auto item = card.Item();
    LeadToCard(card, _uiOutfitsPopup->CardPopup().UseBtn(), [this, item] { OnPopupOpened(item); });
}

void PuttingOnOutfitTutorial::OnPopupOpened(const std::shared_ptr<OutfitItem>& item) {
    const OutfitBodyPart part = item->BodyPart();
    UIOutfitsCardPopup& popup = _uiOutfitsPopup->CardPopup();
    if (item->Data.Applied) {
        popup.Close();
        return OnItemWorn(part);
    }
    PointAt(*popup.UseBtn().Owner().Find<Rect>());
    Disposable.Add(popup.Applied.SubscribeOnce([this, part](const auto&) { OnItemWorn(part); }));
}

void PuttingOnOutfitTutorial::OnItemWorn(OutfitBodyPart part) {
    OutfitPutOn.Raise();
    HideArrow();
    part == OutfitBodyPart::Head ? LeadToBodyPage() : Finish();
}

void PuttingOnOutfitTutorial::LeadToBodyPage() {
    UIOutfitsPagesController& pages = _uiOutfitsPopup->PagesController();
    const auto tab = std::ranges::find(pages.PageButtons(), PageContentType::BodyItems, &PageButton::ContentType);
    _arrow = _mainTutorial.ShowArrowAt(*tab->Button->Owner().Find<Rect>(), *_uiOutfitsPopup); // below it are hats
    pages.LockAllPagesForTutorial();
    pages.LockPagesButtons();
    pages.UnlockPagesButton(OutfitBodyPart::Body);
    Disposable.Add(pages.PageOpened.SubscribeOnce([this](PageContentType) { ShowCard(OutfitBodyPart::Body); }));
}

void PuttingOnOutfitTutorial::Finish() {
    UnlockWindow();
    Disposable.Add(_uiOutfitsPopup->FinallyClosed.SubscribeOnce([this] { TellProfit(); }));
    Finished.Raise();
}

void PuttingOnOutfitTutorial::TellProfit() const {
    static constexpr double Seconds = 5;
    const float profit =
        BuffsDescriptionSetter::GetAllProfitPercent(_needs->mInventory.WornItems(), _needs->outfitsConfig);
    _needs->sTutorial.ShowDialogueBubble(_needs->texts.Get("tutor_outfit_profits", std::lrintf(profit)), Seconds);
}
