#pragma once
#include "events/LiveEventPark.h"
#include "events/challenge/MChallengeEvent.h"

// A park in which the challenge takes place on its own cycle: half a day before it, three days of it, and three and a
// half without. Who does all wins a small box.
struct ChallengePark : LiveEventPark {
    static constexpr const char* Timings =
        R"({"_timings":[{"_state":1,"_time":43200},{"_state":2,"_time":259200},{"_state":3,"_time":345600}],"_chestAmount":1,"_chestType":0})";
    static constexpr const char* Period = "challenge_event_savings_key_since_2_30";

    MChallengeEvent& event;

    ChallengePark()
        : LiveEventPark(
              {{"use_calendar", "false"}, {"is_challenge_enabled", "true"}, {"challenge_event_config", Timings}}),
          event(scene->container.Get<MChallengeEvent>()) {}
    void Begin(const std::string& now) {
        SetClock(now);
        game->StarsAmountInitialized.Set(true);
    }
    // As if the player had left in the middle of one.
    void SaveActive(const std::string& from, const std::string& to) {
        SavePeriod(Prefs(), process->clock, Period,
                   {Moment(from), Moment(to), ChallengeEventState::Active, EventTimerLogic::Own, true});
        SavePassedStates(Prefs(), "challenge_event_first_state_passed", AllStatesPassed);
    }
    static void Do(Quest& quest, double part = 1) {
        SerializedQuestData done = quest.Progress();
        done.GainedAmount = quest.RequiredAmount() * part;
        quest.Init(done);
    }
    void DoAndClaimAll() {
        for (const auto& quest : event.CurrentQuests()) {
            if (quest->WasRewardGot()) continue;
            Do(*quest);
            EXPECT_TRUE(event.Claim(*quest)) << quest->Name();
        }
    }
};
