/*
 * Runs the challenge from its remote config to its last reward. Construct builds the timer, the
 * progress, the rivals and the announcer; the quests follow in InvokeModulesAwake, or sooner if an
 * ended run has to be settled. From then on the timer's state drives it: Active leads to Begin,
 * while other states except Undefined settle a leftover record in Finish and clear what was
 * stored. Claim and ClaimChest pay during the run and Finish pays the rest, each in one batch with
 * the change that rules out paying again.
 */
#include "events/challenge/MChallengeEvent.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>

#include "analytics/events/LiveEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "core/script/Answers.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "events/challenge/ChallengeAnnouncePopups.h"
#include "progression/quests/ChallengeQuestConfig.h"
#include "rewards/GemPromise.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "ui/base/MUI.h"

namespace RemoteKeys {
static const RemoteKey<std::string> ChallengeEventConfig{"challenge_event_config"};
static const RemoteKey<bool> IsChallengeEnabled{"is_challenge_enabled"};
} // namespace RemoteKeys

using enum ChallengeEventState;

static const ServiceKind<MChallengeEvent> mChallengeEventKind;

namespace PrefKeys {
static const PrefKey<int> ChallengeNumber{"m_challenge_event_number"}, ChallengeQuests{"Quests_Key_"},
    ChallengeIconShown{"PrefIconShownKey_ChallengeAnnouncer"}, ChallengeEndUntold{"challenge_event_end_untold"};
static const PrefKey<std::string> ChallengePeriod{"challenge_event_savings_key_since_2_30"},
    ChallengeOldPeriod{"challenge_event_savings_key"}, ChallengePassedStates{"challenge_event_first_state_passed"},
    ChallengePlayer{"fake_leader_board_player_data"}, ChallengeRivals{"fake_leader_board_data"},
    ChallengeLastResult{"challenge_event_last_result"};
} // namespace PrefKeys

static constexpr const char* ChallengeQuests = "config/quests/Challenge";

// "Active: 3 done, 2 to take"
static const AnswerOf<MChallengeEvent> challengeAnswer("challenge", [](MChallengeEvent& event) -> std::string {
    if (!event.IsSwitchedOn()) return "off";
    return fmt::format("{}: {} taken, {} to take",
                       boost::describe::enum_to_string(event.Timer().CurrentEventState().Get(), ""),
                       event.Progress().AmountOfGotReward().Get(), event.Progress().AmountOfNonGotReward().Get());
});

void MChallengeEvent::Construct(const MRemoteConfig& remotes, const MUI& ui) {
    // Switched off, _progress and _rivals stay empty, so Progress and Rivals must not be called
    // then; the answer above asks IsSwitchedOn first for that reason.
    if (!remotes.GetBooleanValue(RemoteKeys::IsChallengeEnabled)) return;
    const auto config = remotes.GetRecord<ChallengeEventConfig>(RemoteKeys::ChallengeEventConfig);
    // Fault only rules out amounts below 1; the upper bound is set here.
    _chest = ChestReward(std::min(config._chestAmount, ChestReward::MostFromRemote), config._chestType,
                         LootBoxSource::challenge_event);
    _progress.emplace(_needs->prefsManager, _needs->clock);
    _rivals.emplace(In().container, "config/rivals/Challenge",
                    MFakeLeaderBoard::Keys{PrefKeys::ChallengePlayer, PrefKeys::ChallengeRivals}, *_progress);
    MakeTimer({.keys = {PrefKeys::ChallengePeriod, PrefKeys::ChallengePassedStates},
               .first = {std::chrono::minutes(7), std::chrono::days(1)},
               .oldKey = PrefKeys::ChallengeOldPeriod},
              config, IsLookedAt);
    // Counted up as each new event comes, so that its rewards and reports all carry the same
    // number until the next.
    _lifetimeDisposables.Add(Timer().NewEventComing.Subscribe(
        [this] { _needs->prefsManager.SetInt(PrefKeys::ChallengeNumber, GetChallengeNumber() + 1); }));
    MakeAnnouncer({ui.GetWindow<ChallengeActiveAnnouncePopup>(), ui.GetWindow<ChallengeEndAnnouncePopup>(),
                   PrefKeys::ChallengeIconShown, PrefKeys::ChallengeEndUntold});
    _lifetimeDisposables.Add(Timer().StatePassedOffline.Subscribe([this](ChallengeEventState state) {
        if (state == Active) OnActivePassedOffline();
    }));
}

