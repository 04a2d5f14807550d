#include "events/links/DeepLinkEventHelper.h"

#include <algorithm>

#include "analytics/links/DeeplinkWrapper.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "events/challenge/ChallengeAnnouncePopups.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/icecream/HEAnnouncePopups.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/window/HEMainScreen.h"
#include "park/levels/MGame.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ContentKind<DeepLinkEventHelper> deepLinkEventHelperKind;

static constexpr QueuedEventType FollowedLink{"DeepLinkEvent", 300};

class DeepLinkEventHelper::ShowWindowEvent : public QueuedEvent<DeepLinkEventHelper, Announced> {
public:
    ShowWindowEvent(DeepLinkEventHelper& holder, const Announced& announced)
        : QueuedEvent(&holder, announced, FollowedLink) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        Scene& scene = _eventHolder->In();
        scene.tasks.Start("follow a link", scene.life.Token(), ShowSoon());
    }

private:
    Task<> ShowSoon() {
        co_await Seconds{LaunchingDelay};
        while (_eventHolder->_needs->queuedEventsController.IsHeld()) co_await Frames{1};
        const auto [page, event, popup] = _eventData;
        _eventHolder->_needs->deeplinkWrapper.Pages.Remove(page);
        const bool canPlay =
            event->IsSwitchedOn() && event->Timer().CurrentEventState().Get() == ChallengeEventState::Active;
        popup->SetUnlockMode(!canPlay);
        _lifetimeDisposables.Add(popup->Closed1.SubscribeOnce([this] { End(); }));
        popup->OpenByFade();
        if (!popup->IsOpened.Get()) End();
    }
    void End() { // the greetings waited only for this
        GameStartEventController& greetings = _eventHolder->_needs->gameStartEventController;
        greetings.UnlockShow();
        if (!_eventHolder->_needs->queuedEventsController.HoldsEvent(greetings)) greetings.Enable(false);
        InvokeEnded();
    }
};

void DeepLinkEventHelper::Construct(MGame& mGame) {
    _lifetimeDisposables.Add(mGame.BeforeGameLoading.SubscribeOnce([this] { Initialize(); }));
}

void DeepLinkEventHelper::Initialize() {
    auto& pages = _needs->deeplinkWrapper.Pages;
    const std::vector<DeeplinkPage> askedFor = pages.Items();
    for (const DeeplinkPage page : askedFor) Launch(page);
    _lifetimeDisposables.Add(pages.Added.Subscribe([this](DeeplinkPage page, int) { ProcessRuntimeLink(page); }));
}

void DeepLinkEventHelper::ProcessRuntimeLink(DeeplinkPage page) {
    if (IsPlayerOnTheWay() || _needs->mSceneLoader.IsHeld()) {
        In().tasks.Start("follow a link later", In().life.Token(), ProcessLater(page));
        return;
    }
    Launch(page);
    if (_needs->mSceneLoader.IsLeaving()) _needs->deeplinkWrapper.Pages.Remove(page); // it has to be followed again
}

Task<> DeepLinkEventHelper::ProcessLater(DeeplinkPage page) {
    const bool isArriving = IsPlayerOnTheWay();
    co_await Until{[this] { return !IsPlayerOnTheWay() && !_needs->mSceneLoader.IsHeld(); }};
    isArriving ? Launch(page) : ProcessRuntimeLink(page);
}

bool DeepLinkEventHelper::IsPlayerOnTheWay() const {
    const MSceneLoader& loader = _needs->mSceneLoader;
    return loader.IsChanging() || loader.IsCovered();
}

void DeepLinkEventHelper::Launch(DeeplinkPage page) {
    if (page == DeeplinkPage::ChallengeEvent) LaunchChallengeEvent();
    if (page == DeeplinkPage::IceCreamSeason) LaunchIceCreamEvent();
}

bool DeepLinkEventHelper::IsAnotherOnItsWay() const {
    const QueuedEventsController& queue = _needs->queuedEventsController;
    const bool isToOpen = queue.CurrentEventType() == FollowedLink && _needs->deeplinkWrapper.Pages.Items().size() > 1;
    return isToOpen || queue.HoldsEvent(*this);
}

void DeepLinkEventHelper::LaunchChallengeEvent() {
    const MUI& ui = _needs->mUI;
    Launch({DeeplinkPage::ChallengeEvent, &_needs->mChallengeEvent, &ui.GetWindow<ChallengeActiveAnnouncePopup>()},
           {&ui.GetWindow<ChallengeEventPopup>(), &ui.GetWindow<ChallengeEndAnnouncePopup>()});
}

void DeepLinkEventHelper::LaunchIceCreamEvent() {
    const MUI& ui = _needs->mUI;
    Launch({DeeplinkPage::IceCreamSeason, &_needs->mHybridEvent, &ui.GetWindow<HEActiveAnnouncePopup>()},
           {&ui.GetWindow<HEMainScreen>(), &ui.GetWindow<HEEndAnnouncePopup>()});
}

void DeepLinkEventHelper::Launch(const Announced& announced, std::initializer_list<const Window*> otherWindows) {
    const auto isOpen = [](const Window* window) { return window->IsOpened.Get(); };
    if (isOpen(announced.popup) || std::ranges::any_of(otherWindows, isOpen)) {
        _needs->deeplinkWrapper.Pages.Remove(announced.page);
        return;
    }
    GameStartEventController& greetings = _needs->gameStartEventController;
    greetings.LockShow();
    QueuedEventsController& queue = _needs->queuedEventsController;
    if (queue.HasCurrentEvent() && !queue.IsHeld() && !IsAnotherOnItsWay() && !greetings.IsAboutToGreet())
        _needs->mSceneLoader.ReloadActivePark(); // out of whatever has the screen
    else
        queue.AddEvent(std::make_shared<ShowWindowEvent>(*this, announced));
}
