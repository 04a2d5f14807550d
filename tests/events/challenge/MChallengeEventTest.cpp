#include "events/challenge/MChallengeEvent.h"

#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "core/stats/GameStats.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "engine/frame/Random.h"
#include "events/challenge/ChallengePark.h"
#include "progression/quests/ChallengeQuestConfig.h"
#include "support/EachWrite.h"
#include "support/Reports.h"

using enum ChallengeEventState;

namespace {

struct MChallengeEventTest : testing::Test, ChallengePark {
    using TestPark::Run;
    static constexpr const char* OfThisOne[] = {"challenge_progress_key", "Quests_Key_",
                                                "fake_leader_board_player_data", "fake_leader_board_data"};
    ChallengeEventState Now() const { return event.Timer().CurrentEventState().Get(); }
};

TEST_F(MChallengeEventTest, WhoDoesAllWinsTheBoxAndNothingIsLeftAfterIt) {
    Begin("2025-03-10 14:20");
    EXPECT_EQ(Now(), StartingSoon);
    EXPECT_EQ(event.GetChallengeNumber(), 1);
    PlayTo("2025-03-10 14:27");
    ASSERT_EQ(Now(), Active);
    ASSERT_EQ(event.CurrentQuests().size(), 10u);
    EXPECT_FALSE(event.ClaimChest());

    DoAndClaimAll();
    EXPECT_FALSE(event.Claim(*event.CurrentQuests().front())) << "paid already";
    ASSERT_TRUE(event.Progress().IsChallengeRewardAvailable().Get());
    EXPECT_TRUE(event.ClaimChest());
    EXPECT_FALSE(event.ClaimChest());
    EXPECT_TRUE(event.Progress().IsChallengeCompleted().Get());
    for (const char* key : OfThisOne) EXPECT_TRUE(Prefs().HasKey(key)) << key;

    PlayTo("2025-03-14 00:00");
    ASSERT_EQ(Now(), Inactive);
    for (const char* key : OfThisOne) EXPECT_FALSE(Prefs().HasKey(key)) << key;
    EXPECT_FALSE(event.Progress().NotificatorStatus().Get());
    EXPECT_FALSE(event.Claim(*event.CurrentQuests().front()));
    PlayTo("2025-03-17 12:00");
    PlayTo("2025-03-18 00:00");
    EXPECT_EQ(event.GetChallengeNumber(), 2);
    EXPECT_FALSE(event.CurrentQuests().front()->IsCompleted());
    EXPECT_TRUE(event.Progress().ShowLeaderBoardMarker().Get());
}

TEST_F(MChallengeEventTest, WhatCanNoLongerBeDoneIsCreditedAndNotTold) {
    auto& perks = scene->container.Get<GlobalBuffMediator>();
    for (const auto& perk : perks.Lists())
        while (!perk->IsMax()) perks.GiveOneMore(*perk);
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(event.Progress().AmountOfNonGotReward().Get(), 1);
    auto& reports = scene->container.Get<MAnalytics>();
    EXPECT_THAT(TakeReports(reports, {"challenge_interaction"}), testing::IsEmpty());
}

// Killed at any moment, the player has the reward or can still take it.
TEST_F(MChallengeEventTest, ARewardIsPaidAndMarkedInOneWrite) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    Quest& quest = *event.CurrentQuests().front(); // pays gems
    Do(quest);
    Run(2); // whatever else was to be saved
    const std::string before = Prefs().GetString(PrefKeys::HardValue);
    const EachWrite writes(profile);
    ASSERT_TRUE(event.Claim(quest));
    EXPECT_GT(writes.Look([&](const PrefsManager& killed) {
        const bool isPaid = killed.GetString(PrefKeys::HardValue) != before;
        const bool isMarked = killed.GetString(quest._prefsKey).find("\"WasRewardGot\":true") != std::string::npos;
        EXPECT_EQ(isPaid, isMarked);
    }),
              0);

    DoAndClaimAll();
    const EachWrite chestWrites(profile);
    ASSERT_TRUE(event.ClaimChest());
    EXPECT_GT(chestWrites.Look([&](const PrefsManager& killed) {
        const bool isMarked =
            killed.GetString("challenge_progress_key").find("\"WasChallengeRewardGot\":true") != std::string::npos;
        EXPECT_TRUE(isMarked) << "the first write holds all of it";
    }),
              0);
}

// Left in one challenge, back in the next: other rivals, quests from the beginning, and both are told of.
TEST_F(MChallengeEventTest, AMissedWeekLeavesNothingOfTheLastOne) {
    SetClock("2025-03-19 10:00");
    SaveActive("2025-03-18 00:00", "2025-03-21 00:00");
    Prefs().SetInt("m_challenge_event_number", 2);
    Prefs().SetInt("Quests_Key_", 1);
    Prefs().SetString("challenge_progress_key",
                      R"({"WasChallengeRewardGot":true,"StartDate":"03/18/2025 00:00:00 AM +00"})");
    Prefs().SetString("fake_leader_board_player_data", R"({"_playerData":[{"_name":"Old","_passingTime":1}]})");
    Begin("2025-03-26 10:00");
    EXPECT_EQ(Now(), Active);
    EXPECT_EQ(event.GetChallengeNumber(), 2);
    EXPECT_FALSE(event.Progress().IsChallengeCompleted().Get());
    EXPECT_NEAR(event.Progress().GetElapsedTime(), 0, 2);
    EXPECT_EQ(event.Rivals().SortedRows().size(), 101u);
}

