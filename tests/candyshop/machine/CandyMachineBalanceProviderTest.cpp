/*
 * Checks the two balances of the candy machine, default and super, through spending, renewal, a
 * restart and a new event. The switch decides which balance is spent from and reported as current,
 * while the total covers both. Each provider built on the same save stands for a restart.
 */
#include "candyshop/machine/CandyMachineBalanceProvider.h"

#include <gmock/gmock.h>

#include "support/SavedGame.h"

using testing::ElementsAre;

TEST(CandyMachineBalanceProviderTest, KeepsTokensOfBothGamesApart) {
    SavedGame game;
    CandyMachineBalanceProvider tokens(game.Prefs());
    tokens.LoadProgress();
    EXPECT_EQ(tokens.CurrentBalanceTokenAmount(), 3);
    std::vector<std::string> told;
    const auto renewed = tokens.DefaultBalanceRenewed.Subscribe([&] { told.push_back("renewed"); });
    const auto changed =
        tokens.TotalTokenAmountChanged.Subscribe([&] { told.push_back(std::to_string(tokens.TotalTokenAmount())); });

    for (int i = 0; i < 4; ++i) tokens.RemoveToken();
    tokens.SwitchToSuper();
    tokens.AddSingleToken();
    tokens.RenewDefaultBalance(); // while the super game is played
    // The fourth removal finds nothing left: it stays at 0 but is told all the same. Switching
    // tells nothing. The renewal is announced before the new total, which is 1 super token and 3
    // default ones.
    EXPECT_THAT(told, ElementsAre("2", "1", "0", "0", "1", "renewed", "4"));
    EXPECT_EQ(tokens.CurrentBalanceTokenAmount(), 1);

    CandyMachineBalanceProvider next(game.Prefs()); // after a restart
    next.LoadProgress();
    EXPECT_EQ(next.TotalTokenAmount(), 4);
    next.ClearProgress(); // another event
    EXPECT_EQ(next.TotalTokenAmount(), 3);
    EXPECT_FALSE(game.Prefs().HasKey("CandyShopTokenAmount") || game.Prefs().HasKey("CandyShopSuperTokenAmount"));
}

TEST(CandyMachineBalanceProviderTest, PaidTokensStayUntilTheyAreSpent) {
    SavedGame game;
    CandyMachineBalanceProvider(game.Prefs()).AddPaidSuperTokens();
    CandyMachineBalanceProvider tokens(game.Prefs());
    tokens.LoadProgress();
    tokens.SwitchToSuper();
    tokens.RenewSuperBalance(); // won as well
    EXPECT_EQ(tokens.CurrentBalanceTokenAmount(), 6);
    for (int i = 0; i < 4; ++i) tokens.RemoveToken();
    tokens.ClearProgress(); // another event
    // Won tokens are spent before paid ones and are lost with the event. Of the six, four are
    // gone, and the two left are paid, so they survive.
    EXPECT_EQ(tokens.CurrentBalanceTokenAmount(), 2);
    for (int i = 0; i < 2; ++i) tokens.RemoveToken();
    tokens.ClearProgress();
    EXPECT_EQ(tokens.CurrentBalanceTokenAmount(), 0);
}
