/*
 * Checks when the bay's quests are done, announced, paid and forgotten. Station levels complete
 * them while a tracker is in the scene; completion and payment are separate steps, each saved. An
 * event that becomes inactive leaves its result behind and clears the quests for the next one.
 */
#include "candyshop/quests/CandyShopQuests.h"

#include <gmock/gmock.h>

#include "candyshop/CandyShopPark.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/quests/CandyShopQuestPayment.h"
#include "candyshop/quests/CandyShopQuestTracker.h"
#include "config/GameConfig.h"
#include "saves/PrefKeys.h"
#include "support/EachWrite.h"

namespace {

// The bay's quests, in a park that has its sweets.
struct CandyShopQuestsTest : testing::Test, CandyShopPark {
    using TestPark::Run;
    CandyShopQuests& quests = The<CandyShopQuests>();
    CandyMachineBalanceProvider& tokens = The<CandyMachineBalanceProvider>();
    std::vector<std::string> told;
    // Declared after the quests and the list it writes to, so it is set up last and ends before
    // either of them is gone.
    Subscription telling = quests.QuestCompleted.Subscribe(
        [this](const CandyShopQuestBase& quest) { told.push_back(quest._id.substr(0, 18)); });

    CandyShopQuestsTest() { config._stationSequence = Get<GameConfig>()._eventConfig._stationSequence; }
    // Stands for the player's arrival. The tracker is added before the object is activated, so it
    // starts on a complete object.
    void Visit() {
        Object& tracker = scene->Root().AddChild("Visit", false);
        tracker.Add<CandyShopQuestTracker>();
        tracker.SetActive(true);
    }
    Reactive<int>& LevelOf(StationType type) { return stats.Station(type).UpgradedLevelNumber; }
    // The list is a local one of pointers, so the quest referred to outlives it. One that fits has
    // to exist, as the result of the search is used unchecked.
    const CandyShopQuestBase& First(auto holds) const {
        const auto all = quests.CurrentQuests();
        return **std::ranges::find_if(all, holds);
    }
};

TEST_F(CandyShopQuestsTest, AreDoneByBuildingTheBay) {
    // Set before any tracker exists, so the quest can only be done by the levels being looked at
    // on arrival.
    LevelOf(StationType::SweetBear).Set(1); // before anybody looks
    Begin(Difficulty::Normal);
    Visit();
    ASSERT_GT(quests.CurrentQuests().size(), 2u);
    EXPECT_EQ(quests.CompletedAmount(), 1);
    EXPECT_EQ(quests.NextOpen(), quests.CurrentQuests()[1]);
    LevelOf(StationType::SweetBear).Set(25);
    EXPECT_EQ(quests.CompletedAmount(), 2);

    const auto& all = First([](const auto* quest) { return quest->QuestName() == "CompletionQuest"; });
    for (const StationType type : config._stationSequence) LevelOf(type).Set(99);
    // At 99 everywhere nothing is done yet. The check stands before each step to 100, so it also
    // fails if all stations but the last were enough.
    for (const StationType type : config._stationSequence) {
        EXPECT_FALSE(quests.IsCompleted(all));
        LevelOf(type).Set(100);
    }
    EXPECT_TRUE(quests.IsCompleted(all));
}

TEST_F(CandyShopQuestsTest, AreToldAtTheEndOfTheirOwnEventOnly) {
    Begin(Difficulty::Normal);
    Visit();
    LevelOf(StationType::SweetBear).Set(1);
    Run(0.1);
    Force(ChallengeEventState::Inactive);
    EXPECT_EQ(quests.LastResult().Done, 1);
    // No tracker is added for this event. The level is still 1, and a result of 1 would be the one
    // left over from the event before.
    Force(ChallengeEventState::Active); // the player never goes there
    Force(ChallengeEventState::Inactive);
    EXPECT_EQ(quests.LastResult().Done, 0);
}

// Killed at any moment, the player has all that a quest pays, or gets it at the next visit.
TEST_F(CandyShopQuestsTest, PayAllInOneWrite) {
    Begin(Difficulty::Normal);
    Visit();
    const auto& payment = The<CandyShopQuestPayment>();
    tokens.LoadProgress();
    // One token is taken away so that the refill at the end can be seen to bring the total back to
    // 3.
    tokens.RemoveToken();
    const auto& mixed = First([](const auto* quest) { return quest->_achievementReward == AchievementTier::Gold; });
    const auto& refill = First([](const auto* quest) { return quest->_miniGameRewards > 0; });
    EXPECT_FALSE(payment.Pay(mixed)) << "not done";
    for (const CandyShopQuestBase* quest : {&mixed, &refill}) quests.Complete(*quest);
    // Saves still waiting would otherwise be among the writes looked at below and blur what the
    // payment itself wrote.
    Run(2); // whatever else was to be saved

    const std::string gems = Prefs().GetString(PrefKeys::HardValue);
    const EachWrite writes(profile);
    ASSERT_TRUE(payment.Pay(mixed));
    // After each write the mark, the gems and the achievement must all be there or all be missing.
    // The count above 0 shows that there was a write to look at.
    EXPECT_GT(writes.Look([&](const PrefsManager& killed) {
        const std::string saved = killed.GetString("CandyShopQuestsSave");
        const bool isMarked = saved.find(mixed._id + R"(","Progress":1,"RewardGiven":true)") != std::string::npos;
        EXPECT_EQ(isMarked, killed.GetString(PrefKeys::HardValue) != gems);
        EXPECT_EQ(isMarked, !killed.GetString("CandyShopAchievements").empty());
    }),
              0);
    EXPECT_FALSE(payment.Pay(mixed)) << "paid already";
    EXPECT_TRUE(payment.Pay(refill));
    EXPECT_EQ(tokens.TotalTokenAmount(), 3);
}

TEST_F(CandyShopQuestsTest, WhatTheLastVisitOwedIsAnnouncedOnce) {
    Begin(Difficulty::Normal);
    quests.Complete(*quests.CurrentQuests()[3]);
    // Completing the quest may be told at once; only what the visit itself announces is to be
    // counted.
    told.clear();
    Visit();
    EXPECT_TRUE(told.empty());
    Run(1.1);
    EXPECT_EQ(told.size(), 1u);
    Force(ChallengeEventState::Inactive);
    EXPECT_EQ(Prefs().GetString("CandyShopQuestsSave"), "");
    Begin(Difficulty::Hard);
    EXPECT_EQ(quests.CompletedAmount(), 0);
}

} // namespace
