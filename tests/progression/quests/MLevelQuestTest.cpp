/*
 * Checks the quests of a park and the reward track that their payment opens, from the first
 * showing to the move to the next park. The fixture builds a small park, Begin starts the quests
 * of a named park in it, and Do and Claim then carry single quests to their end. Paid quests raise
 * the count that the steps of the track are measured against. Saves and stats outlive a Begin, so
 * what was done before it is what the new quests find.
 */
#include "progression/quests/MLevelQuest.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "support/Reports.h"
#include "support/TestPark.h"

namespace {

struct MLevelQuestTest : testing::Test, TestPark {
    LevelQuestReward& track = scene->container.Get<LevelQuestReward>();
    MLevelQuest* quests = nullptr;

    // The zone and the star data are filled before Open, so that the park starts with them. The
    // bar belongs to the zone; the reception is built but left out of it.
    MLevelQuestTest() {
        LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        Build({.type = StationType::Reception});
        BuildingInfo& bar = Build({.type = StationType::Bar});
        auto& zone = progression._buildingUnlockDatas.emplace_back();
        zone.MaxLevel = 25;
        zone.LevelProgressionBuildingInfos = {bar.Owner().Add<LevelProgressionBuildingInfo>()};
        progression._levelStarsDatas = {{0}, {100}};
        Open();
    }

