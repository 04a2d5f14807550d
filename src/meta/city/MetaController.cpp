/*
 * Switches the street on and off around the player's visits. A loaded Meta scene leads to OnAwake,
 * which wakes interface, city and sound and collects the visit's subscriptions in _visit. Leaving
 * queues a CoreGameEvent, whose Play loads the park's scene and has Dispose undo the visit during
 * the transition; the next OnAwake calls _onEnded and so ends that event. Subscriptions in
 * _lifetime outlast the visits.
 */
#include "meta/city/MetaController.h"

#include "core/audio/MAudio.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/Services.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/deck/MetaInventoryScreen.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "meta/research/ResearchScreen.h"
#include "meta/street/BossRunningController.h"
#include "meta/street/BossRunningTransitionScreen.h"
#include "monetisation/ads/breaks/AdBreakCanvas.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "rewards/RewardEvents.h"
#include "ui/base/BaseUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<MetaController> metaControllerKind;

struct NoCoreGameData {};

// While the player is in his park nothing else of the street's queue has its turn.
class MetaController::CoreGameEvent : public QueuedEvent<MetaController, NoCoreGameData> {
public:
    explicit CoreGameEvent(MetaController& holder) : QueuedEvent(&holder, {}, {"CoreGame", 130}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        // Set before loading and called by the next OnAwake, so the event holds its turn until the
        // player is back.
        _eventHolder->_onEnded = [this] { InvokeEnded(); };
        _eventHolder->LoadMainScene();
    }
};

void MetaController::Construct(MSceneLoader& loader) {
    _lifetime.Add(loader.SceneLoaded.Subscribe([this](SceneIndices scene) {
        if (scene == SceneIndices::Meta) OnAwake();
    }));
    BossRunningController& street = _needs->bossRunningController;
    _lifetime.Add(street.Leaving.Subscribe([this] { DisableMeta(); }));
    _lifetime.Add(street.Returned.Subscribe([this] { EnableMeta(); }));
}

MetaMainScreen& MetaController::Screen() const { return _needs->baseUI.GetWindow<MetaMainScreen>(); }

void MetaController::OnAwake() {
    _needs->rewardEvents.Receivers.BringToFront(In());
    _needs->mInterstitials.RegisterAdBreak(*_adBreak);
    _interface->SetActive(true);
    EnableMeta();
    _visit.Add(_needs->baseUI.GetWindow<BossRunningTransitionScreen>().FilledTheScreen.Subscribe(
        [this] { _needs->rewardEvents.Receivers.ForceClear(); }));
    _visit.Add(Screen().InvestorClicked.Subscribe([this] { _needs->bossRunningController.GoToIdle(); }));
    _visit.Add(Screen().ResearchClicked.Subscribe([this] {
        _needs->baseUI.CloseAllWindows();
        _needs->baseUI.ShowWindowByFade<ResearchScreen>();
        SwitchedToResearch.Raise();
    }));
    _visit.Add(_needs->baseUI.GetWindow<ResearchScreen>().Closed1.Subscribe([this] { LeaveResearch(); }));
    _visit.Add(Screen().MetaInventoryClicked.Subscribe([this] { OpenInventory(); }));
    // Once per visit, so tapping the exit again can't queue a second trip; the next OnAwake
    // subscribes anew.
    _visit.Add(Screen().Exited.SubscribeOnce(
        [this] { _needs->queuedEventsController.AddEvent(std::make_shared<CoreGameEvent>(*this)); }));
    _needs->mAudio.Enable();
    Awaken.Raise();
    // Emptied before it is called, so an event that starts within end() can set its own without
    // losing it. It is empty when no trip to the park came before.
    if (const auto end = std::exchange(_onEnded, nullptr)) end();
}

void MetaController::EnableMeta() {
    _city->SetActive(true);
    _needs->baseUI.ShowMainScreen();
    MetaEnabled.Raise();
}

// Back into the city; but its plus may have led to the shop, or an idea was found in the last moment: that comes first.
void MetaController::LeaveResearch() {
    if (!_city->IsActive()) return; // the whole city goes to sleep
    // Waits for one open window at a time and then starts over, so with both open the city returns
    // after both have closed.
    for (const Window* first : {static_cast<Window*>(&_needs->baseUI.GetWindow<ShopWindow>()),
                                static_cast<Window*>(&_needs->baseUI.GetWindow<MetaLootBoxScreen>())})
        if (first->IsOpened.Get()) return _visit.Add(first->Closed1.SubscribeOnce([this] { LeaveResearch(); }));
    EnableMeta();
}

void MetaController::OpenInventory() {
    _needs->baseUI.ShowWindowByFade<MetaInventoryScreen>();
    SwitchedToInventory.Raise();
}

void MetaController::DisableMeta() const {
    // Before the windows close: if that raises ResearchScreen's Closed1, LeaveResearch finds the
    // city asleep and doesn't wake it again.
    _city->SetActive(false);
    _needs->baseUI.CloseAllWindows();
}

void MetaController::Dispose() {
    // First, so that windows closing below no longer reach this visit's handlers. DisableMeta
    // follows Leave, so the city ends up off even if leaving raises Returned.
    _visit.Clear();
    _needs->bossRunningController.Leave();
    DisableMeta();
    _interface->SetActive(false);
    _needs->mAudio.Disable();
    Disposed.Raise();
}

void MetaController::LoadMainScene() {
    // Dispose waits for the fade-in, so the street isn't switched off in plain view.
    _needs->mSceneLoader.LoadScene(SceneIndices::Main,
                                   {.sceneMode = SceneMode::Additive,
                                    .onFadeInCompleted = [this] { Dispose(); },
                                    .onTransitionComplete = [&loader = _needs->mSceneLoader] { loader.HideScreen(); }});
}
