#include "tutorials/events/IceCreamFirstEventTutorial.h"

#include "economy/buying/HoldableBuyButton.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/shops/HESoftShopPlacement.h"
#include "events/icecream/shops/HESoftShopScreen.h"
#include "events/icecream/track/HEScreenPage.h"
#include "events/icecream/window/HEMainScreen.h"
#include "events/icecream/window/HybridEventInfoPopup.h"
#include "events/icecream/window/HybridEventUIMediator.h"
#include "events/screen/OpenEventButton.h"
#include "monetisation/offers/BoughtLoot.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<IceCreamFirstEventTutorial> iceCreamFirstEventTutorialKind;

static constexpr const char* IceCreamTutorialEnded = "HybridEventQueuedTutorial_IsEnded";
static constexpr float LightRadius = 35; // units, of its corners

IceCreamFirstEventTutorial::IceCreamFirstEventTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue,
                                                       MUI& ui, MHybridEvent& event, HybridEventUIMediator& mediator,
                                                       PrefsManager& prefs)
    : QueuedTutorial(mainTutorial, queue),
      _ui(ui),
      _event(event),
      _mediator(mediator),
      _prefs(prefs),
      _mainScreen(ui.GetWindow<HEMainScreen>()),
      _softShopScreen(ui.GetWindow<HESoftShopScreen>()) {}

bool IceCreamFirstEventTutorial::IsNotEnded() const {
    return _event.IsSwitchedOn() && !_prefs.HasKey(IceCreamTutorialEnded);
}

void IceCreamFirstEventTutorial::Subscribe() {
    _event.Announcer().LockedByTut = true;
    Disposable.Add(FirstTrue(_event.Progress().IsActive(), [this] { OnActive(); }));
}

void IceCreamFirstEventTutorial::OnActive() {
    _mediator.LockForTutorial();
    Disposable.Add(_event.StationRewardProvided.SubscribeOnce([this](const BuildingInfo*, int) {
        AddEvent({"IceCreamStartEventTutorial", 65});
    }));
}

void IceCreamFirstEventTutorial::StartTutorial() {
    _prefs.SetInt(IceCreamTutorialEnded, 1);
    const bool hasServed = _event.Progress().ConvertedAmount().Get() > 0; // the player found out alone
    if (_event.IsActive() && !hasServed)
        return _mainTutorial.WaitAndShow(_mediator.Button().Owner(), TutorialName::HybridEvent,
                                         [this] { OnButtonShown(); });
    Release();
    EndEvent();
}

// Whatever happens, the player is never shut in.
void IceCreamFirstEventTutorial::Release() const {
    _event.Announcer().LockedByTut = false;
    _mediator.UnlockForTutorial();
    _mainScreen.IsLockedForTutorial.Set(false);
    _mainScreen.ConversionForceUnlocked.Set(false);
    _mainScreen.BuyingForceUnlocked.Set(false);
    _mainScreen.SoftShopForceUnlocked.Set(false);
    _softShopScreen.SwitchExitLocked(false);
}

void IceCreamFirstEventTutorial::Leave() {
    Release();
    QueuedTutorial::Leave();
}

void IceCreamFirstEventTutorial::OnButtonShown() {
    _mediator.UnlockForTutorial();
    _mediator.Button().Lockable().ForceUnlock();
    _queuedEventsController.Mediator.AddToExceptions<HEMainScreen>(1);
    Disposable.Add(FirstTrue(_mainScreen.IsOpened, [this] {
        _mainTutorial.HideWindowFast();
        _mainScreen.IsLockedForTutorial.Set(true);
        Disposable.Add(_mainScreen.Closed1.SubscribeOnce([this] {
            Release();
            EndEvent();
        }));
        _mainTutorial.StartRoutine("show how to serve", ShowServing());
    }));
}

Task<> IceCreamFirstEventTutorial::ShowServing() {
    co_await Frames{4}; // it is laid out by then
    const Rect& button = *_mainScreen.Page().ConvertButton().Owner().Find<Rect>();
    Disposable.Add(_event.Converted.SubscribeOnce([this] { OnServed(); }));
    _mainTutorial.WaitAndShowRect(
        button.Size(), LightRadius, button.Owner(), TutorialName::None,
        [this] { _mainScreen.ConversionForceUnlocked.Set(true); }, 0.7);
}

void IceCreamFirstEventTutorial::OnServed() {
    static constexpr float Around = 50; // units
    _mainTutorial.HideWindowFast();
    _mainScreen.ConversionForceUnlocked.Set(false);
    const Rect& button = *_mainScreen.Page().Record(0).FreeButton().Owner().Find<Rect>();
    Disposable.Add(_event.RewardApplied.SubscribeOnce([this](int) { OnClaimed(); }));
    _mainTutorial.WaitAndShowRect(
        button.Size() + Around, LightRadius, button.Owner(), TutorialName::None,
        [this] { _mainScreen.BuyingForceUnlocked.Set(true); }, 2.5);
}

void IceCreamFirstEventTutorial::OnClaimed() {
    _mainTutorial.HideWindowFast();
    _mainScreen.BuyingForceUnlocked.Set(false);
    WhenLootIsGone(_ui, Disposable, [this] {
        auto& rules = _ui.GetWindow<HybridEventInfoPopup>();
        Disposable.Add(rules.Closed1.SubscribeOnce([this] { ShowShop(); }));
        _mainScreen.OpenInfo();
    });
}

void IceCreamFirstEventTutorial::ShowShop() {
    _mainTutorial.WaitAndShow(_mainScreen.SoftShopButton().Owner(), TutorialName::HybridEventShop, [this] {
        _mainScreen.SoftShopForceUnlocked.Set(true);
        Disposable.Add(_softShopScreen.BaseOpened.SubscribeOnce([this](Window*) { GuideInShop(); }));
    });
}

void IceCreamFirstEventTutorial::GuideInShop() {
    _mainTutorial.HideWindowFast();
    _mainScreen.SoftShopForceUnlocked.Set(false);
    const auto& treats = _softShopScreen.Placements();
    if (!_event.SoftShop().HaveAvailablePlacements().Get() || treats.empty()) return Release();
    _softShopScreen.SwitchExitLocked(true);
    treats.front()->ShowArrow(true);
    Disposable.Add(_event.SoftShop().Bought.SubscribeOnce([this](int) { Release(); }));
}
