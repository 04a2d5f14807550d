/*
 * Walks the player through a claw machine visit as one long coroutine. A tap on the machine opens
 * the rules, a yes leads to StartMachine either through the event queue or directly, and Visit
 * then plays one step after another until the step is Entrance again. What has been reached lives
 * in CandyMachineVisit: the step methods show windows, wait for clicks and report the outcome
 * there, and the step it then holds decides what is played next. Here only the running flag and
 * the callback for the end are kept, so a visit can be picked up at any step.
 */
#include "candyshop/machine/visit/CandyMachineGameCycle.h"

#include <algorithm>
#include <numeric>
#include <variant>

#include "analytics/events/CandyShopEvents.h"
#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/CandyMachineController.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/machine/rewards/CandyMachineRewardsPopup.h"
#include "candyshop/machine/screen/CandyMachineQuestPanel.h"
#include "candyshop/machine/screen/CandyMachineUI.h"
#include "candyshop/machine/screen/CandyMachineWheelPanel.h"
#include "candyshop/machine/tokens/CandyMachineExtraTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineNoTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/visit/CandyMachineVisit.h"
#include "candyshop/machine/wheel/CandyShopWheelUI.h"
#include "candyshop/machine/wheel/CandyWheelWinScreen.h"
#include "candyshop/progress/CandyEventCounter.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "park/levels/MGame.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/tapping/MouseClickableObject.h"

static const ServiceKind<CandyMachineGameCycle> candyMachineGameCycleKind;

class CandyMachineGameCycle::MachineCycleEvent
    : public QueuedEvent<CandyMachineGameCycle, std::monostate>,
      public std::enable_shared_from_this<CandyMachineGameCycle::MachineCycleEvent> {
public:
    explicit MachineCycleEvent(CandyMachineGameCycle& cycle)
        : QueuedEvent(&cycle, {}, {"CandyMachineGameCycle", 130}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        // The callback is stored in the cycle until the visit ends, so it holds the event only
        // weakly: it neither keeps the event alive nor touches one that is gone.
        _eventHolder->StartMachine([playing = weak_from_this()] {
            if (const auto event = playing.lock()) event->InvokeEnded();
        });
    }
};

// Call it only while the current level is a CandyEventLevel: the cast is to a reference, so with
// another kind of level it throws.
static CandyMachineLevelInfo& MachineIn(const MGame& game) {
    return dynamic_cast<CandyEventLevel&>(game.LevelNow()).CandyMachineLevel();
}

void CandyMachineGameCycle::Construct() {
    const auto isThere = [](const Level* level) { return level != nullptr; };
    // There may be no level yet at this point, so the subscription to taps waits for the first one
    // that isn't null.
    _lifetime.Add(First(_needs->mGame.CurrentLevel, isThere, [this](Level*) {
        _lifetime.Add(
            MachineIn(_needs->mGame).MouseClickable().EventPointerUp.Subscribe([this] { OnMachineTapped(); }));
    }));
    _lifetime.Add(_needs->mUI.GetWindow<CandyMachineTutorialPopup>().Answered.Subscribe(
        [this](bool plays) { OnAnswered(plays); }));
}

void CandyMachineGameCycle::OnMachineTapped() {
    if (!_isUnderWay) _needs->mUI.ShowWindowByFade<CandyMachineTutorialPopup>();
}

void CandyMachineGameCycle::OnAnswered(bool plays) {
    if (!plays) return _needs->mUI.CloseWindowByFade<CandyMachineTutorialPopup>();
    _needs->mUI.CloseWindow<CandyMachineTutorialPopup>();
    // With the queue, the visit waits its turn and its event ends when the visit does. Without it,
    // the visit begins at once and has nobody to tell, hence the empty callback.
    UseEventCreating ? CreateEvent() : StartMachine({});
}

void CandyMachineGameCycle::CreateEvent() {
    // Two checks against a second visit: one may be running already, or its event may still be
    // waiting in the queue.
    if (!_isUnderWay && !_needs->queuedEventsController.HoldsEvent(*this))
        _needs->queuedEventsController.AddEvent(std::make_shared<MachineCycleEvent>(*this));
}

void CandyMachineGameCycle::StartMachine(std::function<void()> onEnd) {
    // Tests and sets the flag in one go. A second call returns before it could overwrite the
    // callback of the visit that is running.
    if (std::exchange(_isUnderWay, true)) return;
    _onEnd = std::move(onEnd);
    In().tasks.Start("visit the claw machine", WhileActive(), Visit());
}

// Who leaves the bay, or the game, finds the visit as it was: only its end clears it.
Task<> CandyMachineGameCycle::Visit() {
    CandyMachineVisit& visit = _needs->candyMachineVisit;
    OpenMachine();
    // Entrance is both the first step and the sign of the end, so the test comes after playing.
    // With tokens the way is Entrance, Game, Rewards, Wheel, SuperEntry and perhaps the super
    // steps, then Entrance again. With nothing to play, PlayEntrance leaves the step alone and the
    // loop ends after one round.
    do co_await Play(visit.Step());
    while (visit.Step() != MachineStep::Entrance);
    CloseMachine();
    _isUnderWay = false;
    Quitted.Raise();
    MachineIn(_needs->mGame).Quitted.Raise();
    // The callback is moved out before it runs, so the member is already empty if the call leads
    // to another visit.
    if (const auto onEnd = std::exchange(_onEnd, {})) onEnd();
}

