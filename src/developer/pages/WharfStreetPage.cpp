/*
 * Gives developers the goods of Wharf Street: ideas, books, invest coins, power and runs.
 * MetaHotKeys calls AddIdea, AddBook and DoubleInvestCoins by these very strings, so a renamed
 * button needs the same change there.
 */
#include "core/stats/GameStats.h"
#include "developer/DebugAction.h"
#include "meta/cards/MetaInventory.h"
#include "meta/running/IdleRunningProgress.h"

namespace {

void AddIdea(Container& park) {
    auto& ideas = park.Get<MetaInventory>();
    ideas.AddItem(*ideas.GetRandomConfig());
}

void AddBook(Container& park, int amount) {
    auto& books = park.Get<GameStats>().BusinessBooks;
    books.Set(books.Get() + amount);
}

// Adds to the balance through Set, as AddBook does, so the new total is written in one step.
void AddInvestCoins(Container& park, double amount) {
    auto& coins = park.Get<GameStats>().InvestCoins;
    coins.Set(coins.Get() + amount);
}

// Adds the balance to itself: 250 becomes 500, and 0 stays 0.
void DoubleInvestCoins(Container& park) { AddInvestCoins(park, park.Get<GameStats>().InvestCoins.Get()); }

void SetCustomPower(Container& park, int power) { park.Get<MetaInventory>().SetCustomPower(power); }

// Runs are typed from 1 but counted from 0, so 1 begins run 0.
void SetRun(Container& park, int number) { park.Get<IdleRunningProgress>().BeginRun(number - 1); }

const DebugPage wharfStreetPage("WharfStreet", {{"AddIdea", AddIdea},
                                                {"AddBook", AddBook, {1, 1'000'000}},
                                                {"AddInvestCoins", AddInvestCoins},
                                                {"DoubleInvestCoins", DoubleInvestCoins},
                                                {"SetCustomPower", SetCustomPower, {0, 1'000'000}},
                                                {"SetRun", SetRun, {1, 1000}}});

} // namespace
