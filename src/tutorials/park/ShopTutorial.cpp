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
    TeachWhoComes(*_shopScreen); // the counters lead there before the button does
    Disposable.Add(FirstTrue(_needs->shopButton.Shown, [this] { LeadThere({"ShopTutorial", 75}); }));
}

bool ShopTutorial::CanTeachNow() const { return !_shopScreen->HoldsGift(); }

void ShopTutorial::TeachThere() {
    _needs->shopButton.EndTutorial();
    OnShopOpened();
}

void ShopTutorial::StartTutorial() {
    Disposable.Add(_shopScreen->Closed1.SubscribeOnce([this] { EndEvent(); }));
    if (_shopScreen->IsOpened.Get()) return TeachThere();
    _queuedEventsController.Mediator.AddToExceptions<ShopWindow>(1);
    _mainTutorial.WaitAndShow(_needs->shopButton.Owner(), TutorialName::None, [this] { OnShopFaderShown(); });
}

void ShopTutorial::OnShopFaderShown() {
    _needs->shopButton.LockableButton().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowAt(*_needs->shopButton.Owner().Find<Rect>(), *_gameScreen,
                                       _needs->texts.Get("ShopIsOpen"));
    Disposable.Add(_shopScreen->BaseOpened.SubscribeOnce([this](Window*) {
        _mainTutorial.HideWindowFast();
        _mainTutorial.HideArrow(_arrow);
        OnShopOpened();
    }));
    _needs->shopButton.EndTutorial();
}

void ShopTutorial::OnShopOpened() {
    ShopVisited.Raise();
    AdAttemptButton& gems = _shopScreen->ShopTutorialButton();
    _shopScreen->PromiseGift([&gems] { gems.TakeFree(); });
    gems.MakeFree();
    Disposable.Add(gems.FreeRewardReceived.SubscribeOnce([this] { OnOfferBought(); }));
    _mainTutorial.StartRoutine("show the free gems", ShowArrowDelayed());
}

Task<> ShopTutorial::ShowArrowDelayed() {
    co_await Seconds{0.7}; // the cards have come
    _shopScreen->FocusOn("Free");
    const Button& free = _shopScreen->ShopTutorialButton().FreeButton();
    Object& amount = *free.Owner().FindPath("../Name"); // stays readable
    if (free.Owner().IsActive()) _arrow = _mainTutorial.ShowArrowAt(*amount.Find<Rect>(), *_shopScreen);
    Disposable.Add(_shopScreen->_scrollRect->Moved.SubscribeOnce([this](float) { _mainTutorial.HideArrow(_arrow); }));
}

void ShopTutorial::OnOfferBought() {
    ShopOfferBought.Raise();
    _mainTutorial.HideArrow(_arrow);
    _shopScreen->ForgetGift();
    _arrow = _mainTutorial.ShowArrowBelow(*_shopScreen->CloseButton().Owner().Find<Rect>(), *_shopScreen);
    Disposable.Add(_shopScreen->Closing.SubscribeOnce([this] { _mainTutorial.HideArrow(_arrow); }));
}