// Not a coroutine itself: it hands the chosen step's task to Visit. The last case leaves the
// switch so that every path returns a task.
Task<> CandyMachineGameCycle::Play(MachineStep step) {
    switch (step) {
        case MachineStep::Entrance:
            return PlayEntrance();
        case MachineStep::Game:
            return PlayGame(false);
        case MachineStep::Rewards:
            return PlayRewards(false);
        case MachineStep::Wheel:
            return PlayWheel();
        case MachineStep::SuperEntry:
            return PlaySuperEntry();
        case MachineStep::SuperGame:
            return PlayGame(true);
        case MachineStep::SuperRewards:
            break;
    }
    return PlayRewards(true);
}

CandyMachineUI& CandyMachineGameCycle::MachineUI() const { return _needs->mUI.GetWindow<CandyMachineUI>(); }

void CandyMachineGameCycle::OpenMachine() const {
    _needs->mUI.CloseAllWindows();
    MachineUI().SwitchView(false);
    _needs->mUI.ShowWindow<CandyMachineUI>();
    MachineUI().ShowMeta(true);
    FillBox(_needs->candyMachineVisit.IsSuperBoxPaid()); // who won a super game and left goes on in the ordinary box
    MachineUI().Controller().Settle();
    UpdateScreen();
}

void CandyMachineGameCycle::CloseMachine() const {
    _needs->mUI.CloseAllWindows();
    _needs->mUI.ShowMainScreen();
}

// Both lists of layouts need an entry for every stage that can be reached, because at() throws for
// an index outside them.
void CandyMachineGameCycle::FillBox(bool isSuper) const {
    const CandyMachineQuestsConfig& config = _needs->candyMachineQuestsConfig;
    const auto& layouts = isSuper ? config._superLayoutConfigs : config._layoutConfigs;
    MachineUI().Controller().GenerateLayout(
        layouts.at(static_cast<std::size_t>(_needs->candyMachineQuests.CurrentStageIndex())));
}

void CandyMachineGameCycle::UpdateScreen() const {
    const CandyMachineVisit& visit = _needs->candyMachineVisit;
    MachineUI().UpdateTokens(visit.Tokens());
    MachineUI().SetButton(visit.Tokens() > 0);
    MachineUI().QuestPanel().UpdateImmediate();
    MachineUI().WheelPanel().UpdateImmediate(visit.KeyAmount());
}

Task<> CandyMachineGameCycle::PlayEntrance() {
    CandyMachineVisit& visit = _needs->candyMachineVisit;
    if (visit.CanPlay()) {
        // CanPlay is also true with no ordinary tokens, when super tokens are left from a late
        // purchase. Such a player skips the ordinary game.
        visit.Enter(visit.Tokens() > 0 ? MachineStep::Game : MachineStep::SuperEntry);
        co_return;
    }
    auto& popup = _needs->mUI.GetWindow<CandyMachineNoTokensPopup>();
    popup.OpenByFade();
    co_await Next(popup.OkButton().Clicked);
}

// Plays until the balance in use is empty, and returns without waiting for a click if it is empty
// already. PlayGame uses it for the main round, PlayRewards for a token earned in between.
Task<> CandyMachineGameCycle::Grab() {
    CandyMachineVisit& visit = _needs->candyMachineVisit;
    CandyMachineUI& screen = MachineUI();
    screen.SwitchView(visit.IsSuper());
    UpdateScreen();
    while (visit.Tokens() > 0) {
        co_await Next(screen.PushButton().Clicked);
        screen.SetButton(false);
        // The counter drops as soon as the button is pushed, but the token is taken only by
        // visit.Grab, after the claw is done. With 3 tokens the screen shows 2 while the balance
        // is still 3.
        screen.UpdateTokens(visit.Tokens() - 1);
        visit.Grab(co_await screen.Controller().SuckTaskAsync());
        screen.QuestPanel().UpdateAsync();
        // After the last token a popup follows, so the quest panel is allowed to finish first.
        // Between other grabs its updates may overlap with the next push.
        if (visit.Tokens() == 0) co_await Until{[&] { return !screen.QuestPanel().IsUpdating(); }};
        screen.SetButton(visit.Tokens() > 0);
    }
}

Task<> CandyMachineGameCycle::PlayGame(bool isSuper) {
    co_await Grab();
    MUI& ui = _needs->mUI;
    CandyMachineExtraTokensPopup& offer =
        isSuper ? ui.GetWindow<CandyMachineRewardSuperTokensPopup>() : ui.GetWindow<CandyMachineRewardTokensPopup>();
    offer.OpenByFade();
    const bool isEarned = co_await Next(offer.Answered);
    const MachineStep next = isSuper ? MachineStep::SuperRewards : MachineStep::Rewards;
    // An earned token is saved together with the new step, and the Grab at the start of
    // PlayRewards plays it. Whoever returns in between still has it.
    isEarned ? _needs->candyMachineVisit.AddTokenAndEnter(next) : _needs->candyMachineVisit.Enter(next);
    offer.CloseByFade();
}

