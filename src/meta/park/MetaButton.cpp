/*
 * Takes the player from the park to the Meta scene and back. A tap on the open button puts an
 * event in the queue; when the event plays, it leaves a callback in _onReturned and loads the
 * scene on top of the park, which is switched off once the fade-in is complete. When the Main
 * scene is reported as loaded and _onReturned is set, the park is switched on again and the
 * callback ends the event. So _onReturned also tells whether a visit is under way.
 */
#include "meta/park/MetaButton.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "meta/cards/MetaInventory.h"
#include "meta/park/MetaChecker.h"
#include "meta/research/ResearchAttemptController.h"
#include "meta/running/IdleCurrencyController.h"
#include "monetisation/ads/breaks/AdBreakCanvas.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "park/marks/ParkMarks.h"
#include "park/screen/FootButton.h"
#include "rewards/RewardEvents.h"
#include "ui/base/MUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "ui/queue/LockableButton.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/MCamera.h"

static const ContentKind<MetaButton> metaButtonKind;

struct NoMetaGameData {};

// Lasts as long as the visit: meanwhile nothing else of the park's queue has its turn.
class MetaButton::MetaGameEvent : public QueuedEvent<MetaButton, NoMetaGameData> {
public:
    static constexpr QueuedEventType Type{"MetaGame", 130};

    explicit MetaGameEvent(MetaButton& holder) : QueuedEvent(&holder, {}, Type) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        // Set before the loading starts, since the way back does nothing without it. It holds the
        // bare event, which has to live until the visit ends.
        _eventHolder->_onReturned = [this] { InvokeEnded(); };
        _eventHolder->GoToMeta();
    }
};

bool MetaButton::IsStarLevelReached(const LevelStats& levelStats) {
    // With StarLevel at 4, a stored level of 3 is enough.
    return levelStats.StarsLevel.Get() >= StarLevel - 1; // it counts from 0
}

void MetaButton::Construct(MSceneLoader& loader) {
    // Not a mere question: for a player who wasn't asked before, UseMeta may decide here and save
    // the answer.
    Owner().Find<ScreenButton>()->_comesWithBoost = _needs->metaChecker.UseMeta();
    _lifetime.Add(loader.SceneLoaded.Subscribe([this](SceneIndices scene) {
        // A Main scene that loads while no visit is under way is passed over.
        if (scene == SceneIndices::Main && _onReturned) EnableAllCoreLogic();
    }));
}

void MetaButton::SwitchLockedTo(bool isLocked) const { _view->SetOpen(!isLocked); }
const Rect& MetaButton::SpawnPoint() const { return _view->SpawnPoint(); }
std::string MetaButton::Label() const {
    return _needs->texts.Get("StarLevelTip", StarLevel, _needs->texts.Get("WharfStreetPlace"));
}

void MetaButton::Enable() {
    // The value that comes in is ignored: one of the three going false must not hide the marker
    // while another is still true, so all are read again.
    const auto show = [this](bool) {
        _marker->SetActive(_needs->idleCurrencyController.IsFull().Get() ||
                           _needs->researchAttemptController.CanResearch().Get() ||
                           _needs->metaInventory.UpgradeAvailable().Get());
    };
    for (const Reactive<bool>* due :
         {&_needs->idleCurrencyController.IsFull(), &_needs->researchAttemptController.CanResearch(),
          &_needs->metaInventory.UpgradeAvailable()})
        _openedDisposable.Add(due->Subscribe(show));
    _openedDisposable.Add(_lockableButton->OnClick().Subscribe([this] { OnClick(); }));
}

void MetaButton::OnClick() {
    if (!_view->IsOpen()) return Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
    QueuedEventsController& queue = _needs->queuedEventsController;
    // Waiting and playing are asked separately, so that a second tap in either state can't queue a
    // second visit. Such a tap makes no sound and raises nothing.
    if (queue.HoldsEvent(MetaGameEvent::Type) ||
        (queue.HasCurrentEvent() && queue.CurrentEventType() == MetaGameEvent::Type))
        return;
    _needs->mAudio.PlaySound(AudioEvent::OpenMenuMeta);
    _needs->mVibration.VibrateHaptic(HapticPreset::Selection);
    queue.AddEvent(std::make_shared<MetaGameEvent>(*this));
    Clicked.Raise();
}

void MetaButton::GoToMeta() {
    Clicked.Raise();
    // Additive keeps the park loaded beneath, with this button and its callback, so there is
    // something to come back to.
    _needs->mSceneLoader.LoadScene(SceneIndices::Meta,
                                   {.sceneMode = SceneMode::Additive,
                                    .onFadeInCompleted = [this] { DisableAllCoreLogic(); },
                                    .onTransitionComplete = [&loader = _needs->mSceneLoader] { loader.HideScreen(); }});
}

// Only what sees, hears and shows. What flies to a counter is the player's already.
void MetaButton::DisableAllCoreLogic() {
    _needs->mUI.CloseAllWindows();
    _needs->mUI.Owner().SetActive(false);
    _needs->parkMarks.Owner().SetActive(false);
    _needs->mCamera.Owner().SetActive(false);
    _needs->mAudio.Disable();
}

void MetaButton::EnableAllCoreLogic() {
    // Done before ReturnedToCore is raised, so whoever answers that signal finds the receivers in
    // front already.
    _needs->rewardEvents.Receivers.BringToFront(In());
    _needs->mCamera.Owner().SetActive(true);
    _needs->parkMarks.Owner().SetActive(true);
    _needs->mUI.Owner().SetActive(true);
    _needs->mUI.ShowMainScreen();
    ReturnedToCore.Raise();
    _needs->mAudio.Enable();
    _needs->mInterstitials.RegisterAdBreak(*In().Root().FindBelow<AdBreakCanvas>());
    // Emptied before the call: if ending this event starts another visit, the callback it sets
    // isn't wiped afterwards, and this one can't run twice.
    if (const auto end = std::exchange(_onReturned, nullptr)) end();
}
