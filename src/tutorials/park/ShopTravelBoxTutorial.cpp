/*
 * Leads the player from the park to the first travel box in the shop. Subscribe waits for a level
 * with progression, then for enough stars, and BeginSoon queues the event. StartTutorial lights
 * the shop button, opening the shop hands over to GuideInShop, and the received reward closes the
 * chain in OnRewardReceived. One arrow handle serves both the park and the shop, so the old arrow
 * is hidden before the next is shown.
 */
#include "tutorials/park/ShopTravelBoxTutorial.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/texts/Texts.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "events/stars/StarAmountProvider.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/shop/window/ShopButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/travelbox/TravelBox.h"
#include "rewards/travelbox/window/TravelBoxButton.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<ShopTravelBoxTutorial> shopTravelBoxTutorialKind;

void ShopTravelBoxTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _shopButton = *_gameScreen->Button("Shop").Owner().Find<ShopButton>();
    _shopScreen = _needs->mUI.GetWindow<ShopWindow>();
    _lootBoxScreen = _needs->mUI.GetWindow<LootBoxScreen>();
    _travelBoxButton = *_shopScreen->Owner().FindBelow<TravelBoxButton>();
}

bool ShopTravelBoxTutorial::IsNotEnded() const {
    // The remote switch can turn the whole tutorial off, and a single bought box ends it for good.
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseTravelBox) && !_needs->travelBox.BoughtOnce();
}

void ShopTravelBoxTutorial::Subscribe() {
    Disposable.Add(First(
        _needs->mGame.CurrentLevel, [](const Level* level) { return level != nullptr; },
        [this](const Level* level) {
            // Only the first level that isn't null is looked at; without progression there, the
            // wait for stars never begins.
            if (level->LevelProgression()) WaitForStars();
        }));
}

void ShopTravelBoxTutorial::WaitForStars() {
    const int start = _needs->starAmountProvider.GetStartAmountFor(StarDependedEventType::TravelBoxTutorial);
    Disposable.Add(First(
        _needs->mGame.LevelStarsAmount, [start](int amount) { return amount >= start; },
        [this](int) { Run("show the travel box", BeginSoon()); }));
}

Task<> ShopTravelBoxTutorial::BeginSoon() {
    co_await Seconds{0.25};
    // Both conditions are read after the pause, so a box bought within that quarter second queues
    // nothing.
    if (!_needs->travelBox.BoughtOnce() && _needs->travelBox.CheckForLoading()) AddEvent({"ShopTravelBoxTutorial", 65});
}

void ShopTravelBoxTutorial::StartTutorial() {
    if (_needs->travelBox.BoughtOnce()) return End(); // the calendar gave one while this waited
    // Listens before anything is shown, so the reward ends the tutorial however far the guiding
    // has come.
    Disposable.Add(_needs->travelBox.RewardReceived.SubscribeOnce([this] { OnRewardReceived(); }));
    _queuedEventsController.Mediator.AddToExceptions<ShopWindow>(1);
    _shopButton->Owner().SetActive(true); // also where the shop would come later
    _mainTutorial.WaitAndShow(_shopButton->Owner(), TutorialName::None, [this] { OnFadeShown(); });
    _travelBoxButton->ForceShow();
}

void ShopTravelBoxTutorial::OnFadeShown() {
    // The button is unlocked only now that the light is on it, so the arrow points at something
    // that can be tapped.
    _shopButton->Shown.Set(true);
    _shopButton->LockableButton().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowAt(*_shopButton->Owner().Find<Rect>(), *_gameScreen,
                                       _needs->texts.Get("TravelBoxIsThere"));
    Disposable.Add(_shopScreen->BaseOpened.SubscribeOnce([this](Window*) {
        _mainTutorial.HideWindowFast();
        _mainTutorial.HideArrow(_arrow);
        Run("show the travel box in the shop", GuideInShop());
    }));
}

// Nobody is shut in: the first one of a day is free.
Task<> ShopTravelBoxTutorial::GuideInShop() {
    // The shop stays locked until OnRewardReceived opens it again.
    _shopScreen->LockClosing();
    Hold([this] { _shopScreen->UnlockClosing(); });
    _shopScreen->LeadTo("Free"); // the shelf where it lies
    co_await Seconds{0.2};
    const Object& take = _travelBoxButton->RewardedButton().Owner();
    _arrow = _mainTutorial.ShowArrowBelow(*take.Find<Rect>(), *_shopScreen); // the box and its name stay in sight
}

void ShopTravelBoxTutorial::OnRewardReceived() {
    TravelBoxTaken.Raise();
    // This may be the arrow in the park or the one in the shop, whichever was shown last.
    _mainTutorial.HideArrow(_arrow);
    _shopScreen->UnlockClosing();
    // The tutorial ends with the screen that opens the box, not with the shop.
    EndWith(*_lootBoxScreen);
}
