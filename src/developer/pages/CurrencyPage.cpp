/*
 * Gives developers money, gems, chests, tickets and boosters, and takes money and tickets away.
 * The buttons go through the same stats and inventories that hold these things, and most share the
 * small helpers above the page. Money belongs to LevelStats, while gems and tickets belong to
 * GameStats.
 */
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "developer/DebugAction.h"
#include "economy/boosters/MBoosters.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "saves/PrefsManager.h"

namespace {

constexpr double Riches = 1e27;
constexpr int Gems = 100;

void AddMoney(Container& park, double amount) {
    auto& money = park.Get<LevelStats>().Money;
    money.Set(money.Get() + amount);
}

void AddGem(Container& park) { park.Get<GameStats>().RegisterHardTransaction(Gems); }

// A chest comes with 100 gems, registered first; the batch spans both changes.
void AddChest(Container& park, LootBoxType type) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    AddGem(park);
    park.Get<LootBoxInventory>().AddNew({.LootBoxData = &park.Get<LootBoxConfig>().Box(type)}, 1,
                                        AdditionType::ToTheStart);
}

// The cast checks nothing: the range given on the page is what describes the valid numbers.
void AddBooster(Container& park, int type) { park.Get<MBoosters>().AddBooster(static_cast<BoosterType>(type), 1); }

void ResetTickets(Container& park) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    // Tickets go one by one through UseTicket, so a balance of 3 takes three calls, and an empty
    // one takes none.
    auto& stats = park.Get<GameStats>();
    while (stats.TicketsBalance().Get() > 0) stats.UseTicket();
}

const DebugPage currencyPage(
    "Currency",
    {
        {"AddMoney", [](Container& park) { AddMoney(park, Riches); }},
        {"DoubleMoney", [](Container& park) { AddMoney(park, park.Get<LevelStats>().Money.Get()); }},
        {"ResetMoney", [](Container& park) { park.Get<LevelStats>().Money.Set(0); }},
        {"AddMoneyDouble", AddMoney},
        {"AddGem", AddGem},
        {"AddSmallChest", [](Container& park) { AddChest(park, LootBoxType::small); }},
        {"AddBigChest", [](Container& park) { AddChest(park, LootBoxType::big); }},
        {"AddTicket", [](Container& park, int amount) { park.Get<GameStats>().AddTickets(amount, true); }, {1, 1000}},
        {"ResetTickets", ResetTickets},
        {"AddBooster", AddBooster, RangeOf<BoosterType>()},
    });

} // namespace
