/*
 * Joins the ice-cream event to the game's screens: the button on the game screen, the announcement
 * popups, the main window and the flights of station rewards. Wake sets this up once and keeps the
 * subscriptions in _lifetimeDisposables. Changes in the shops or in the event's activity all lead
 * to UpdateNotification, which works out the marker afresh, and a click is led to a window by the
 * event's state and the tutorial's lock.
 */
#include "events/icecream/window/HybridEventUIMediator.h"

#include "engine/content/Services.h"
#include "events/icecream/HEAnnouncePopups.h"
#include "events/icecream/HybridEventRewardIcon.h"
#include "events/icecream/IceCreamRewardAnimator.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/shops/HESoftShopScreen.h"
#include "events/icecream/window/HEMainScreen.h"
#include "events/icecream/window/HybridEventInfoPopup.h"
#include "events/screen/EventAnnounceIcon.h"
#include "events/screen/OpenEventButton.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/screen/GameScreen.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

using enum ChallengeEventState;

static const ServiceKind<HybridEventUIMediator> hybridEventUIMediatorKind;

class IceCreamAnnounceIcon : public EventAnnounceIcon<MHybridEvent> {};
BOOST_DESCRIBE_STRUCT(IceCreamAnnounceIcon, (AnnounceIcon), ())
static const ContentKind<IceCreamAnnounceIcon> iceCreamAnnounceIconKind;

OpenEventButton& HybridEventUIMediator::Button() const {
    return *_needs->mUI.GetWindow<GameScreen>().Button("IceCream").Owner().Find<OpenEventButton>();
}
HEMainScreen& HybridEventUIMediator::MainScreen() const { return _needs->mUI.GetWindow<HEMainScreen>(); }

void HybridEventUIMediator::Wake() {
    MHybridEvent& event = _needs->mHybridEvent;
    // With the event switched off nothing is set up, so the button isn't followed and has no click
    // handler here.
    if (!event.IsSwitchedOn()) return;
    _needs->mUI.GetWindow<HEActiveAnnouncePopup>().Init(event.Timer(), MainScreen(), [this] { OpenMainScreen(); });
    _needs->mUI.GetWindow<HEComingSoonPopup>().Initialize(event.Timer());
    Button().Follow(event.Timer());
    Subscriptions& lifetime = _lifetimeDisposables;
    lifetime.Add(Button().Clicked().Subscribe([this] { OnButtonClicked(); }));
    // Tells the event whether its main window is open. The capture refers to the event itself, not
    // to the local name, so it holds after Wake returns.
    lifetime.Add(MainScreen().IsOpened.Subscribe([&event](bool isOpened) { event.IsLookedAt.Set(isOpened); }));
    lifetime.Add(event.SoftShop().HaveAvailablePlacements().Subscribe([this](bool) { UpdateNotification(); }));
    lifetime.Add(event.Exchange().HasOffer().Subscribe([this](bool) { UpdateNotification(); }));
    lifetime.Add(event.Progress().IsActive().Subscribe([this](bool) { UpdateNotification(); }));
    lifetime.Add(event.StationRewardProvided.Subscribe(
        [this](const BuildingInfo* building, int amount) { ShowReward(*building, amount); }));
}

void HybridEventUIMediator::UpdateNotification() const {
    MHybridEvent& event = _needs->mHybridEvent;
    // Reads all three values anew instead of the one that changed, so the order in which they
    // change doesn't matter.
    Button().SetMarker(event.IsActive() &&
                       (event.SoftShop().HaveAvailablePlacements().Get() || event.Exchange().HasOffer().Get()));
}

void HybridEventUIMediator::OnButtonClicked() {
    // Activity is tested first: before the event runs, even a locked button leads to the
    // coming-soon popup.
    if (!_needs->mHybridEvent.IsActive())
        _needs->mUI.ShowWindowByFade<HEComingSoonPopup>();
    else if (_lockedByTut)
        _needs->mUI.ShowWindowByFade<HybridEventInfoPopup>();
    else
        OpenMainScreen();
}

void HybridEventUIMediator::OpenMainScreen() const {
    MHybridEvent& event = _needs->mHybridEvent;
    _needs->mUI.ShowWindowByFade<HEMainScreen>();
    // The index counts from 0, so with a maximum level of 20 all is taken once step 19 is
    // completed. The soft shop then opens over the main window, as the track has nothing left to
    // give.
    const bool isAllTaken = event.Progress().LastCompletedStepIndex().Get() + 1 >= event.Config().MaxEventLevel();
    if (isAllTaken) _needs->mUI.ShowWindowByFade<HESoftShopScreen>();
}

// The player has it already; who looks at the building sees it fly.
void HybridEventUIMediator::ShowReward(const BuildingInfo& building, int amount) const {
    const BuildingUI* ui = building.BuildingComponent->UpgradeUI;
    // Without an open popup there is no icon to start from, and the flight is left out; the reward
    // itself doesn't depend on it.
    if (!ui || !ui->Popup || !ui->Popup->IsOpened.Get()) return;
    if (const auto* icon = ui->Popup->Owner().FindBelow<HybridEventRewardIcon>())
        _needs->iceCreamRewardAnimator.ShowFlight(icon->_icon->Position(), amount);
}