int MChallengeEvent::GetChallengeNumber() const { return _needs->prefsManager.GetInt(PrefKeys::ChallengeNumber); }

void MChallengeEvent::MakeQuests() {
    // Both InvokeModulesAwake and Finish may ask for the quests. Making them twice would leave
    // _progress pointing at a list that is gone, and add a second set of subscriptions.
    if (_mQuest) return;
    ChallengeQuestConfig config;
    _needs->templates.ReadInto(config, ChallengeQuests);
    _mQuest.emplace(In().container, PrefKeys::ChallengeQuests, std::move(config.CurrentQuests()),
                    "config/ChallengeDescriptions");
    for (const auto& quest : CurrentQuests())
        _lifetimeDisposables.Add(quest->Completed.Subscribe([this](const Quest* done) { OnQuestCompleted(*done); }));
}

void MChallengeEvent::InvokeModulesAwake() {
    // The quests come before the timer wakes and its state is followed, because Begin uses _mQuest
    // unchecked. IsAwake turns true last, after OnStateChanged is subscribed;
    // OnActivePassedOffline relies on that.
    MakeQuests();
    Timer().OnAwake();
    _lifetimeDisposables.Add(
        Timer().CurrentEventState().Subscribe([this](ChallengeEventState state) { OnStateChanged(state); }));
    IsAwake.Set(true);
}

const QuestList& MChallengeEvent::CurrentQuests() const {
    // Static because a reference is returned: before the quests exist, callers get an empty list
    // that outlives the call.
    static const QuestList none;
    return _mQuest ? _mQuest->CurrentQuests() : none;
}

// First what waits to be taken, then what is nearest to its end; at last what was taken.
std::vector<Quest*> MChallengeEvent::QuestsByUrgency() const {
    std::vector<Quest*> quests;
    for (const auto& quest : CurrentQuests()) quests.push_back(quest.get());
    // Sorts by group, then by share, negated so that the larger comes first: 0.8 becomes -0.8 and
    // precedes -0.3. Ties keep their configured order by their position in `place`, a copy, since
    // `quests` itself is rearranged during the sort.
    std::ranges::sort(quests, {}, [place = quests](const Quest* quest) {
        const int group = quest->WasRewardGot() ? 2 : quest->IsCompleted() ? 0 : 1;
        return std::tuple(group, group == 1 ? -quest->Progress().Share() : 0, std::ranges::find(place, quest));
    });
    return quests;
}

void MChallengeEvent::OnStateChanged(ChallengeEventState state) {
    const ChallengeEventState previous = std::exchange(_previousState, state);
    if (state == Undefined) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    // Only a change straight from StartingSoon counts as just begun. A run that is found active
    // after a restart comes from Undefined, and doesn't bring up the leaderboard marker for that
    // reason.
    if (state == Active) return Begin(previous == StartingSoon);
    // Has to be asked before Disable deletes the record. The record is what shows that a run is
    // still unsettled, so a further inactive state finds none and pays nothing.
    if (_progress->HasRecord()) Finish();
    _progress->Disable();
    _needs->prefsManager.DeleteKey(PrefKeys::ChallengeQuests); // the next one begins them anew
    if (_mQuest) _mQuest->Disable();
    _rivals->ClearData();
}

// The order matters: a quest that completes during its own Enable finds the progress not enabled
// yet, so OnQuestCompleted doesn't report it. Enabling the progress afterwards counts it all the
// same.
void MChallengeEvent::Begin(bool hasJustBegun) {
    _mQuest->Enable();
    _progress->Enable(CurrentQuests(), hasJustBegun);
    _rivals->LoadSavedData(Timer());
}

