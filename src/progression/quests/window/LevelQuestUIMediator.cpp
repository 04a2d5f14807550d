/*
 * Ties the quest model to the quest button and the quest window. Button presses put an event into
 * the queue, whose turn opens the window and lasts until the player has left it or is done with
 * the place it led to. Taps on the cards are reported to the model and lead to the camera, another
 * window or back to the park. Two sets of subscriptions are kept: one for the life of the mediator
 * and one for the quest now on the button, renewed with each change of quest. Once all rewards are
 * taken, a routine closes the window and asks for the next park.
 */
#include "progression/quests/window/LevelQuestUIMediator.h"

#include "core/audio/MAudio.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/content/Services.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/screen/GameScreen.h"
#include "progression/quests/IZoomTarget.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/window/LevelQuestButton.h"
#include "progression/quests/window/LevelQuestContentController.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

static const ServiceKind<LevelQuestUIMediator> levelQuestUIMediatorKind;

struct NoData {};

// The window has the screen until the player leaves it, is led into the park, or is done with where it has led.
class LevelQuestUIMediator::LevelQuestUIEvent : public QueuedEvent<LevelQuestUIMediator, NoData> {
public:
    explicit LevelQuestUIEvent(LevelQuestUIMediator& mediator) : QueuedEvent(&mediator, {}, {"LevelQuestUI", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        LevelQuestUIMediator& mediator = *_eventHolder;
        // From the click on, only the closing of this window ends the turn; the other endings
        // below are dropped with the Clear.
        _lifetimeDisposables.Add(mediator._closeClicked.SubscribeOnce([this, &mediator] {
            _lifetimeDisposables.Clear();
            _lifetimeDisposables.Add(mediator.Popup().Closed1.SubscribeOnce([this] { InvokeEnded(); }));
        }));
        const auto end = [this] { InvokeEnded(); };
        const MUI& ui = mediator._needs->mUI;
        // These end the turn when the window has led somewhere: the camera has arrived, or the
        // window opened in its place was closed.
        _lifetimeDisposables.Add(mediator._needs->mCamera.QuestCameraMover().Zoomed.SubscribeOnce(end));
        _lifetimeDisposables.Add(ui.GetWindow<UIOutfitsPopup>().Closed1.SubscribeOnce(end));
        _lifetimeDisposables.Add(ui.GetWindow<LevelUpgradeScreen>().Closed1.SubscribeOnce(end));
        // A window still fading from its last use has to finish closing first, and is opened again
        // from there.
        if (!mediator.Popup().IsFadingAway()) return mediator.OpenAtOnce();
        _lifetimeDisposables.Add(mediator.Popup().Closed1.SubscribeOnce([&mediator] { mediator.OpenAtOnce(); }));
    }
};

LevelQuestPopup& LevelQuestUIMediator::Popup() const { return _needs->mUI.GetWindow<LevelQuestPopup>(); }

LevelQuestButton& LevelQuestUIMediator::Button() const {
    return *_needs->mUI.GetWindow<GameScreen>().Button("Quest").Owner().Find<LevelQuestButton>();
}

void LevelQuestUIMediator::Wake() {
    const MLevelQuest& quests = _needs->mLevelQuest;
    const auto isKnown = [this](int receptionLevel) {
        // Only the park with level number 0 has to wait for the reception; in later parks the
        // button is followed from the start.
        return receptionLevel >= MinStationLevel || _needs->gameStats.LevelNumber() != 0;
    };
    const Reactive<int>& reception = _needs->levelStats.Station(StationType::Reception).UpgradedLevelNumber;
    if (isKnown(reception.Get()))
        FollowQuests();
    else
        _lifetime.Add(First(reception, isKnown, [this](int) { ShowButtonFirstly(); }));

    _lifetime.Add(_needs->mCamera.QuestCameraMover().Zoomed.Subscribe(
        [this] { _needs->mAudio.PlaySound(AudioEvent::LevelQuestZoom); }));
    _lifetime.Add(Popup().ClosedClicked.Subscribe([this] { CloseAsClicked(); }));
    _lifetime.Add(Button().OpenClicked.Subscribe([this] { OpenPopup(); }));
    _lifetime.Add(quests.AreAllQuestsGot().SubscribeChanges([this](bool areGot) {
        if (areGot) StartRoutine("lead on from the quests", LeadOn());
    }));
    FollowCards();
}

void LevelQuestUIMediator::OnDestroy() {
    _shown.Clear();
    _lifetime.Clear();
}

void LevelQuestUIMediator::ShowButtonFirstly() {
    FollowQuests();
    Button().AnimateAppearing();
}

void LevelQuestUIMediator::FollowQuests() {
    _lifetime.Add(_needs->mLevelQuest.GotRewardQuestAmount().Subscribe([this](int) { UpdateButton(); }));
    // The description is put on the button as finished text, so a new language needs it to be set
    // again.
    _lifetime.Add(_needs->texts.Language().SubscribeChanges([this](const std::string&) { UpdateButton(); }));
}

// The first one that still has a reward.
void LevelQuestUIMediator::UpdateButton() {
    // The quest shown before must no longer move the bar, so its subscriptions go before the next
    // quest is taken.
    _shown.Clear();
    LevelQuestButton& button = Button();
    const std::vector<Quest*> next = _needs->mLevelQuest.ShownQuests();
    button.Owner().SetActive(!next.empty());
    // Without a quest the button stays hidden, and front() below would be undefined on an empty
    // list.
    if (next.empty()) return;
    const Quest& quest = *next.front();
    button.UpdateVisual(quest.Icon(), quest.Description());
    button.UpdateBar(quest.Progress().Share(), quest.Progress().Text());
    button.UpdateVisual(quest.IsCompleted() ? LevelQuestPanelState::Completed : LevelQuestPanelState::Uncompleted);
    _shown.Add(quest.Updated.Subscribe([&button](const Quest* it) {
        button.UpdateBar(it->Progress().Share(), it->Progress().Text());
        button.BounceBar();
    }));
    // Completion changes only the look. The next quest comes up when the reward is taken, through
    // the subscription in FollowQuests.
    _shown.Add(
        quest.Completed.Subscribe([&button](const Quest*) { button.UpdateVisual(LevelQuestPanelState::Completed); }));
}

void LevelQuestUIMediator::OpenPopup() {
    // Here no event is made, so the window takes no turn in the queue and waits for none.
    if (opensAtOnce) return OpenAtOnce();
    _needs->queuedEventsController.AddEvent(std::make_shared<LevelQuestUIEvent>(*this));
}

void LevelQuestUIMediator::OpenAtOnce() { Popup().OpenByFade(); }

void LevelQuestUIMediator::ClosePopup() { Popup().CloseByFade(); }

void LevelQuestUIMediator::CloseAsClicked() {
    // Raised before the fade starts, so the event is already listening when the window reports
    // that it has closed.
    _closeClicked.Raise();
    ClosePopup();
}

void LevelQuestUIMediator::OnQuestZoomClicked(const Quest& quest) {
    switch (quest.Way()) {
        case QuestWay::None:
            // The quest leads nowhere, so the window stays open.
            return;
        case QuestWay::Place:
            // ClosePopup rather than CloseAsClicked: the turn goes on during the flight and ends
            // when the camera raises Zoomed.
            ClosePopup();
            // A quest whose way is Place must also be an IZoomTarget; the cast to a reference
            // throws otherwise.
            return _needs->mCamera.QuestCameraMover().ZoomQuestCamera(
                dynamic_cast<const IZoomTarget&>(quest).GetZoomTarget());
        case QuestWay::Upgrades:
            return LeadTo<LevelUpgradeScreen>();
        case QuestWay::Outfits:
            return LeadTo<UIOutfitsPopup>();
        case QuestWay::Park:
            return CloseAsClicked();
    }
}

// Which opens in the turn that the quests have.
template <class T>
void LevelQuestUIMediator::LeadTo() {
    // Leaves _closeClicked alone, as raising it would end the turn with this window instead of
    // with the one opened below.
    ClosePopup();
    _needs->queuedEventsController.Mediator.AddToExceptions<T>(1);
    _needs->mUI.ShowWindowByFade<T>();
}

// The player sees the last reward fly first, and what was in a box.
Task<> LevelQuestUIMediator::LeadOn() {
    static constexpr double Look = 0.35; // seconds
    co_await Seconds{Look};
    // Checked again and again until nothing holds the queue, so the window doesn't close under
    // something still being shown.
    co_await Until{[this] { return !_needs->queuedEventsController.IsHeld(); }};
    // Counts as the player's own leaving, so a waiting event ends as the window closes, and the
    // next screen is asked for after that call.
    CloseAsClicked();
    ShouldOpenLevelUpScreen.Raise();
}

void LevelQuestUIMediator::FollowCards() {
    const LevelQuestContentController& cards = Popup().ContentController();
    _lifetime.Add(
        cards.RewardClicked.Subscribe([this](const Quest* quest) { _needs->mLevelQuest.Report("RewardGot", *quest); }));
    _lifetime.Add(cards.QuestZoomingClicked.Subscribe([this](const Quest* quest) {
        // Reported before the way is looked at, so a tap on a quest that leads nowhere is counted
        // too.
        _needs->mLevelQuest.Report("GoTapped", *quest);
        OnQuestZoomClicked(*quest);
    }));
}
