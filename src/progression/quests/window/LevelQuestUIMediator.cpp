#include "progression/quests/window/LevelQuestUIMediator.h"

#include <algorithm>
#include <ranges>

#include "analytics/MAnalytics.h"
#include "core/audio/MAudio.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "park/quiet/QuietMoment.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "progression/quests/window/LevelQuestButton.h"
#include "progression/quests/window/LevelQuestContentController.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "progression/quests/window/QuestGuide.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

static const ServiceKind<LevelQuestUIMediator> levelQuestUIMediatorKind;

struct NoData {};

// The window has the screen until the player leaves it, or is led into the park.
class LevelQuestUIMediator::LevelQuestUIEvent : public QueuedEvent<LevelQuestUIMediator, NoData> {
public:
    explicit LevelQuestUIEvent(LevelQuestUIMediator& mediator) : QueuedEvent(&mediator, {}, {"LevelQuestUI", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        LevelQuestUIMediator& mediator = *_eventHolder;
        _lifetimeDisposables.Add(mediator._closeClicked.SubscribeOnce([this, &mediator] {
            _lifetimeDisposables.Clear();
            _lifetimeDisposables.Add(mediator.Popup().Closed1.SubscribeOnce([this] { InvokeEnded(); }));
        }));
        _lifetimeDisposables.Add(
            mediator._needs->mCamera.QuestCameraMover().Zoomed.SubscribeOnce([this] { InvokeEnded(); }));
        _lifetimeDisposables.Add(mediator.Popup().ContentController().QuestZoomingClicked.SubscribeOnce(
            [&mediator](const Quest* quest) { mediator.OnQuestZoomClicked(*quest); }));
        mediator.OpenAtOnce();
    }
};

LevelQuestPopup& LevelQuestUIMediator::Popup() const { return _needs->mUI.GetWindow<LevelQuestPopup>(); }

LevelQuestButton& LevelQuestUIMediator::Button() const {
    return *_needs->mUI.GetWindow<GameScreen>().Button("Quest").Owner().Find<LevelQuestButton>();
}

void LevelQuestUIMediator::Wake() {
    const MLevelQuest& quests = _needs->mLevelQuest;
    const auto isKnown = [this](int receptionLevel) {
        return receptionLevel >= MinStationLevel || _needs->gameStats.LevelNumber() != 0;
    };
    const Reactive<int>& reception = _needs->levelStats.Station(StationType::Reception).UpgradedLevelNumber;
    if (isKnown(reception.Get()))
        FollowQuests();
    else
        _lifetime.Add(First(reception, isKnown, [this](int) { ShowButtonFirstly(); }));

    _lifetime.Add(_needs->mCamera.QuestCameraMover().Zoomed.Subscribe(
        [this] { _needs->mAudio.PlaySound(AudioEvent::LevelQuestZoom); }));
    _lifetime.Add(
        _needs->questGuide.Visiting.Subscribe([this](const Quest* quest) { quest ? Show(*quest) : UpdateButton(); }));
    _lifetime.Add(Popup().ClosedClicked.Subscribe([this] { CloseAsClicked(); }));
    _lifetime.Add(Button().OpenClicked.Subscribe([this] { OpenPopup(); }));
    _lifetime.Add(quests.AreAllQuestsGot().SubscribeChanges([this](bool areGot) {
        if (areGot) StartRoutine("lead on from the quests", LeadOnInGoodTime());
    }));
    ReportInteractions();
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
    _lifetime.Add(_needs->levelQuestReward.RewardGot.Subscribe([this] { UpdateButton(); }));
    _lifetime.Add(_needs->texts.Language().SubscribeChanges([this](const std::string&) { UpdateButton(); }));
    for (const auto& quest : _needs->mLevelQuest.CurrentQuests())
        _lifetime.Add(quest->Completed.Subscribe([this](const Quest*) { UpdateButton(); }));
}

// What can be taken comes before what is still to do.
void LevelQuestUIMediator::UpdateButton() {
    const std::vector<Quest*> next = _needs->mLevelQuest.ShownQuests();
    const std::ptrdiff_t ofTrack = TrackRewards();
    const bool isThere = !next.empty() || ofTrack > 0;
    Button().Owner().SetActive(isThere);
    if (!isThere) return;
    const auto done = std::ranges::find_if(next, &Quest::IsCompleted);
    if (done != next.end())
        Show(**done);
    else if (ofTrack > 0)
        ShowTrack();
    else
        Show(*next.front());
    Button().SetWaiting(ofTrack + std::ranges::count_if(next, &Quest::IsCompleted));
}

void LevelQuestUIMediator::Show(const Quest& quest) {
    _shown.Clear();
    LevelQuestButton& button = Button();
    button.UpdateVisual(quest.Icon(), quest.Description());
    button.UpdateBar(quest.Progress().Share(), quest.HowFar());
    button.UpdateVisual(quest.IsCompleted() ? LevelQuestPanelState::Completed : LevelQuestPanelState::Uncompleted);
    _shown.Add(quest.Updated.Subscribe([&button](const Quest* it) {
        button.UpdateBar(it->Progress().Share(), it->HowFar());
        button.BounceBar();
    }));
}

void LevelQuestUIMediator::ShowTrack() {
    _shown.Clear();
    LevelQuestButton& button = Button();
    button.UpdateVisual(button._trackPicture.name, _needs->texts.Get("RewardOfTrack"));
    button.UpdateVisual(LevelQuestPanelState::Completed);
}

std::ptrdiff_t LevelQuestUIMediator::TrackRewards() const {
    const LevelQuestReward& track = _needs->levelQuestReward;
    return std::ranges::count_if(std::views::iota(std::size_t{0}, track.Steps()), [&track](std::size_t step) {
        return track.StateOf(step) == LevelQuestRewardState::Available;
    });
}

void LevelQuestUIMediator::OpenPopup() {
    if (opensAtOnce) return OpenAtOnce();
    _needs->queuedEventsController.AddEvent(std::make_shared<LevelQuestUIEvent>(*this));
}

void LevelQuestUIMediator::OpenAtOnce() {
    _needs->mAudio.PlaySound(AudioEvent::ClickUI);
    Popup().OpenByFade();
}

void LevelQuestUIMediator::ClosePopup() { Popup().CloseByFade(); }

void LevelQuestUIMediator::CloseAsClicked() {
    _closeClicked.Raise();
    ClosePopup();
}

void LevelQuestUIMediator::OnQuestZoomClicked(const Quest& quest) {
    Report("GoTapped", quest);
    if (_needs->questGuide.LeadIntoPark(quest)) return;
    CloseAsClicked();
    _needs->questGuide.LeadToButton(quest);
}

// The player sees the last reward fly first, and takes what the track still holds. Who closes the window before the
// last prize finds it at the button first, and then isn't disturbed at anything else.
Task<> LevelQuestUIMediator::LeadOnInGoodTime() {
    static constexpr double Look = 0.35, Patience = 30, Calm = 1; // seconds
    const Window& quests = Popup();
    double away = 0, calm = 0;
    const auto isGoodTime = [&] {
        const bool isAllTaken = TrackRewards() == 0;
        if (quests.IsOpened.Get())
            return isAllTaken && _needs->quietMoment.IsAloneOverPark(quests); // no box is opened there
        return (isAllTaken || away >= Patience) && calm >= Calm;
    };
    do {
        co_await Seconds{Look};
        if (!quests.IsOpened.Get()) away += Look;
        calm = _needs->quietMoment.IsNow() ? calm + Look : 0;
    } while (!isGoodTime());
    CloseAsClicked();
    ShouldOpenLevelUpScreen.Raise();
}

void LevelQuestUIMediator::ReportInteractions() {
    for (const auto& quest : _needs->mLevelQuest.CurrentQuests()) {
        _lifetime.Add(quest->Completed.Subscribe([this](const Quest* it) { Report("Completed", *it); }));
        _lifetime.Add(quest->RewardGot.Subscribe([this](const Quest* it) { Report("RewardGot", *it); }));
    }
}

void LevelQuestUIMediator::Report(const char* action, const Quest& quest) const {
    const QuestList& quests = _needs->mLevelQuest.CurrentQuests();
    const auto place = std::ranges::find(quests, &quest, [](const auto& it) { return it.get(); });
    _needs->mAnalytics.OnLevelQuestInteraction(action, quest.AnalyticsName(),
                                               static_cast<int>(place - quests.begin()) + 1);
}
