/*
 * Runs the button that leads to the ice cream event: its visibility, remaining time, notification
 * and what a click opens. Construct subscribes to the event's timer, shop, exchange and progress,
 * and the handlers read the current values from there. It also starts the flight of icons when a
 * star brings ice cream, out of the window of the building that earned it.
 */
#include "events/icecream/OpenHybridEventButton.h"

#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "events/icecream/HEMainScreen.h"
#include "events/icecream/HybridEventBalanceLabel.h"
#include "events/icecream/HybridEventInfoPopup.h"
#include "events/icecream/HybridEventRewardIcon.h"
#include "events/icecream/IceCreamRewardAnimator.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/shops/HESoftShopScreen.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingUI.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"

using enum ChallengeEventState;

static const ContentKind<OpenHybridEventButton> openHybridEventButtonKind;

void OpenHybridEventButton::Construct(MHybridEvent& event) {
    // Has to come first: an event that is switched off makes no timer to subscribe to.
    if (!event.IsSwitchedOn()) return;
    _lifetime.Add(event.Timer().CurrentEventState().Subscribe(
        [this](ChallengeEventState state) { Owner().SetActive(state == StartingSoon || state == Active); }));
    _lifetime.Add(event.Timer().RemainingTime().Subscribe(
        [this](double left) { _timeLeft->SetText(FormatTimeEV4Max2(static_cast<float>(left))); }));
    _lifetime.Add(event.SoftShop().HaveAvailablePlacements().Subscribe([this](bool) { UpdateNotification(); }));
    _lifetime.Add(event.Exchange().HasOffer().Subscribe([this](bool) { UpdateNotification(); }));
    // The notification also depends on the event being active, which can change while shop and
    // exchange stay as they are.
    _lifetime.Add(event.Progress().IsActive().Subscribe([this](bool) { UpdateNotification(); }));
    _lifetime.Add(event.StationRewardProvided.Subscribe(
        [this](const BuildingInfo* building, int amount) { ShowReward(*building, amount); }));
    _lifetime.Add(_button->OnClick().Subscribe([this] { OnButtonClicked(); }));
}

void OpenHybridEventButton::UpdateNotification() const {
    MHybridEvent& event = _needs->mHybridEvent;
    _notificator->SetActive(event.IsActive() &&
                            (event.SoftShop().HaveAvailablePlacements().Get() || event.Exchange().HasOffer().Get()));
}

void OpenHybridEventButton::OnButtonClicked() {
    MHybridEvent& event = _needs->mHybridEvent;
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    // The button already shows while the event is starting soon, so a click can come before it is
    // active and then gets the explanation.
    if (!event.IsActive() || _lockedByTut) return _needs->mUI.ShowWindowByFade<HybridEventInfoPopup>();
    _needs->mUI.ShowWindowByFade<HEMainScreen>();
    // The index counts from 0: with 10 steps, a last index of 9 means that none is left.
    const bool isAllTaken = event.Progress().LastCompletedStepIndex().Get() + 1 >= event.Config().MaxEventLevel();
    // Opened after the main screen, which is there in both cases.
    if (isAllTaken) _needs->mUI.ShowWindowByFade<HESoftShopScreen>();
}

// The player has it already; who looks at the building sees it fly.
void OpenHybridEventButton::ShowReward(const BuildingInfo& building, int amount) const {
    const BuildingUI* ui = building.BuildingComponent->UpgradeUI;
    // A missing or closed window, or one without the icon, only skips the flight; the amount was
    // booked before the signal.
    if (!ui || !ui->Popup || !ui->Popup->IsOpened.Get()) return;
    if (const auto* icon = ui->Popup->Owner().FindBelow<HybridEventRewardIcon>())
        _needs->iceCreamRewardAnimator.ShowFlight(icon->_icon->Position(), amount);
}
