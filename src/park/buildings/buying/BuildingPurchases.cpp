/*
 * Sells a building and then its levels: each purchase checks that it is allowed, takes the money,
 * changes the building and reports it. A level that brings a star also gives gems, if the config
 * has them, and tells the building's listeners.
 */
#include "park/buildings/buying/BuildingPurchases.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/ProgressEvents.h"
#include "config/GameConfig.h"
#include "core/stats/LevelStats.h"
#include "economy/money/Pay.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "park/buildings/BuildingComponent.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefsManager.h"

static const ServiceKind<BuildingPurchases> buildingPurchasesKind;

static const DocumentKind starKind("config/Star", &ReadAs<StarConfig>);

void BuildingPurchases::Construct(Templates& templates) { templates.ReadInto(_star, "config/Star"); }

bool BuildingPurchases::Unlock(BuildingComponent& building) const {
    // Stands first so that it lasts until the method returns, around both the payment and what is
    // bought.
    const PrefsManager::Batch together(_needs->prefsManager);
    const bool isForSale = building.BuildingInfo->BigUnlocked.Get() && building.ReactiveCanUnlock().Get() &&
                           !_needs->levelStats.Station(building.StationType()).IsBeingBuilt.Get();
    // Pay comes last in the condition: nothing is taken for a building that isn't for sale.
    if (!isForSale || !Pay(_needs->levelStats, building.NextUpgradeCost())) return false;
    building.Unlock();
    ReportUnlocked(building);
    return true;
}

bool BuildingPurchases::Upgrade(BuildingComponent& building, bool byHolding, const Object* gemFrom) const {
    const PrefsManager::Batch together(_needs->prefsManager);
    // The cost is asked for before the upgrade, while the next level is still the one being
    // bought.
    if (!building.ReactiveCanUpgrade().Get() || !Pay(_needs->levelStats, building.NextUpgradeCost())) return false;
    building.Upgrade();
    ReportUpgraded(building, byHolding);
    // The level has already risen here, so this asks about the one just reached.
    if (!IsStar(building.CurrentLvl())) return true;
    if (StarsGiveGems())
        _star._gemsReward->Give(_needs->rewardEvents, gemFrom,
                                {.sourceType = boost::describe::enum_to_string(building.StationType(), "")});
    // Raised with or without gems, and after they are given.
    building.EventStarReceived.Raise();
    return true;
}

void BuildingPurchases::ReportUpgraded(const BuildingComponent& building, bool byHolding) const {
    _needs->progressEvents.OnStationUpgraded(building.CurrentLvl(), building.StationType(), byHolding);
}

bool BuildingPurchases::IsStar(int level) const {
    const GameConfig& config = _needs->gameConfig;
    // If levels 9, 10 and 11 had 1, 2 and 2 stars, only 10 would count.
    return config.GetStarsForLevel(level) > config.GetStarsForLevel(level - 1);
}
