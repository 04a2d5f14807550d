#include "progression/quests/window/LevelQuestUIMediator.h"

#include <algorithm>
#include <ranges>

#include "analytics/MAnalytics.h"
#include "core/audio/MAudio.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/systems/Infos.h"
#include "core/texts/Texts.h"
#include "economy/perks/GlobalBuffButton.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/marks/ParkMarks.h"
#include "park/screen/GameScreen.h"
#include "park/screen/QuietMoment.h"
#include "park/screen/ScreenButton.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/IZoomTarget.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/kinds/OutfitQuests.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "progression/quests/window/LevelQuestButton.h"
#include "progression/quests/window/LevelQuestContentController.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "ui/base/MUI.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"
#include "view/input/Fingers.h"
#include "view/tapping/MouseClickableRaycaster.h"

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
    if (const auto* target = dynamic_cast<const IZoomTarget*>(&quest)) {
        ClosePopup();
        QuestCameraMover& view = _needs->mCamera.QuestCameraMover();
        const ZoomTargetOutput goal = target->GetZoomTarget();
        view.ZoomQuestCamera(goal);
        if (view.IsVisiting()) StartRoutine("visit the helpers", VisitUntilDone(&quest, goal.Target));
        return;
    }
    std::string button = quest.Button();
    if (button == "Perks" && LeadsToLockedPerks()) return;
    const auto& screen = _needs->mUI.GetWindow<GameScreen>();
    if (button == "Shop" && screen.Button("Boxes").Owner().IsActive()) button = "Boxes"; // some are there already
    CloseAsClicked();
    if (dynamic_cast<const CompleteSetQuest*>(&quest)) {
        auto& outfits = _needs->mUI.GetWindow<UIOutfitsPopup>();
        _lifetime.Add(outfits.BaseOpened.SubscribeOnce([&outfits](Window*) { outfits.PagesController().OpenSets(); }));
    }
    if (!button.empty())
        _lifetime.Add(Popup().Closed1.SubscribeOnce([&screen, button] { screen.Button(button).Click(); }));
}

// Somebody to tap is always in sight: they walk away. It never ends while the player taps or moves the park; who has
// opened a window meanwhile is done with the helpers.
Task<> LevelQuestUIMediator::VisitUntilDone(const Quest* quest, Vec3 there) {
    static constexpr double AfterQuest = 3, Otherwise = 6; // seconds without a touch
    static constexpr double Flight = 0.9, Patience = 2;    // seconds
    Show(*quest);
    co_await Seconds{Flight};
    InviteToTap(there);
    const auto taps = _needs->mCamera.MouseClickableRaycaster().PreferPeople();
    QuestCameraMover& view = _needs->mCamera.QuestCameraMover();
    bool hasMovedOn = false;
    double unsure = 0;
    for (double idle = 0; view.IsVisiting() && idle < (hasMovedOn || quest->IsCompleted() ? AfterQuest : Otherwise);) {
        co_await Frames{1};
        const bool isQuiet = _needs->quietMoment.IsNow();
        hasMovedOn |= !isQuiet;
        const bool isIdle = _needs->fingers.Count() == 0 && isQuiet;
        idle = isIdle ? idle + 1.0 / Clock::StepsPerSecond : 0;
        unsure = isIdle && !hasMovedOn && !quest->IsCompleted() ? unsure + 1.0 / Clock::StepsPerSecond : 0;
        if (unsure < Patience) continue;
        unsure = 0;
        if (InviteToTap(there)) continue;
        const ZoomTargetOutput next = dynamic_cast<const IZoomTarget&>(*quest).GetZoomTarget();
        view.ZoomQuestCamera(next);
        there = next.Target;
    }
    view.EndVisit();
    UpdateButton();
}

// False: nobody is near.
bool LevelQuestUIMediator::InviteToTap(Vec3 there) const {
    static constexpr float Near = 5; // metres
    const EmployeeInfo* nearest = nullptr;
    float least = Near;
    for (const EmployeeInfo* helper : _needs->infos.OfType<EmployeeInfo>())
        if (const float distance = glm::distance(helper->Owner().Position(), there);
            distance < least && !helper->Owner().Find<AssistantInfo>()) { // a tap on the guest star opens his window
            nearest = helper;
            least = distance;
        }
    if (nearest) _needs->parkMarks.ShowWord("TapMe", nearest->Owner().Position() + Vec3(0, 2, 0));
    return nearest;
}

namespace {

struct PerksHint : ITipOwner {
    const Rect& place;
    std::string text;
    PerksHint(const Rect& place, std::string text) : place(place), text(std::move(text)) {}
    const Rect& SpawnPoint() const override { return place; }
    std::string Label() const override { return text; }
};

} // namespace

// To the building that unlocks them, with a word about it below its window.
bool LevelQuestUIMediator::LeadsToLockedPerks() {
    auto& screen = _needs->mUI.GetWindow<GameScreen>();
    const auto* perks = screen.Button("Perks").Owner().Find<GlobalBuffButton>();
    const auto& buildings = _needs->mGame.LevelNow().Buildings;
    if (!perks || perks->IsUnlocked() || !buildings.contains(perks->_stationType)) return false;
    ClosePopup();
    _needs->mCamera.QuestCameraMover().ZoomQuestCamera(
        IZoomTarget::CreateOutput(*buildings.at(perks->_stationType)->BuildingComponent));
    static constexpr float Below = 0.27f; // of the screen's height, from its middle
    Rect& point = screen.MovablePoint();
    const Vec2 before = point.AnchoredPosition(); // an arrow may stand there
    point.SetAnchoredPosition({0, -Below * _needs->mUI.ScaledRectSize().y});
    const PerksHint hint(point, _needs->texts.Get("Perks") + ": " + perks->Label());
    screen.Button("Money").Owner().FindAbove<TipController>()->ShowTip(hint, false, TipDirection::Up); // stays longer
    point.SetAnchoredPosition(before);
    return true;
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
