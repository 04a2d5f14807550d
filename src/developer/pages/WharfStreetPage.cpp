#include "core/stats/GameStats.h"
#include "developer/DebugAction.h"
#include "meta/cards/MetaInventory.h"

namespace {

void AddIdea(Container& park) {
    auto& ideas = park.Get<MetaInventory>();
    ideas.AddItem(*ideas.GetRandomConfig());
}

void AddBook(Container& park, int amount) {
    auto& books = park.Get<GameStats>().BusinessBooks;
    books.Set(books.Get() + amount);
}

void AddInvestCoins(Container& park, double amount) {
    auto& coins = park.Get<GameStats>().InvestCoins;
    coins.Set(coins.Get() + amount);
}

const DebugPage wharfStreetPage("WharfStreet",
                                {{"AddIdea", AddIdea}, {"AddBook", AddBook}, {"AddInvestCoins", AddInvestCoins}});

} // namespace
