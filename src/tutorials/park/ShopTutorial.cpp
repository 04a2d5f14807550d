/*
 * Shows the way to the shop and the free gems in it. The event is queued when the shop button is
 * shown; StartTutorial then either uses a shop that is already open or lights the button and waits
 * for the shop to open. Both ways meet in OnShopOpened, which locks the shop until the free offer
 * is taken, and OnOfferBought then points at the close button.
 */
#include "tutorials/park/ShopTutorial.h"

#include "core/texts/Texts.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "monetisation/shop/AdAttemptButton.h"
#include "monetisation/shop/window/ShopButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/screen/GameScreen.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<ShopTutorial> shopTutorialKind;

void ShopTutorial::Construct() {
    _shopScreen = _needs->mUI.GetWindow<ShopWindow>();
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
}

bool ShopTutorial::IsNotEnded() const { return !_needs->shopButton.IsTutorialEnded(); }

void ShopTutorial::Subscribe() {
    Disposable.Add(FirstTrue(_needs->shopButton.Shown, [this] { AddEvent({"ShopTutorial", 75}); }));
}

void ShopTutorial::StartTutorial() {
    // With the shop open already there is nothing to light in the park, so the steps with fader
    // and arrow are skipped.
    if (StaysOpen(*_shopScreen)) {
        OnShopOpened();
        return _needs->shopButton.EndTutorial();
    }
    _queuedEventsController.Mediator.AddToExceptions<ShopWindow>(1);
    _mainTutorial.WaitAndShow(_needs->shopButton.Owner(), TutorialName::None, [this] { OnShopFaderShown(); });
}

void ShopTutorial::OnShopFaderShown() {
    _needs->shopButton.LockableButton().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowAt(*_needs->shopButton.Owner().Find<Rect>(), *_gameScreen,
                                       _needs->texts.Get("ShopIsOpen"));
    // Light and arrow belong to the park and have to go before OnShopOpened sets up its own arrow.
    Disposable.Add(_shopScreen->BaseOpened.SubscribeOnce([this](Window*) {
        _mainTutorial.HideWindowFast();
        _mainTutorial.HideArrow(_arrow);
        OnShopOpened();
    }));
    // The button's tutorial counts as ended once the light is on it, even if the shop is not
    // opened yet.
    _needs->shopButton.EndTutorial();
}

void ShopTutorial::OnShopOpened() {
    ShopVisited.Raise();
    // Set before the early return below, so the tutorial ends with the shop also where no gems are
    // offered.
    EndWith(*_shopScreen);
    AdAttemptButton& gems = _shopScreen->ShopTutorialButton();
    if (!gems.Owner().IsActiveItself()) return; // the studio gives none
    _shopScreen->LockClosing();
    Hold([this] { _shopScreen->UnlockClosing(); });
    _shopScreen->LeadTo("Free");
    gems.MakeFree();
    // Listens before the delayed arrow, since the player may take the gems within that delay.
    Disposable.Add(gems.FreeRewardReceived.SubscribeOnce([this] { OnOfferBought(); }));
    Run("show the free gems", ShowArrowDelayed());
}

Task<> ShopTutorial::ShowArrowDelayed() {
    co_await Seconds{0.2};
    const Button& free = _shopScreen->ShopTutorialButton().FreeButton();
    if (!free.Owner().IsActive()) co_return; // they were taken already
    _arrow = _mainTutorial.ShowArrowBelow(*free.Owner().Find<Rect>(), *_shopScreen);
}

void ShopTutorial::OnOfferBought() {
    ShopOfferBought.Raise();
    _mainTutorial.HideArrow(_arrow);
    _shopScreen->UnlockClosing();
    // The handle is used again, so the arrow at the gems had to be hidden first.
    _arrow = _mainTutorial.ShowArrowBeside(*_shopScreen->CloseButton().Owner().Find<Rect>(), *_shopScreen);
    Disposable.Add(_shopScreen->Closing.SubscribeOnce([this] { _mainTutorial.HideArrow(_arrow); }));
}
