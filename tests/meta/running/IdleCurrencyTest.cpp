/*
 * Checks how the idle storage fills with time and how it is emptied into the player's coins. Time
 * away is played by starting the game again with a shifted clock, so the amounts rest on what the
 * previous start saved. The expected numbers follow from an income of 0.0288722 per second and a
 * storage that holds one hour of it.
 */
#include <gtest/gtest.h>

#include "analytics/events/EconomyEvents.h"
#include "engine/world/Application.h"
#include "meta/StreetGame.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/meta/MetaRewardProvider.h"
#include "rewards/meta/MetaRewards.h"
#include "support/EachWrite.h"

namespace {

struct IdleCurrencyTest : testing::Test, StreetGame {
    IdleCurrencyTest() { Currency().Start(); }
    IdleCurrencyController& Currency() { return Get<IdleCurrencyController>(); }
    IdleCurrencyBalance& Balance() { return Get<IdleCurrencyBalance>(); }
    double Stored() { return Currency().IdleCurrency().Get(); }

    // Quitting is raised first, as in an orderly exit. A test that calls StartAgain directly plays
    // a crash instead.
    void StayAway(std::chrono::seconds time) {
        process->application.Quitting.Raise();
        StartAgain(time);
    }
};

TEST_F(IdleCurrencyTest, TheStorageFillsWhileTheGameIsClosed) {
    StayAway(std::chrono::minutes(30));
    // 1800 seconds at 0.0288722 make 51.97, half the storage. The three hours that follow would
    // bring far more than fits, so the amount stops at 103.94.
    EXPECT_NEAR(Stored(), 51.97, 0.05);
    EXPECT_FALSE(Currency().IsFull().Get());
    StayAway(std::chrono::hours(3));
    EXPECT_NEAR(Stored(), 103.93985, 1e-4);
    EXPECT_TRUE(Currency().IsFull().Get());

    Scene& street = process->scenes.Add("Street");
    const MetaRewardProvider provider(street, Get<RewardEvents>(), Get<GameStats>(), Get<EconomyEvents>());
    EXPECT_FALSE(Currency().CollectAllIdleCurrency(InvestCoinSource::popup_gems)) << "without gems";
    Get<GameStats>().RegisterHardTransaction(50);
    const EachWrite writes(profile);
    EXPECT_TRUE(Currency().CollectAllIdleCurrency(InvestCoinSource::popup_gems));
    // The coins, three times the storage when paid with gems, and the emptied storage must be in
    // the same single write. Otherwise a kill in between could lose the amount or pay it again.
    EXPECT_EQ(writes.Look([](const PrefsManager& killed) {
        EXPECT_NEAR(killed.GetDouble("GS_InvestCoins"), 3 * 103.93985, 1e-3);
        EXPECT_NE(killed.GetString("pref_idle_currency_progress").find(R"("IdleCurrency":{"value":0})"),
                  std::string::npos);
    }),
              1)
        << "whoever is killed has the bucket or what was in it";
    EXPECT_NEAR(Coins(), 3 * 103.93985, 1e-3);
    EXPECT_EQ(Stored(), 0);
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), 0);
    EXPECT_FALSE(Currency().CollectAllIdleCurrency(InvestCoinSource::popup_closing)) << "it is empty";
}

TEST_F(IdleCurrencyTest, AClockThatWasSetBackCountsAsTimeAway) {
    // An hour backwards fills the storage just as an hour forwards does.
    StayAway(-std::chrono::hours(1));
    EXPECT_NEAR(Stored(), 103.94, 0.05);
}

TEST_F(IdleCurrencyTest, APauseCountsOnce) {
    Currency().EnableAutoMode();
    // Losing focus and pausing both announce the same absence, and both are undone on return.
    // Counting it for each would give 3610 seconds instead of 1810.
    process->application.FocusChanged.Raise(false);
    process->application.Paused.Raise(true);
    process->clock.Shift(std::chrono::minutes(30));
    process->application.Paused.Raise(false);
    process->application.FocusChanged.Raise(true);
    StreetGame::Run(10);
    EXPECT_NEAR(Stored(), 1810 * 0.0288722, 0.05);
    StartAgain(std::chrono::seconds(60)); // after a crash
    // The minute before the restart is added to the 1810 seconds, though no Quitting was raised.
    EXPECT_NEAR(Stored(), 1870 * 0.0288722, 0.1);
}

TEST_F(IdleCurrencyTest, NothingComesBeforeTheFirstRun) {
    // Takes back what the fixture's Start left behind, so neither time away nor running time may
    // bring anything.
    Prefs().DeleteKey("IdleCurrencyController_Started");
    StayAway(std::chrono::hours(1));
    Currency().EnableAutoMode();
    StreetGame::Run(5);
    EXPECT_EQ(Stored(), 0);
}

TEST_F(IdleCurrencyTest, ThePermanentPurchaseDoublesIt) {
    EXPECT_NEAR(Balance().IncomePerSecond().Get(), 0.0288722, 1e-7);
    Get<MNonConsumables>().GetUnit<PermanentIncomeNonConsumable>().Activate();
    // Capacity doubles along with income, so an hour still fills the storage exactly, now with
    // twice the amount.
    EXPECT_NEAR(Balance().MaxStorageCapacity().Get(), 2 * 103.93985, 1e-3);
    StayAway(std::chrono::hours(1));
    EXPECT_NEAR(Stored(), 2 * 103.94, 0.1);
}

TEST_F(IdleCurrencyTest, WhatLiesOnTheRoadIsThereAtTheNextStart) {
    Currency().GrantOnRoad(77.5, 103.5);
    // The first start pays 77.5 + 103.5 = 181 and clears the road; the second proves that it isn't
    // paid again.
    StartAgain();
    EXPECT_EQ(Coins(), 181);
    EXPECT_EQ(Currency().NonIdleCurrency().Get(), 0);
    StartAgain();
    EXPECT_EQ(Coins(), 181);
}

} // namespace
