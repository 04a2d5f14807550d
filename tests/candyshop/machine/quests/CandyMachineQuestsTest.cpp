/*
 * Checks how caught items advance the quests, and how stages follow each other and are kept in the
 * save. Items of a kind fill the quests of their sequence in order, and whatever one does not need
 * goes to the next. Raising the stage only moves the index; the current quests change with the
 * next switch between the default and the super game.
 */
#include "candyshop/machine/quests/CandyMachineQuests.h"

#include <gmock/gmock.h>

#include "support/SavedGame.h"

namespace {

using enum CandyItemType;
using testing::ElementsAre;
using testing::IsEmpty;

struct CandyMachineQuestsTest : testing::Test {
    SavedGame game;
    CandyMachineQuestsConfig config{game.process->templates};
    CandyMachineQuests quests{config, game.Prefs()};
    // A copy, taken before any test moves the stage, so it still names the quests of the first
    // stage later on.
    const std::vector<std::string> money = quests.CurrentQuests().front().Quests; // 3, then 4, then 5
};

TEST_F(CandyMachineQuestsTest, WhatIsTooMuchForOneGoesToTheNext) {
    quests.UpdateQuests({Money});
    const auto updated = quests.UpdateQuests({Money, Ticket, Money, Money});
    // With the one from before, four Money items have come. The first quest takes 3 and the second
    // gets the 1 left over, so both are listed. The Ticket does not count here.
    EXPECT_THAT(updated.at(0).Quests, ElementsAre(money[0], money[1]));
    EXPECT_THAT(updated.at(1).Quests, IsEmpty());
    EXPECT_TRUE(quests.IsQuestCompleted(money[0]));
    EXPECT_EQ(quests.GetQuestProgress(money[1]), 1);

    EXPECT_THAT(quests.UpdateQuests({Money, Money}).at(0).Quests, ElementsAre(money[1])) << "one is completed already";
    CandyMachineQuests next(config, game.Prefs()); // after a restart
    next.LoadProgress();
    // One carried over and two more make 3 of 4, read back from the save.
    EXPECT_EQ(next.GetQuestProgress(money[1]), 3);
}

TEST_F(CandyMachineQuestsTest, StagesComeRoundAgainWithWhatWasDone) {
    quests.UpdateQuests({Money, Money, Money});
    for (std::size_t stage = 1; stage < config._stages.size(); ++stage) {
        quests.IncreaseCurrentStage();
        EXPECT_EQ(quests.CurrentStageIndex(), stage);
    }
    EXPECT_EQ(quests.CurrentQuests().front().Quests, money) << "until the next switch";
    quests.SwitchToDefault();
    EXPECT_NE(quests.CurrentQuests().front().Quests, money);
    // From the last stage the index goes round to the first, which the switch back to the default
    // game then brings up, with its first quest still completed.
    quests.IncreaseCurrentStage();
    quests.SwitchToSuper();
    EXPECT_EQ(quests.CurrentQuests().front().Quests.front(), config._superGameStages[0].Sequences[0].Quests[0]._id);
    quests.SwitchToDefault();
    EXPECT_TRUE(quests.IsQuestCompleted(quests.CurrentQuests().front().Quests.front()));

    quests.ClearProgress(); // another event
    EXPECT_FALSE(quests.IsQuestCompleted(money[0]));
    EXPECT_FALSE(game.Prefs().HasKey("CandyMachineQuestsSave") || game.Prefs().HasKey("CandyMachineCurrentStage"));
}

} // namespace
