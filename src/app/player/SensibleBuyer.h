#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "config/stations/StationType.h"
#include "engine/reactive/Subscription.h"

class BaseLevelUpgrade;
class BuildingComponent;
class BuildingPurchases;
class FloatUpgrade;
class GameConfig;
class GlobalBuffButton;
class Level;
class MGame;
class MIncome;
class MLevelUpgrades;
class Process;
class Scene;
struct IBalanceConfig;
struct LevelStats;

// Decides for a player who knows what pays: buys what earns its price soonest. One who doesn't reckon buys whatever
// there is money for: new rides first, then the cheapest.
class SensibleBuyer {
public:
    enum class Perks { ForPlay, All };

    SensibleBuyer(Process& process, Scene& park, bool holdsButtons = false, bool reckons = true);

    void Measure(double seconds);     // since the last time
    double Buy();                     // seconds that it takes a hand; 0: nothing was bought
    void BuyPerks(Perks which) const; // for gems, the cheapest one first; for play: none for time away
    double IncomePerSecond() const;
    int Purchases() const { return _bought; }

private:
    struct Growth {
        double price = 0, gain = 0; // a second
    };
    struct Wish {
        std::string place; // the hand stays there for the next purchase
        Growth all;        // that it takes and brings in the end
        double next = 0;   // price of the first step
        double effort = 0; // seconds that buying it takes
        std::function<bool()> buy;
        BuildingComponent* grows = nullptr; // with it
        bool isRide = false;                // a new one
    };

    double Hold(BuildingComponent& building); // seconds
    std::optional<Wish> SoonestToPay();
    std::optional<Wish> CheapestInReach();
    std::vector<Wish> Wishes();
    Wish WishToGrow(BuildingComponent& building) const;
    Wish WishToBuild(BuildingComponent& building) const;
    Wish WishFor(const BaseLevelUpgrade& upgrade);
    double WaitFor(const Growth& wished) const; // seconds until it is bought and has earned its price
    Growth NextGrowth(const BuildingComponent& building) const;
    double GainOf(const FloatUpgrade& upgrade) const;
    double IncomeAt(const BuildingComponent& building, int level) const; // a second
    double VisitorsServed(StationType type) const;                       // a second
    double ZoneWorth() const;                                            // of each star that is missing for it

    Process& _process;
    const bool _holdsButtons, _reckons;
    Scene& _park;
    const MGame& _mGame;
    const MIncome& _mIncome;
    MLevelUpgrades& _mLevelUpgrades;
    const GlobalBuffButton& _perksButton;
    const BuildingPurchases& _purchases;
    const GameConfig& _config;
    const IBalanceConfig& _balance;
    const Level& _level;
    const LevelStats& _stats;
    std::string _place;
    std::map<StationType, double> _served, _pace; // visitors since the last time; a second, lately
    int _bought = 0;
    Subscriptions _watching;
};
