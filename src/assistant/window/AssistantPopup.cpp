/*
 * Runs the window where a candidate is chosen, and where later the current one is shown at work or
 * asks to stay. Plates and outfits share their order, and the controller's AssistantIndex says
 * which plate is in front, so the controller must have moved on before ChangeAssistantIndex or
 * ForceSetIndex is called. Both end up in FollowCurrentPlate, which ties the window's signals to
 * that plate. _extended links the views with closing: if it is still set, OnClosed raises
 * LetGoClicked.
 */
#include "assistant/window/AssistantPopup.h"

#include "assistant/candidates/AssistantItemsController.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantBadge.h"
#include "assistant/window/AssistantInvitePlate.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/popups/OutfitPiecePopup.h"

static const ContentKind<AssistantPopup> assistantPopupKind;

// The index isn't checked here: it must lie within _plates.
AssistantInvitePlate& AssistantPopup::CurrentPlate() const {
    return *_plates[static_cast<std::size_t>(_needs->assistantItemsController.AssistantIndex())];
}

void AssistantPopup::SetAssistantViews() {
    const AssistantItemsController& candidates = _needs->assistantItemsController;
    SetExtended(false);
    int index = 0;
    for (const AssistantOutfit& outfit : candidates.Outfits()) {
        // There must be a plate for each outfit. Of three plates the one at index 2 is the last,
        // as 2 + 1 == 3.
        const bool isLast = index + 1 == std::ssize(_plates);
        _plates[static_cast<std::size_t>(index)]->Initialize(outfit, index, isLast);
        ++index;
    }
    const AssistantOutfit& best = candidates.Outfits()[static_cast<std::size_t>(candidates.GetBestSetIndex())];
    _bestName->SetText(best.Name);
    _bestAllProfit->SetText(best.ProfitText(_needs->outfitsConfig));
    _bestFace->SetModel(best.Look.it->name);
    _bestBadge->Show(best.GetBadgeType(_needs->outfitsConfig));
    HideBestOffer();
    CurrentPlate().ForceSetPlate(candidates.CurrentOutfit());
    FollowCurrentPlate();
}

void AssistantPopup::FollowCurrentPlate() {
    AssistantInvitePlate& plate = CurrentPlate();
    // Otherwise the plate before would still be heard, and following the same one again would pass
    // its clicks on twice.
    _plateDisposable.Clear();
    // A choice counts once until this runs again, so a second press does nothing; items can be
    // tapped repeatedly.
    _plateDisposable.Add(plate.InviteClicked.SubscribeOnce([this] { Raise(InviteClicked); }));
    _plateDisposable.Add(plate.NextClicked.SubscribeOnce([this] { NextOfferClicked.Raise(); }));
    _plateDisposable.Add(plate.ExtendClicked.SubscribeOnce([this] { Raise(ExtendClicked); }));
    _plateDisposable.Add(plate.ItemClicked.Subscribe([this](const auto& item) { _cardPopup->Show(item); }));
    _plateDisposable.Add(_cardPopup->Left.Subscribe([&plate](OutfitBodyPart bodyPart) { plate.Pose(bodyPart); }));
}

// The window has done its part.
void AssistantPopup::Raise(const Signal<>& choice) {
    // Listeners run before the closing starts. One that calls SetActiveView clears _extended, and
    // OnClosed then raises no LetGoClicked.
    choice.Raise();
    CloseByFade();
}

// Needs an index of at least 1, since the plate before it leaves. With three plates and index 1,
// plate 0 leaves, 1 comes to the front and 2 moves up to place 1; with index 2 none is left
// behind, and the best offer follows.
void AssistantPopup::ChangeAssistantIndex() {
    const int index = _needs->assistantItemsController.AssistantIndex();
    const bool isLast = index + 1 == std::ssize(_plates);
    _plates[static_cast<std::size_t>(index) - 1]->AnimateLeaving();
    CurrentPlate().MoveToActive(_needs->assistantItemsController.CurrentOutfit(), [this, isLast] {
        if (isLast) ShowBestOffer();
    });
    FollowCurrentPlate();
    for (int behind = index + 1; behind < std::ssize(_plates); ++behind)
        _plates[static_cast<std::size_t>(behind)]->MoveToPosition(behind - index);
}

