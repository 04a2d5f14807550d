/*
 * Guides the player through the ice-cream event as a chain in which each step starts the next:
 * event button, serving, first step, rules, shop. The main screen is locked as a whole, and each
 * step sets one ForceUnlocked flag to open a single control, then clears it before the next. Steps
 * that have nothing to show are passed over, so the chain still reaches the shop. Release undoes
 * all the locks and is held from the start, so an early end leaves none behind.
 */
#include "tutorials/events/IceCreamFirstEventTutorial.h"

#include "core/texts/Texts.h"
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
#include "park/screen/GameScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<IceCreamFirstEventTutorial> iceCreamFirstEventTutorialKind;

static const PrefKey<int> IceCreamTutorialEnded{"HybridEventQueuedTutorial_IsEnded"};
static constexpr float LightRadius = 35; // units, of its corners

void IceCreamFirstEventTutorial::Construct() {
    _mainScreen = _needs->mUI.GetWindow<HEMainScreen>();
    _softShopScreen = _needs->mUI.GetWindow<HESoftShopScreen>();
}

bool IceCreamFirstEventTutorial::IsNotEnded() const {
    return _needs->mHybridEvent.IsSwitchedOn() && !_needs->prefsManager.HasKey(IceCreamTutorialEnded);
}

void IceCreamFirstEventTutorial::Subscribe() {
    // Set before the event is active, so the announcer is locked from the beginning; Release
    // clears it.
    _needs->mHybridEvent.Announcer().LockedByTut = true;
    Disposable.Add(FirstTrue(_needs->mHybridEvent.Progress().IsActive(), [this] { OnActive(); }));
}

// Locks the event's button and waits for the first station reward, which queues the lesson. Later
// rewards add no second event, as the subscription is for one.
void IceCreamFirstEventTutorial::OnActive() {
    _needs->hybridEventUIMediator.LockForTutorial();
    Disposable.Add(_needs->mHybridEvent.StationRewardProvided.SubscribeOnce([this](const BuildingInfo*, int) {
        AddEvent({"IceCreamStartEventTutorial", 65});
    }));
}

void IceCreamFirstEventTutorial::StartTutorial() {
    _needs->prefsManager.SetInt(IceCreamTutorialEnded, 1);
    // Has to stand before the early End below, because the announcer and the button were locked
    // long before this point.
    Hold([this] { Release(); });
    if (!_needs->mHybridEvent.IsActive()) return End(); // it ended meanwhile
    Disposable.Add(_needs->mHybridEvent.Progress().IsActive().SubscribeChanges([this](bool isActive) {
        if (!isActive) End(); // nothing is left to serve
    }));
    _mainTutorial.WaitAndShow(_needs->hybridEventUIMediator.Button().Owner(), TutorialName::HybridEvent,
                              [this] { OnButtonShown(); });
}

// Called from the held action, after the purchase, and when the shop has no treat, so it may run
// more than once. It only sets plain values, and a second run changes nothing in the flags. The
// first announcement is saved only while the event is active.
void IceCreamFirstEventTutorial::Release() const {
    Announcer& announcer = _needs->mHybridEvent.Announcer();
    announcer.LockedByTut = false;
    if (_needs->mHybridEvent.IsActive()) announcer.SaveFirstAnnounce(); // the lesson has told of it
    _needs->hybridEventUIMediator.UnlockForTutorial();
    _mainScreen->IsLockedForTutorial.Set(false);
    _mainScreen->ConversionForceUnlocked.Set(false);
    _mainScreen->BuyingForceUnlocked.Set(false);
    _mainScreen->SoftShopForceUnlocked.Set(false);
    _softShopScreen->SwitchExitLocked(false);
}

void IceCreamFirstEventTutorial::OnButtonShown() {
    // The lock from OnActive goes first; then the button itself is forced open, now that the light
    // stands on it.
    _needs->hybridEventUIMediator.UnlockForTutorial();
    _needs->hybridEventUIMediator.Button().Lockable().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowBeside(*_needs->hybridEventUIMediator.Button().Owner().Find<Rect>(),
                                           _needs->mUI.GetWindow<GameScreen>(), _needs->texts.Get("IceCreamIsThere"));
    _queuedEventsController.Mediator.AddToExceptions<HEMainScreen>(1);
    // The light and arrow of the main screen go before the event's screen is locked. From here on
    // closing that screen ends the lesson, through EndWith.
    Disposable.Add(FirstTrue(_mainScreen->IsOpened, [this] {
        _mainTutorial.HideWindowFast();
        _mainTutorial.HideArrow(_arrow);
        _mainScreen->IsLockedForTutorial.Set(true);
        EndWith(*_mainScreen);
        Run("show how to serve", ShowServing());
    }));
}

