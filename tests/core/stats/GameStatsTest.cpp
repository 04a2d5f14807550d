/*
 * Checks what the player's balances are after earning, spending, restarting and meddling with the
 * saved texts. The tests write through GameStats or straight into the saved preferences, then make
 * the stats read them again, by ReloadValues or by a new start of the game.
 */
#include "core/stats/GameStats.h"

#include "support/SavedGame.h"

namespace {

struct GameStatsTest : testing::Test {
    SavedGame game;
    // Asked for anew on each call, so no test holds a reference across game.Start().
    GameStats& stats() { return game.Get<GameStats>(); }
};

TEST_F(GameStatsTest, ANewPlayerHasNothing) {
    EXPECT_EQ(stats().HardBalance().Get(), 0);
    EXPECT_EQ(stats().TicketsBalance().Get(), 0);
    EXPECT_TRUE(stats().PeekLastTicketFree());
    // With the greatest float as the start value, whatever time is reached first counts as the
    // shortest.
    EXPECT_EQ(stats().GetLevelCompletionData().MinStageCompletionTime, std::numeric_limits<float>::max());
    for (const char* key : {PrefKeys::InvestCoins, PrefKeys::BusinessBooks, PrefKeys::GoldenDust})
        EXPECT_TRUE(game.Prefs().HasKey(key));
}

TEST_F(GameStatsTest, GemsAreWorthNothingOnceTheirTextWasChanged) {
    std::vector<int> reported;
    const Subscription listening =
        stats().HardBalanceTransaction.Subscribe([&](int balance) { reported.push_back(balance); });
    stats().RegisterHardTransaction(25);
    stats().RegisterHardTransaction(-5);
    // Listeners get the new balance, not the amount: 25, then 25 - 5 = 20.
    EXPECT_EQ(reported, (std::vector{25, 20}));

    std::string text = game.Prefs().GetString(PrefKeys::HardValue);
    EXPECT_EQ(text.size(), 8u);
    EXPECT_EQ(game.Prefs().GetString(PrefKeys::HardHash).size(), 64u);
    game.Start();
    EXPECT_EQ(stats().HardBalance().Get(), 20);

    // Always a different letter and the same length, so the change can't be noticed by the size of
    // the text. The hash stays as it was.
    text[0] = text[0] == 'A' ? 'B' : 'A';
    game.Prefs().SetString(PrefKeys::HardValue, text);
    stats().ReloadValues();
    EXPECT_EQ(stats().HardBalance().Get(), 0);
}

TEST_F(GameStatsTest, TheOldestTicketIsSpentFirst) {
    const auto saved = [&] {
        return std::pair(game.Prefs().GetInt("GS_Tickets"), game.Prefs().GetString("GS_TicketStatuses"));
    };
    stats().AddTickets(2, true);
    stats().AddTickets(1, false);
    EXPECT_EQ(saved(), std::pair(3, std::string("Aw==")));
    game.Start();
    stats().UseTicket();
    EXPECT_EQ(saved(), std::pair(2, std::string("AQ==")));
    // The first of these speaks of the ticket just spent, the second of the one that comes next.
    EXPECT_TRUE(stats().IsLastTicketFree());
    EXPECT_TRUE(stats().PeekLastTicketFree());
    stats().UseTicket();
    EXPECT_EQ(saved(), std::pair(1, std::string("AA==")));
    EXPECT_FALSE(stats().PeekLastTicketFree());
}

TEST_F(GameStatsTest, TicketsWithoutFlagsCountAsFree) {
    stats().AddTickets(10, false);
    game.Prefs().SetString(PrefKeys::TicketStatuses, "AA=="); // of the first eight
    stats().ReloadValues();
    // The eighth ticket is the last one with a flag, which says it isn't free. The ninth has none
    // and so counts as free.
    for (int i = 0; i < 8; ++i) stats().UseTicket();
    EXPECT_FALSE(stats().IsLastTicketFree());
    EXPECT_TRUE(stats().PeekLastTicketFree());
}

TEST_F(GameStatsTest, MoreTicketsThanAnybodyCanHaveAreCut) {
    game.Prefs().SetInt(PrefKeys::Tickets, std::numeric_limits<int>::max());
    stats().ReloadValues();
    EXPECT_EQ(stats().TicketsBalance().Get(), 100'000);
}

} // namespace
