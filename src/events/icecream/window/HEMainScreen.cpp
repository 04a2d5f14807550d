/*
 * The event's main window: it ties the timer, buttons and markers to the event, and passes
 * opening, closing and the tutorial's locks on to the track page. SubscribeEvents keeps its
 * subscriptions in _openedDisposable. The fades also decide when the world camera draws: it goes
 * off once the window covers the park, and on again when closing begins.
 */
#include "events/icecream/window/HEMainScreen.h"

#include "economy/gems/GemsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/shops/HEShopScreen.h"
#include "events/icecream/shops/HESoftShopScreen.h"
#include "events/icecream/track/HEScreenPage.h"
#include "events/icecream/window/HybridEventInfoPopup.h"
#include "events/screen/TimeLeft.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"

static const ContentKind<HEMainScreen> heMainScreenKind;

void HEMainScreen::OnOpened() {
    IapShopWindow::OnOpened();
    _page->OnOpened();
}

void HEMainScreen::SubscribeEvents() {
    MHybridEvent& event = _needs->mHybridEvent;
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, event.Timer(), _needs->texts, "Ends in: {0}"));
    // The page keeps its own copies of these flags, so they are passed on at each change.
    _openedDisposable.Add(IsLockedForTutorial.Subscribe([this](bool isLocked) { _page->SwitchLockedTo(isLocked); }));
    _openedDisposable.Add(
        ConversionForceUnlocked.Subscribe([this](bool isFree) { _page->isConversionUnlocked = isFree; }));
    _openedDisposable.Add(BuyingForceUnlocked.Subscribe([this](bool isFree) { _page->isBuyingUnlocked = isFree; }));
    _openedDisposable.Add(_infoButton->Clicked.Subscribe([this] {
        if (!IsLockedForTutorial.Get()) OpenInfo();
    }));
    _openedDisposable.Add(_softShopButton->Clicked.Subscribe([this] {
        // The soft shop has its own exception to the lock; the info and the other shop have none.
        if (!IsLockedForTutorial.Get() || SoftShopForceUnlocked.Get()) _needs->mUI.ShowWindowByFade<HESoftShopScreen>();
    }));
    _openedDisposable.Add(_shopScreenButton->Clicked.Subscribe([this] {
        if (!IsLockedForTutorial.Get()) _needs->mUI.ShowWindowByFade<HEShopScreen>();
    }));
    _openedDisposable.Add(event.SoftShop().HaveAvailablePlacements().Subscribe(
        [this](bool isThere) { _softShopMarker->SetActive(isThere); }));
    _openedDisposable.Add(
        event.Exchange().HasOffer().Subscribe([this](bool isThere) { _shopMarker->SetActive(isThere); }));
}

Rect* HEMainScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }

void HEMainScreen::OpenInfo() {
    _needs->queuedEventsController.Mediator.AddToExceptions<HybridEventInfoPopup>(1); // the stand has the screen
    _needs->mUI.ShowWindowByFade<HybridEventInfoPopup>();
}

// The park needn't be drawn behind it.
void HEMainScreen::FadeIn() {
    FadeTo(Moving(), *_mainCG, 1, 0.3)
        .From(0)
        .With(Ease::InSine)
        .Then([this] { _needs->mCamera.WorldCamera().SetEnabled(false); })
        .While(WhileActive());
}

Tween HEMainScreen::FadeOut() {
    // Both fades write the same alpha, and the older one would pull against this.
    Moving().Kill(*_mainCG); // it may still be coming
    return FadeTo(Moving(), *_mainCG, 0, 0.2).With(Ease::InSine);
}

// Undoes the end of FadeIn, or the park would stay undrawn behind the closing window.
void HEMainScreen::OnClosing() { _needs->mCamera.WorldCamera().SetEnabled(true); }

void HEMainScreen::OnClosed() {
    IapShopWindow::OnClosed();
    _page->OnClosed();
}

void HEMainScreen::CloseByButton() {
    // While the tutorial holds the lock, the close button does nothing.
    if (!IsLockedForTutorial.Get()) CloseByFade();
}