void AssistantPopup::ShowBestOffer() {
    const AssistantItemsController& candidates = _needs->assistantItemsController;
    // When the best one is the card in front there is nothing to win by an ad, so the ad button's
    // view stays hidden and isn't pinged.
    const bool isBestHere = candidates.GetBestSetIndex() == candidates.AssistantIndex();
    Object& view = isBestHere ? *_youHaveBestOfferView : *_inviteBestView;
    view.SetActive(true);
    Moving().Scale(view, Vec3(1), 0.4).From(Vec3(0)).With(Ease::OutBack).After(0.7);
    if (isBestHere) return;
    _inviteBestButton->PingAdViewInteraction(false);
}

void AssistantPopup::HideBestOffer() const {
    _inviteBestView->SetActive(false);
    _youHaveBestOfferView->SetActive(false);
}

void AssistantPopup::ForceSetIndex() {
    // This hides the current plate too, so it has to come before ForceSetPlate.
    for (const Ref<AssistantInvitePlate>& plate : _plates) plate->Owner().SetActive(false);
    HideBestOffer();
    CurrentPlate().ForceSetPlate(_needs->assistantItemsController.CurrentOutfit());
    FollowCurrentPlate();
}

void AssistantPopup::SetActiveView() {
    SetExtended(false);
    ForceSetIndex();
    CurrentPlate().SetActiveView();
}

void AssistantPopup::SetExtendView() {
    ForceSetIndex();
    CurrentPlate().SetExtendedView();
    SetExtended(true);
}

// Its "No, thanks" says what closing it does then.
void AssistantPopup::SetExtended(bool isExtended) {
    _extended = isExtended;
    _closeButton->SetActive(!isExtended);
}

void AssistantPopup::OnOpened() {
    Window::OnOpened();
    _inviteBestButton->Initialize([this] { Raise(InviteBestClicked); });
    // It repeats without end, so OnClosed has to kill it.
    _bestProfitBounce = Moving()
                            .InOrder()
                            .Append(Moving().PunchScale(_bestAllProfit->Owner(), Vec3(0.1f), 0.4, 1))
                            .Join(Moving().PunchScale(_inviteBestButton->Owner(), Vec3(0.1f), 0.4, 1))
                            .Pause(0.6)
                            .Forever();
    const Button& cross = *_closeButton->Find<Button>();
    _openedDisposable.Add(_veil->Clicked.Subscribe([this, &cross] {
        // With the cross hidden by SetExtended or disabled by the lesson, the veil does nothing
        // either.
        if (_closeButton->IsActive() && cross._isInteractable) CloseByFade();
    }));
}

// Whoever doesn't ask him to stay lets him go.
void AssistantPopup::OnClosed() {
    Window::OnClosed();
    _bestProfitBounce.Kill();
    // Cleared as it is read, so one question can't be answered with LetGoClicked twice.
    if (std::exchange(_extended, false)) LetGoClicked.Raise();
}

void AssistantPopup::SendOpenedEvent() {
    // Remembered because the state may have changed by the time the window closes: the closed
    // event is sent just when the opened one was.
    _openedSent = _needs->assistantTimer.State.Get() == AssistantState::Available;
    if (_openedSent) Window::SendOpenedEvent();
}

void AssistantPopup::SendClosedEvent() {
    if (std::exchange(_openedSent, false)) Window::SendClosedEvent();
}

void AssistantPopup::SetTutorialButtonsInteractable(bool areUsable) const {
    AssistantInvitePlate::Offer(*_closeButton->Find<Button>(), areUsable);
    for (const Ref<AssistantInvitePlate>& plate : _plates) plate->SetTutorialButtons(areUsable);
}