// Who came by a link may have served all already; or that was in an earlier event.
Task<> IceCreamFirstEventTutorial::ShowServing() {
    // With a saved amount of 0 there is nothing to serve, so the wait for Converted would not be
    // answered; the lesson goes on to the step instead.
    if (_needs->mHybridEvent.Progress().SavedAmount().Get() == 0) co_return co_await ShowStep();
    co_await Frames{4}; // it is laid out by then
    const Rect& button = *_mainScreen->Page().ConvertButton().Owner().Find<Rect>();
    // Subscribed before the button is forced open in the callback below, so the conversion cannot
    // be missed.
    Disposable.Add(_needs->mHybridEvent.Converted.SubscribeOnce([this] { Run("show what it brings", ShowStep()); }));
    _mainTutorial.WaitAndShowRect(
        button.Size(), LightRadius, button.Owner(), TutorialName::None,
        [this] { _mainScreen->ConversionForceUnlocked.Set(true); }, 0.7);
}

// Who came by a link may have taken the first one already.
Task<> IceCreamFirstEventTutorial::ShowStep() {
    static constexpr float Around = 50; // units
    // Also run when serving was passed over; then there is simply no light to hide and the flag is
    // false already.
    _mainTutorial.HideWindowFast();
    _mainScreen->ConversionForceUnlocked.Set(false);
    co_await Seconds{2.5}; // until it has filled the bar
    const HybridEventProgress& progress = _needs->mHybridEvent.Progress();
    // After a last completed index of 2, step 3 is looked at. It must be the current one and not a
    // purchase for money; otherwise no button is lit and the rules come at once.
    const int next = progress.LastCompletedStepIndex().Get() + 1;
    const bool canBeTaken = progress.GetStepState(next) == HybridEventStepRecordState::Current &&
                            !_needs->mHybridEvent.Config().Step(next).IsIAP();
    if (!canBeTaken) co_return ShowRules();
    const Rect& button = *_mainScreen->Page().Record(next).FreeButton().Owner().Find<Rect>();
    Disposable.Add(_needs->mHybridEvent.RewardApplied.SubscribeOnce([this](int) { OnClaimed(); }));
    _mainTutorial.WaitAndShowRect(button.Size() + Around, LightRadius, button.Owner(), TutorialName::None,
                                  [this] { _mainScreen->BuyingForceUnlocked.Set(true); });
}

// Buying is shut again after one step, so the player cannot go on taking steps while the rules are
// due.
void IceCreamFirstEventTutorial::OnClaimed() {
    _mainTutorial.HideWindowFast();
    _mainScreen->BuyingForceUnlocked.Set(false);
    Run("show the rules", ShowRulesSoon());
}

Task<> IceCreamFirstEventTutorial::ShowRulesSoon() {
    // When nothing holds the queue, the rules open without a pause; otherwise they wait for it to
    // be free and a little longer.
    if (_queuedEventsController.IsHeld()) { // the step has brought a box, or clothes
        co_await Until{[this] { return !_queuedEventsController.IsHeld(); }};
        co_await Seconds{0.6};
    }
    ShowRules();
}

void IceCreamFirstEventTutorial::ShowRules() {
    // The subscription comes before the opening, so that even a quick close leads on to the shop.
    Disposable.Add(_needs->mUI.GetWindow<HybridEventInfoPopup>().Closed1.SubscribeOnce([this] { ShowShop(); }));
    _mainScreen->OpenInfo();
}

void IceCreamFirstEventTutorial::ShowShop() {
    _mainTutorial.WaitAndShow(_mainScreen->SoftShopButton().Owner(), TutorialName::HybridEventShop, [this] {
        // The shop's button opens only under the light, and the listener is added in the same
        // call, before a press can come.
        _mainScreen->SoftShopForceUnlocked.Set(true);
        Disposable.Add(_softShopScreen->BaseOpened.SubscribeOnce([this](Window*) { GuideInShop(); }));
    });
}

void IceCreamFirstEventTutorial::GuideInShop() {
    _mainTutorial.HideWindowFast();
    _mainScreen->SoftShopForceUnlocked.Set(false);
    const HESoftShopPlacement* treat = _softShopScreen->ScrollToTreat();
    // Without a treat there is nothing to buy, and a locked exit would keep the player in the
    // shop; so everything is released before the lock is set.
    if (!treat) return Release();
    _softShopScreen->SwitchExitLocked(true);
    treat->ShowArrow(true);
    // Any purchase in this shop releases the locks, not just that of the treat with the arrow.
    Disposable.Add(_needs->mHybridEvent.SoftShop().Bought.SubscribeOnce([this](int) { Release(); }));
}