// However it ends, the player gets what was earned, once.
TEST_F(MChallengeEventTest, WhatWasNotTakenIsGivenAtItsEnd) {
    const auto gems = [this] { return Get<GameStats>().HardBalance().Get(); };
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    const auto& quests = event.CurrentQuests();
    for (const auto& quest : quests) Do(*quest, 0); // this park is too small for some of them
    Do(*quests[0]);                                 // three that pay the same
    Do(*quests[1]);
    Do(*quests[2]);
    ASSERT_TRUE(event.Claim(*quests[0]));
    const int before = gems(); // what one pays
    PlayTo("2025-03-14 00:00");
    ASSERT_EQ(Now(), Inactive);
    EXPECT_EQ(gems(), before * 3);
    EXPECT_EQ(event.LastResult().done, 3);
    EXPECT_GT(event.LastResult().place, 30) << "many rivals did all of them";
    ASSERT_EQ(event.LastResult().left.All().size(), 1u);
    EXPECT_EQ(event.LastResult().left.All()[0]->Amount(), quests[1]->Reward().Amount() * 2);
    PlayTo("2025-03-17 12:00");
    EXPECT_EQ(gems(), before * 3);
}

TEST_F(MChallengeEventTest, WhatWasNotTakenIsGivenToWhoComesBackTooLate) {
    SetClock("2025-03-19 10:00");
    SaveActive("2025-03-18 00:00", "2025-03-21 00:00");
    Prefs().SetInt("Quests_Key_", 1);
    Prefs().SetString("challenge_progress_key", R"({"StartDate":"03/18/2025 00:00:00 AM +00"})");
    ChallengeQuestConfig config;
    Get<Templates>().ReadInto(config, "config/quests/Challenge");
    const QuestList& quests = config.CurrentQuests();
    for (const auto& quest : quests) // all but the first one, which pays 5 gems, were taken
        Prefs().SetString(quest->_prefsKey, quest == quests.front()
                                                ? R"({"RequiredAmount":9,"GainedAmount":9})"
                                                : R"({"RequiredAmount":9,"GainedAmount":9,"WasRewardGot":true})");
    const int before = Get<GameStats>().HardBalance().Get();
    Begin("2025-04-02 10:00"); // another one takes place
    EXPECT_GT(Get<GameStats>().HardBalance().Get(), before);
    EXPECT_EQ(event.LastResult().done, 10);
    EXPECT_EQ(event.LastResult().left.All().size(), 2u) << "and the box";
    EXPECT_FALSE(event.CurrentQuests().front()->IsCompleted());
}

// The window shows it until the player has left it, however late that is.
TEST_F(MChallengeEventTest, ItDoesNotEndUnderThePlayersFinger) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    event.IsLookedAt.Set(true);
    Quest& quest = *event.CurrentQuests().front();
    Do(quest);
    PlayTo("2025-03-14 00:10");
    EXPECT_EQ(Now(), Active);
    EXPECT_EQ(event.Timer().RemainingTime().Get(), 0);
    EXPECT_TRUE(event.Claim(quest));
    event.IsLookedAt.Set(false);
    EXPECT_EQ(Now(), Inactive);
}

// A year of visits at any hour, some of them weeks apart, wherever the player lives.
TEST(MChallengeEventCalendarTest, TakesPlaceOnItsDaysOnlyAndLeavesNothingBehind) {
    using namespace std::chrono_literals;
    static constexpr std::chrono::local_days Monday{std::chrono::year{2024} / 1 / 1};
    for (const std::chrono::minutes zone : {-480min, 0min, 60min, 540min}) {
        LiveEventPark park({{"use_calendar", "true"}, {"is_challenge_enabled", "true"}});
        auto& event = park.scene->container.Get<MChallengeEvent>();
        park.SetClock("2025-01-20 09:00", zone);
        park.game->StarsAmountInitialized.Set(true);
        const Clock& clock = park.process->clock;
        Random hours;
        hours.Seed(static_cast<unsigned>(zone.count() + 1000));
        const LocalInstant end = LiveEventPark::Moment("2026-01-20 09:00");
        int last = -1, seen = 0;
        while (clock.ToLocal(clock.Now()) < end) {
            park.process->application.Paused.Raise(true);
            park.process->clock.Shift(
                std::chrono::minutes(hours.Index("visit", hours.Index("pause", 9) == 0 ? 40000 : 2000)));
            park.process->application.Paused.Raise(false);
            const auto day = (std::chrono::floor<std::chrono::days>(clock.ToLocal(clock.Now())) - Monday).count();
            const auto ofFourWeeks = day % 28; // it comes twice in them
            const bool isItsDay = (ofFourWeeks >= 3 && ofFourWeeks < 6) || (ofFourWeeks >= 17 && ofFourWeeks < 20);
            ASSERT_EQ(event.Timer().CurrentEventState().Get() == Active, isItsDay) << "day " << day;
            for (const char* key : {"challenge_progress_key", "Quests_Key_", "fake_leader_board_player_data"})
                ASSERT_EQ(park.Prefs().HasKey(key), isItsDay) << key << " on day " << day;
            if (!isItsDay) continue;
            const int number = static_cast<int>(day / 28 * 2 + (ofFourWeeks < 6 ? 0 : 1));
            Quest& quest = *event.CurrentQuests()[2];
            EXPECT_EQ(quest.WasRewardGot(), number == last) << "day " << day;
            if (number == last) continue;
            last = number;
            ++seen;
            ChallengePark::Do(quest);
            EXPECT_TRUE(event.Claim(quest));
        }
        EXPECT_GT(seen, 3);
    }
}

} // namespace