    // The quests of a park that has none but these buildings, as a start of the game finds them.
    void Begin(int parkNumber = 0, const std::string& park = "AquaResort") {
        // The old quests go first, and a moment passes before new ones are added, so that two sets
        // don't run side by side.
        if (quests) quests->Owner().Destroy();
        Pass(0.1);
        Get<GameStats>().SetLevelNumber(parkNumber);
        config._levelQuestConfig = "config/quests/" + park;
        config._levelQuestRewardConfig = "config/tracks/" + park;
        // The first park keeps the AquaResort track whichever park is begun, so that a later park
        // can still find what was left there.
        Get<GameConfig>().LevelConfigs.front()._levelQuestRewardConfig = "config/tracks/AquaResort";
        quests = &scene->Root().AddChild("Quests").Add<MLevelQuest>();
    }
    // Completes a quest by loading a copy of its progress with the gained amount raised to the
    // required one. The reward stays unclaimed.
    void Do(Quest& quest) {
        SerializedQuestData done = quest.Progress();
        done.GainedAmount = done.RequiredAmount;
        quest.Init(done);
    }
    // A claimed quest leaves the shown ones, so the front is a new quest on each turn. The count
    // must not exceed the quests still unpaid, or front() is called on an empty list. A failed
    // ASSERT ends this helper, not the test that called it.
    void DoAndClaim(std::size_t count) {
        for (std::size_t i = 0; i < count; ++i) {
            Quest& next = *quests->ShownQuests().front();
            Do(next);
            ASSERT_TRUE(quests->Claim(next));
        }
    }
    // A kind can occur several times, so the required amount tells its quests apart. The result is
    // -1 when there is no such quest, which differs from one with nothing gained.
    double GainedOf(const std::string& kind, double required) const {
        for (const auto& quest : quests->CurrentQuests())
            if (quest->Name() == kind && quest->RequiredAmount() == required) return quest->Progress().GainedAmount;
        return -1;
    }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
};

TEST_F(MLevelQuestTest, ShowsTheFirstThreeThatWereNotPaid) {
    Begin();
    const auto& all = quests->CurrentQuests();
    Do(*all[1]);
    ASSERT_TRUE(quests->Claim(*all[1]));
    EXPECT_EQ(quests->ShownQuests(), (std::vector{all[0].get(), all[2].get(), all[3].get()}));
    for (const Quest* quest : quests->ShownQuests())
        EXPECT_TRUE(quest->IsStarted() || quest->IsCompleted()) << quest->Name();
}

TEST_F(MLevelQuestTest, AKindOfParkWithoutQuestsLeavesNoRecords) {
    config._levelQuestConfig = "config/quests/BlastAwayBay";
    Object& here = scene->Root().AddChild("Quests", false);
    // Set while the object is still inactive, as the component reads it when it starts.
    here.Add<MLevelQuest>()._hasQuests = false;
    here.SetActive(true);
    EXPECT_TRUE(here.Find<MLevelQuest>()->CurrentQuests().empty());
    // The list is read straight from the content to learn the keys that must not turn up in the
    // saves.
    QuestList theirs;
    Get<Templates>().ReadInto(theirs, config._levelQuestConfig);
    for (const auto& quest : theirs) EXPECT_FALSE(Prefs().HasKey(quest->_prefsKey));
}

TEST_F(MLevelQuestTest, ARewardIsTakenOnceAlsoByWhoIsGoneAMomentLater) {
    Begin();
    Quest& employees = *quests->CurrentQuests().front();
    ASSERT_EQ(employees.Name(), "AddEmployeeQuest") << "what needs other buildings is left out";
    EXPECT_FALSE(quests->Claim(employees));
    Do(employees);
    EXPECT_TRUE(quests->Claim(employees));
    EXPECT_FALSE(quests->Claim(employees));
    EXPECT_EQ(Gems(), employees.Reward().Amount());
    // Copied, since the quest it comes from doesn't survive the restart. The 2 gems after it show
    // that balance and claim were both saved without waiting for a regular end.
    const std::string key = employees._prefsKey;
    StartAfterKill();
    EXPECT_EQ(Gems(), 2);
    EXPECT_NE(Prefs().GetString(key).find("\"WasRewardGot\":true"), std::string::npos);
}

TEST_F(MLevelQuestTest, WhatAnUpdateBringsToAParkLongUnderWayCountsWhatIsThere) {
    // Money, purchases and the bar's level all have to be in place before Begin, because the
    // quests credit what they find when they start. Each purchase takes the front of the list, as
    // a bought upgrade leaves it.
    stats.Money.Set(1e9);
    auto& upgrades = scene->container.Get<MLevelUpgrades>();
    for (int i = 0; i < 8; ++i) // two of them for guests, two for helpers
        ASSERT_TRUE(upgrades.Buy(*upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.front()));
    stats.Station(StationType::Bar).UpgradedLevelNumber.Set(75);
    Begin();
    EXPECT_EQ(GainedOf("BuyLevelUpgradeQuest", 32), 8);
    EXPECT_EQ(GainedOf("AddVisitorQuest", 15), 4);
    EXPECT_EQ(GainedOf("AddEmployeeQuest", 6), 2);
    EXPECT_EQ(GainedOf("GetLevelStarsQuest", 5), 4);
    EXPECT_EQ(GainedOf("AddEmployeeQuest", 3), 0) << "it counts from when the player sees it";
}

TEST_F(MLevelQuestTest, WhatIsCreditedAtAStartIsReported) {
    auto& upgrades = scene->container.Get<MLevelUpgrades>();
    while (!upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.empty()) {
        // Set anew before each purchase, so that what was spent before can't stop the loop.
        stats.Money.Set(1e60);
        ASSERT_TRUE(upgrades.Buy(*upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.front()));
    }
    // Empties the reports gathered so far, so that the later call returns those of Begin alone.
    TakeReports(Get<MAnalytics>());
    Begin();
    const std::vector<std::string> told = TakeReports(Get<MAnalytics>(), {"quest_interaction"});
    EXPECT_TRUE(std::ranges::count(told, "quest_interaction Completed add_employee_quest 1"))
        << "nobody is left to hire";
}

TEST_F(MLevelQuestTest, StepsOfTheTrackOpenWithPaidQuests) {
    Begin();
    const int count = track.MaxQuestAmount();
    EXPECT_EQ(count, static_cast<int>(quests->CurrentQuests().size()));
    EXPECT_EQ(track.ThresholdOf(track.Steps() - 1), count);
    EXPECT_FALSE(track.Claim(0));
    // Pays exactly as many quests as step 0 asks for: the step can be claimed once, and step 1 has
    // to stay locked.
    DoAndClaim(static_cast<std::size_t>(track.ThresholdOf(0)));
    auto& config =
        const_cast<LevelQuestRewardConfig&>(scene->container.Get<LevelQuestRewardProgress>().CurrentConfig());
    config._rewards.front() = std::make_unique<MoneyReward>(); // reckoned when it is taken
    // From 0, whatever the reward pays shows as a gain.
    stats.Money.Set(0);
    EXPECT_TRUE(track.Claim(0));
    EXPECT_GT(stats.Money.Get(), 0);
    EXPECT_FALSE(track.Claim(0));
    EXPECT_EQ(track.StateOf(1), LevelQuestRewardState::Locked);
}

TEST_F(MLevelQuestTest, TheStepsOfATrackAreSpreadOverItsQuests) {
    // Step i of n opens at quests * (i + 1) / n, rounded with halves going to the even number. For
    // 6 quests and 4 steps that is 1.5, 3, 4.5 and 6, giving 2, 3, 4 and 6. With more steps than
    // quests thresholds repeat, and the first can be 0, open before a quest is paid.
    const std::pair<int, std::vector<int>> tracks[] = {
        {10, {3, 7, 10}}, {6, {2, 3, 4, 6}}, {3, {0, 1, 2, 2, 2, 3}}, {10, {2, 5, 8, 10}}};
    for (const auto& [quests, thresholds] : tracks)
        for (std::size_t step = 0; step < thresholds.size(); ++step)
            EXPECT_EQ(LevelQuestReward::ThresholdOf(step, thresholds.size(), quests), thresholds[step])
                << step << " of " << thresholds.size() << " for " << quests;
}

TEST_F(MLevelQuestTest, WhatIsLeftOfATrackIsTakenInTheNextPark) {
    Begin();
    DoAndClaim(quests->CurrentQuests().size());
    EXPECT_TRUE(quests->AreAllQuestsGot().Get());
    // Step 3 is left unclaimed on purpose: the next park has to keep the old track until it is
    // taken, and then change to its own, whose step 0 is locked again.
    for (std::size_t step = 0; step < track.Steps(); ++step)
        if (step != 3) EXPECT_TRUE(track.Claim(step));
    game->LevelUpped.Raise();

    Begin(1, "BlastAwayBay");
    EXPECT_FALSE(quests->AreAllQuestsGot().Get());
    EXPECT_FALSE(track.IsCurrentRewards());
    const int gems = Gems();
    EXPECT_TRUE(track.Claim(3));
    EXPECT_EQ(Gems(), gems + 10);
    EXPECT_TRUE(track.IsCurrentRewards());
    EXPECT_EQ(track.StateOf(0), LevelQuestRewardState::Locked);
}

TEST_F(MLevelQuestTest, EachStepOfATrackSaysWhatItWaitsFor) {
    for (const char* park : {"AquaResort", "BlastAwayBay", "GalacticWaters", "VolcanoHarbour", "FarFarAway"}) {
        LevelQuestRewardConfig steps;
        Get<Templates>().ReadInto(steps, std::string("config/tracks/") + park);
        // Read from the game's content, so a reward whose preview has no TrackWaits text fails
        // here.
        for (const auto& reward : steps._rewards)
            EXPECT_TRUE(Get<Texts>().Has("TrackWaits/" + reward->Preview())) << reward->Preview();
    }
}

TEST_F(MLevelQuestTest, AFinishedTrackMakesRoomForTheNextParks) {
    Begin();
    DoAndClaim(quests->CurrentQuests().size());
    for (std::size_t step = 0; step < track.Steps(); ++step) EXPECT_TRUE(track.Claim(step));
    EXPECT_TRUE(track.IsCurrentRewards()) << "it stays as long as its park";
    // With nothing left to claim, the new park's own track is current at once, and its step 0
    // being locked shows that the old claims don't carry over.
    Begin(1, "BlastAwayBay");
    EXPECT_TRUE(track.IsCurrentRewards());
    EXPECT_EQ(track.StateOf(0), LevelQuestRewardState::Locked);
}

} // namespace
