#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "park/stations/StationType.h"

class BaseLevelUpgrade;
class BuildingComponent;
class BuildingPurchases;
class FloatUpgrade;
class Game;
class GameConfig;
class GlobalBuffButton;
class Level;
class LevelQuestReward;
class MGame;
class MIncome;
class MLevelQuest;
class MLevelUpgrades;
class MUI;
class Process;
class Scene;
class UIOutfitsPopup;
struct IBalanceConfig;
struct LevelStats;

// Buys for a player who knows what pays: always what earns its price soonest. It takes as long over it as a hand does,
// hurries helpers while it waits for money, does the quests, wears the outfits that pay most, and takes no tips or paid
// looks. So the pace of a park can be measured.
class SensiblePlayer {
public:
    struct Habits {
        double boostedShare = 0; // of the time, for ads
        double firstAdAfter = 0; // seconds
        bool buysPerks = true;   // for gems, the cheapest one first; otherwise only when a quest asks for it
        bool doesQuests = true;
        bool goesOn = false; // to the next park, as soon as it may
    };
    struct Milestone {
        std::string name; // "Tubes", "zone 2", "complete"
        double seconds;   // since the park began
    };

    static Scene* FindPark(const Game& game); // none until it has opened
    static void LeaveWindows(const MUI& ui);
    explicit SensiblePlayer(Game& game) : SensiblePlayer(game, Habits{}) {} // whose park runs
    SensiblePlayer(Game& game, Habits habits);

    void Step(); // with each step of the game
    const std::vector<Milestone>& Milestones() const { return _milestones; }
    const std::vector<Milestone>& QuestsDone() const { return _questsDone; } // by what they asked for
    double SecondsOf(const std::string& milestone) const;                    // -1: not reached yet
    double IncomePerSecond() const;
    int Purchases() const { return _bought; }

private:
    struct Wish {
        std::string place;          // the hand stays there for the next purchase
        double price = 0, gain = 0; // of all it takes; a second
        double next = 0;            // price of the first step
        double effort = 0;          // seconds that buying it takes
        std::function<bool()> buy;
    };

    void GoWhereTheLightIs();
    static void DressAsShown(const UIOutfitsPopup& outfits);
    void Dress() const;
    void BuyPerks() const;
    void UseBoost();
    void Measure();
    bool DoQuests(); // false: there is nothing to take or to tap
    void HurrySomebody();
    bool Choose(); // false: nothing was bought
    void NoteMilestones();
    std::vector<Wish> Wishes();
    Wish WishToGrow(BuildingComponent& building) const;
    Wish WishToBuild(BuildingComponent& building) const;
    Wish WishFor(const BaseLevelUpgrade& upgrade);
    double GainOf(const FloatUpgrade& upgrade) const;
    double IncomeAt(const BuildingComponent& building, int level) const; // a second
    double VisitorsServed(StationType type) const;                       // a second
    double ZoneWorth() const;                                            // of each star that is missing for it

    Process& _process;
    const Habits _habits;
    Scene& _park;
    const MGame& _mGame;
    const MIncome& _mIncome;
    MLevelUpgrades& _mLevelUpgrades;
    MLevelQuest& _mLevelQuest;
    LevelQuestReward& _questTrack;
    const GlobalBuffButton& _perksButton;
    const BuildingPurchases& _purchases;
    const GameConfig& _config;
    const IBalanceConfig& _balance;
    const Level& _level;
    const LevelStats& _stats;
    double _began, _freeAt, _lastLook, _boosted = 0, _nextTap = 0; // seconds
    std::string _place;
    std::map<StationType, double> _served, _pace; // visitors since the last look; a second, lately
    std::vector<Milestone> _milestones, _questsDone;
    Subscriptions _watching;
    int _bought = 0;
    std::size_t _taps = 0;
};
