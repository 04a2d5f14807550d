/*
 * Lets two quests pay in a running game that is killed again and again, then compares the final
 * balances with those from before. Each kill starts a new game on the same profile, so everything
 * read at the end is fetched anew.
 */
#include <gtest/gtest.h>

#include "candyshop/SweetBay.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "candyshop/window/CandyShopQuestRewardGiver.h"
#include "core/stats/GameStats.h"
#include "ui/base/MUI.h"

// However often the game is killed while quests pay, the player gets everything, and nothing twice.
TEST(QuestRewardTest, ArrivesOnceWhateverHappens) {
    SweetBay player;
    player.GoThere();
    auto& tokens = player.Get<CandyMachineBalanceProvider>();
    while (tokens.TotalTokenAmount() > 0) tokens.RemoveToken();
    const int gems = player.Get<GameStats>().HardBalance().Get();

    player.Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(25); // two quests: gems, and tokens
    const auto& window = player.Get<MUI>().GetWindow<CandyShopQuestRewardGiver>();
    player.Until([&window] { return window.IsOpened.Get(); });
    EXPECT_EQ(player.Get<CandyShopQuests>().Unpaid().size(), 1u) << "the first is paid as it comes";
    // Each time counts from the last start, so the kills fall into different phases of paying,
    // from right after the start to well into it.
    for (const double moment : {0.1, 1.3, 2.4, 2.7, 5.}) {
        player.Pass(moment);
        player.Kill();
        ASSERT_TRUE(player.IsThere());
    }
    // Time enough for whatever is still owed to be paid without another kill.
    player.Pass(12);
    EXPECT_TRUE(player.Get<CandyShopQuests>().Unpaid().empty());
    EXPECT_EQ(player.Get<CandyShopQuests>().CompletedAmount(), 2);
    EXPECT_EQ(player.Get<GameStats>().HardBalance().Get() - gems, 2);
    EXPECT_EQ(player.Get<CandyMachineBalanceProvider>().TotalTokenAmount(), 3);
}
