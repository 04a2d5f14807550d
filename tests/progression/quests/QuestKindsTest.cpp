/*
 * Checks for single kinds of quest what counts, what is credited at the start and what the reward
 * comes to. The fixture opens a park with a bar at level 12, and Start runs one quest of the
 * wanted kind in it. The tests then change stats or raise game events and read the progress
 * through the returned reference. Such a reference is good until the next Start, which destroys
 * the quest behind it.
 */
#include <gtest/gtest.h>

#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/GameStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "monetisation/ads/MAds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/MQuest.h"
#include "progression/quests/kinds/BuildingQuests.h"
#include "progression/quests/kinds/ParkQuests.h"
#include "progression/quests/kinds/PeopleQuests.h"
#include "progression/quests/kinds/SpendingQuests.h"
#include "progression/stars/LevelProgressBar.h"
#include "support/TestPark.h"

namespace {

struct QuestKindsTest : testing::Test, TestPark {
    std::optional<MQuest> running;

    QuestKindsTest() {
        Build({.type = StationType::Bar, .level = 12});
        Open();
    }
    template <class Kind>
    const Quest& Start(double required, const std::function<void(Kind&)>& setUp = {}) {
        auto quest = std::make_unique<Kind>();
        quest->_requiredAmount = required;
        quest->_prefsKey = "Quest";
        quest->_reward = std::make_unique<MoneyReward>();
        // Runs after the amount, key and reward are set, so that it can override them or write
        // into the reward.
        if (setUp) setUp(*quest);
        QuestList list;
        list.push_back(std::move(quest));
        Prefs().DeleteKey("Quests"); // none goes on where another was
        running.emplace(scene->container, "Quests", std::move(list), "config/QuestDescriptions");
        running->Enable();
        return *running->CurrentQuests().front();
    }
};

TEST_F(QuestKindsTest, WhatIsLostOrSpentNeverCountsBack) {
    stats.EmployeeAmount.Set(3);
    const Quest& employees = Start<AddEmployeeQuest>(10);
    // The quest may be credited with something as it starts, so the gain is measured from here. Of
    // 5, 4 and 6 after 3, only the rises count: 2 and 2 make 4.
    const double credited = employees.Progress().GainedAmount;
    for (const int amount : {5, 4, 6}) stats.EmployeeAmount.Set(amount);
    EXPECT_EQ(employees.Progress().GainedAmount, credited + 4);

    auto& gems = Get<GameStats>();
    // Earned before the quest starts, so it gives something to spend. Of the changes after that,
    // the 30 and 10 spent count and the 50 earned don't: 40.
    gems.RegisterHardTransaction(100);
    const Quest& spending = Start<SpendHardCurrencyQuest>(1000);
    for (const int change : {-30, 50, -10}) gems.RegisterHardTransaction(change);
    EXPECT_EQ(spending.Progress().GainedAmount, 40);

    stats.Money.Set(1000);
    // The text replaces the required 1 by 1500. With 1, the quest would be done at the first 900
    // and stop there; so it goes on to 900 + 1099 = 1999, and the fall to 0 in between takes
    // nothing away.
    const Quest& earning = Start<EarnMoneyFloatQuest>(1, [](auto& quest) { quest._moneyAsString = "1.5K"; });
    for (const double money : {1900, 0, 1099}) stats.Money.Set(money);
    EXPECT_EQ(earning.Progress().GainedAmount, 900 + 1099);
    EXPECT_TRUE(earning.IsCompleted());
}

TEST_F(QuestKindsTest, WhatIsDoneAlreadyIsDoneAtOnce) {
    const auto ofBar = [](StationQuest& quest) { quest._stationType = StationType::Bar; };
    EXPECT_TRUE(Start<UnlockSpecificBuilding>(1, ofBar).IsCompleted());
    EXPECT_TRUE(Start<UpgradeSpecificBuilding>(10, ofBar).IsCompleted());
    // One above the bar's level: the 12 levels are credited at once, and a single upgrade
    // completes it.
    const Quest& higher = Start<UpgradeSpecificBuilding>(13, ofBar);
    EXPECT_EQ(higher.Progress().GainedAmount, 12);
    stats.Station(StationType::Bar).UpgradedLevelNumber.Set(13);
    EXPECT_TRUE(higher.IsCompleted());
    game->LevelCompleted.Set(true);
    EXPECT_TRUE(Start<CompleteLevel>(1).IsCompleted());
}

TEST_F(QuestKindsTest, OnlyStarsEarnedMeanwhileCount) {
    game->StarsAmountInitialized.Set(false);
    const Quest& stars = Start<GetLevelStarsQuest>(4);
    // Set while the stars are not yet initialized, the 7 are a starting point and no gain. The
    // rise to 9 afterwards counts 2.
    game->LevelStarsAmount.Set(7); // they are counted at the start of a park
    game->StarsAmountInitialized.Set(true);
    game->LevelStarsAmount.Set(9);
    EXPECT_EQ(stars.Progress().GainedAmount, 2);
}

TEST_F(QuestKindsTest, TheStarBarTellsWhatBringsTheNextStar) {
    const auto& tip = *scene->Root().FindBelow<NextStarTip>();
    // The bar stands at 12, so 25 is the next level that brings it a star.
    EXPECT_EQ(tip.Label(), "Next star:\nBar at level 25");
}

TEST_F(QuestKindsTest, EachHappeningCountsOnceUntilTheQuestIsDone) {
    // Starting is kept as a function, because each Start ends the quest before it. The lambdas
    // that start a quest capture nothing and so turn into plain function pointers, which get the
    // fixture as an argument.
    const std::pair<const Quest& (*)(QuestKindsTest&), std::function<void()>> cases[] = {
        {[](auto& test) -> const Quest& { return test.template Start<ServeVisitorQuest>(2); },
         [this] { game->VisitorServed.Raise(); }},
        {[](auto& test) -> const Quest& { return test.template Start<PushEmployeeQuest>(2); },
         [this] { game->CharacterPushed.Raise(); }},
        {[](auto& test) -> const Quest& { return test.template Start<UnlockBuildingQuest>(2); },
         [this] { game->BuildingUnlocking.Raise(nullptr); }},
        {[](auto& test) -> const Quest& { return test.template Start<BuyLevelUpgradeQuest>(2); },
         [this] { scene->container.Get<MLevelUpgrades>().LevelUpgradesBought.Raise(); }},
        {[](auto& test) -> const Quest& { return test.template Start<WatchAdQuest>(2); },
         [this] { Get<MAds>().RegisterAdTicket(); }},
    };
    for (const auto& [start, happen] : cases) {
        const Quest& quest = start(*this);
        happen();
        EXPECT_EQ(quest.Progress().GainedAmount, 1) << quest.Name();
        // Together with the first, four happenings for a quest that needs 2: the last two must not
        // push it beyond that.
        for (int i = 0; i < 3; ++i) happen();
        EXPECT_EQ(quest.Progress().GainedAmount, 2) << quest.Name();
    }
}

TEST_F(QuestKindsTest, MoneyForABuildingPaysItsNextLevels) {
    double nextLevels = 0;
    // Adds up what the next upgrade costs at levels 1 and 2, which is what the reward for
    // unlocking the bar is expected to pay. The loop leaves the bar at level 2.
    for (const int height : {1, 2}) {
        stats.Station(StationType::Bar).UpgradedLevelNumber.Set(height);
        nextLevels += level->Buildings.at(StationType::Bar)->BuildingComponent->NextUpgradeCost();
    }
    const auto ofBar = [](StationQuest& quest) { quest._stationType = StationType::Bar; };
    EXPECT_NEAR(Start<UnlockSpecificBuilding>(1, ofBar).Reward().Amount(), nextLevels, nextLevels / 100); // rounded
    const auto forced = [](StationQuest& quest) {
        quest._stationType = StationType::Bar;
        // With the value forced, the 7 has to come through unchanged instead of the reckoned cost
        // of the levels.
        quest._isRewardValueForced = true;
        quest._reward->_amount = 7;
    };
    EXPECT_EQ(Start<UnlockSpecificBuilding>(1, forced).Reward().Amount(), 7);
}

} // namespace