// In one write with the end of its records: what was earned and not taken is given then, once.
void MChallengeEvent::Finish() {
    // Quests and progress have to be loaded from their records first, or there would be nothing to
    // tell what was earned.
    if (!_progress->IsEnabled()) { // it ended while nobody played
        MakeQuests();
        Begin(false);
    }
    // The place is read here because OnStateChanged clears the rivals' data right after this.
    Result result{.all = static_cast<int>(CurrentQuests().size()), .place = _rivals->PlaceOfPlayer(), .left = {}};
    // Quests paid earlier count as done too: of five, with three done and one of those paid, done
    // is 3, all is 5, and two are paid here.
    for (const auto& quest : CurrentQuests()) {
        if (!quest->IsCompleted()) continue;
        ++result.done;
        if (quest->WasRewardGot()) continue;
        result.left.Add(*_needs->gemPromise.AsPaidNow(quest->Reward()));
        Pay(*quest, nullptr);
    }
    // Each Pay refreshes the progress, so the chest can become available through the payments just
    // made above. It gets no mark as taken: OnStateChanged deletes the whole record in the same
    // batch.
    if (_progress->IsChallengeRewardAvailable().Get()) {
        result.left.Add(_chest);
        _chest.ApplyImmediate(_needs->rewardEvents, ChestOccasion());
    }
    SaveRecord(_needs->prefsManager, PrefKeys::ChallengeLastResult, result);
}

// Read from storage each time, so the end window can still tell it after a restart, when the
// records of the run itself are gone.
MChallengeEvent::Result MChallengeEvent::LastResult() const {
    Result result;
    LoadRecord(_needs->prefsManager, PrefKeys::ChallengeLastResult, result);
    return result;
}

// Nothing of it is left, even if the next one takes place already.
void MChallengeEvent::OnActivePassedOffline() {
    // Once awake, the change goes through the timer, so its own state agrees and OnStateChanged
    // hears of it by subscription. Before that the subscription may not exist yet, hence the
    // direct call.
    if (IsAwake.Get())
        Timer().ForceOnlyState(Inactive);
    else
        OnStateChanged(Inactive);
}

void MChallengeEvent::OnQuestCompleted(const Quest& quest) {
    if (!_progress->IsEnabled()) return; // credited while it loads: nobody did that just now
    _progress->Refresh();
    const auto place = std::ranges::find(CurrentQuests(), &quest, [](const auto& it) { return it.get(); });
    // Places are reported from 1: the first quest in the list gives 0 + 1.
    _needs->liveEvents.OnChallengeInteraction(static_cast<int>(place - CurrentQuests().begin()) + 1,
                                              quest.AnalyticsName(), GetChallengeNumber());
}

// In one write: killed at any moment, the player has the reward or can still take it.
bool MChallengeEvent::Claim(Quest& quest, const Object* from) {
    // The state is asked too, because after the end Finish does the paying, and a late tap must
    // not pay as well.
    if (Timer().CurrentEventState().Get() != Active || !quest.IsCompleted() || quest.WasRewardGot()) return false;
    Pay(quest, from);
    return true;
}

// Checks nothing itself: callers make sure that the quest is completed and unpaid. Refresh comes
// last, since it counts what GetReward has just changed.
void MChallengeEvent::Pay(Quest& quest, const Object* from) {
    const PrefsManager::Batch together(_needs->prefsManager);
    const Reward& reward = quest.Reward();
    reward.Give(_needs->rewardEvents, from,
                {.sourceType = reward.Source() + "_" + quest.AnalyticsName(), .challengeNumber = GetChallengeNumber()});
    quest.GetReward();
    _progress->Refresh();
}

Reward::Occasion MChallengeEvent::ChestOccasion() const {
    return {.sourceType = _chest.Source() + "_all_mission_completed", .challengeNumber = GetChallengeNumber()};
}

bool MChallengeEvent::ClaimChest(std::function<void()> onOpened) {
    // True only when every quest was paid and the chest wasn't taken yet. MarkChallengeRewardAsGot
    // ends that, so a second call returns false.
    if (!_progress->IsChallengeRewardAvailable().Get()) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    _chest.Apply(_needs->rewardEvents, std::move(onOpened), ChestOccasion());
    _progress->MarkChallengeRewardAsGot();
    return true;
}

void MChallengeEvent::OnDestroy() {
    MGameEvent::OnDestroy();
    // There are no quests if the event is switched off or never woke.
    if (_mQuest) _mQuest->Disable();
}

void MChallengeEvent::AddKeysTo(ApprovedKeys& keys) const {
    // Reads the config afresh, because the keys of all quest sets are needed and not just those of
    // the current one. So it also works before MakeQuests.
    ChallengeQuestConfig config;
    _needs->templates.ReadInto(config, ChallengeQuests);
    for (const QuestList& quests : config._allQuests)
        for (const auto& quest : quests) keys.StringKeys.push_back(quest->_prefsKey);
}
