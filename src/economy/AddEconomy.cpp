/*
 * Fills the process's container with shared economy objects, among them ShownMoney and
 * RewardEvents beside the multipliers.
 */
#include "economy/AddEconomy.h"

#include "core/Process.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/IncomeBoostSource.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/money/ShownMoney.h"
#include "economy/speed/MSpeed.h"
#include "meta/cards/MetaBuffStats.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "rewards/RewardEvents.h"

void AddEconomy(Process& process) {
    Container& container = process.container;
    // The buff stats come first and the boost sources before IncomeBoosts; keep this order unless
    // their constructors are known not to need one another.
    container.Make<GlobalBuffStats>();
    container.Make<OutfitBuffStats>();
    container.Make<MetaBuffStats>();
    container.Make<MIncomeBoostSources>();
    container.Make<IncomeBoosts>();
    container.Make<MSpeed>();
    container.Make<ShownMoney>();
    container.Make<RewardEvents>();
}