Task<> CandyMachineGameCycle::PlayRewards(bool isSuper) {
    if (isSuper) {
        CandyEventCounter{_needs->prefsManager}.AddSuperGame();
        _needs->candyShopEvents.OnCandyGameInteraction();
    }
    co_await Grab();
    // Read after Grab, so that the extra token's catch counts. The same copy is shown and then
    // given, and nothing is given before the click on collect.
    const CandyMachineRewardsProvider::Rewards rewards = _needs->candyMachineVisit.Rewards();
    auto& popup = _needs->mUI.GetWindow<CandyMachineRewardsPopup>();
    popup.SetRewards(rewards);
    popup.OpenByFade();
    co_await Next(popup.CollectButton().Clicked);
    _needs->candyMachineVisit.TakeAndEnter(rewards, isSuper ? MachineStep::Entrance : MachineStep::Wheel);
    popup.Close();
}

// Turns keys into open segments, then spins. The keys stay in the visit until Enter leaves the
// Wheel step, so the countdown here is only local.
Task<> CandyMachineGameCycle::PlayWheel() {
    CandyMachineVisit& visit = _needs->candyMachineVisit;
    if (visit.KeyAmount() == 0) {
        visit.Enter(MachineStep::SuperEntry);
        co_return;
    }
    auto& wheel = _needs->mUI.GetWindow<CandyShopWheelUI>();
    wheel.OpenByFade();
    wheel.UpdateKeyAmount(visit.KeyAmount());
    wheel.UnlockSegmentImmediate(0);
    // Segment 0 is open for free, so the list begins with 1 to SegmentCount - 1. Each key takes
    // one index out of it, so it must have room for MostKeys keys.
    std::vector<int> locked(CandyShopWheelUI::SegmentCount - 1);
    std::iota(locked.begin(), locked.end(), 1);

    std::vector<Tween> unlocking;
    for (int keys = visit.KeyAmount(); keys > 0; --keys) {
        co_await Next(wheel.UnlockButton().Clicked);
        // The pick is removed from the list, so no segment is opened twice. The animation isn't
        // awaited here: the next key can be used while this one still flies.
        unlocking.push_back(wheel.UnlockSegment(RandomAndRemove(_needs->random, "WheelKey", locked)));
        wheel.UpdateKeyAmount(keys - 1);
    }
    wheel.LockButtons();
    co_await Until{[&] { return std::ranges::none_of(unlocking, &Tween::IsPlaying); }};
    wheel.SwitchToSpin();
    wheel.UnlockButtons();
    co_await Next(wheel.SpinButton().Clicked);
    wheel.LockButtons();
    wheel.SpinButton().Owner().SetActive(false);
    const int target = _needs->random.Index("WheelSpin", CandyShopWheelUI::SegmentCount);
    co_await wheel.Spin(target);
    // What is left in the list is still closed, so a target found there has lost. With 3 keys, 4
    // segments win. Both outcomes lead to SuperEntry, but only a win renews the super balance.
    std::ranges::count(locked, target) > 0 ? visit.Enter(MachineStep::SuperEntry) : visit.WinSuperGame();
}

// Reached by a win, a loss, a wheel without keys, or super tokens held from before. The step is a
// super one already, so Tokens() counts super tokens here, and whether there are some chooses what
// both windows say.
Task<> CandyMachineGameCycle::PlaySuperEntry() {
    CandyMachineVisit& visit = _needs->candyMachineVisit;
    MUI& ui = _needs->mUI;
    auto& told = ui.GetWindow<CandyWheelWinScreen>();
    told.SwitchState(visit.Tokens() > 0);
    told.OpenByFade();
    co_await Next(told.Answered);
    told.Close();
    ui.CloseWindow<CandyShopWheelUI>();

    auto& prizes = ui.GetWindow<CandyMachineSuperGamePopup>();
    prizes.SetRewards(_needs->candyMachineRewardsProvider.GetSuperStageRewards());
    prizes.SwitchState(visit.Tokens() > 0);
    prizes.OpenByFade();
    co_await Next(prizes.OkButton().Clicked);
    prizes.Close();

    MachineUI().SwitchView(true);
    MachineUI().HideMeta();
    FillBox(true);
    co_await Seconds{0.5};
    // Without super tokens the game has to be bought. A refusal enters Entrance, which ends the
    // visit.
    if (visit.Tokens() == 0) {
        auto& offer = ui.GetWindow<CandyMachineIAPTokensPopup>();
        offer.OpenByFade();
        if (!co_await Next(offer.Answered)) {
            visit.Enter(MachineStep::Entrance);
            co_return;
        }
        offer.CloseByFade();
    }
    visit.Enter(MachineStep::SuperGame);
    // Comes after Enter and the offer, so the screen shows the balance that the super game starts
    // with.
    UpdateScreen();
    MachineUI().ShowMeta(false);
}
