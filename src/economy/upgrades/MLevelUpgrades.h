#pragma once
#include <map>
#include <string>

#include "config/BuildingSkinsConfig.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"

class BoosterBase;
class GameConfig;
class LevelConfig;
class LevelStatsLoadSaver;
class MBoosters;
class MGame;
class PrefsManager;
class ProgressEvents;
class RunningLevel;
class UpgradeLocks;
struct ILevelUpgradeMultiplier;
struct LevelStats;

// The upgrades that the player can buy for the running park. With them it keeps what changes slowly in the park.
class MLevelUpgrades {
public:
    Signal<> LevelUpgradePaid;    // whichever; it is reported and works right afterwards
    Signal<> LevelUpgradesBought; // one more, whichever
    Signal<> UpgradesListUpdated; // the same, a moment earlier: for who shows the list

    void Construct(MGame& game, LevelStatsLoadSaver& levelStatsSaver, Templates& templates);
    static constexpr auto Inject = &MLevelUpgrades::Construct;

    ::LevelUpgradeSaveLoader& LevelUpgradeSaveLoader() const { return _needs->levelUpgradeSaveLoader; }
    const LevelUpgradeDescriptionConfig& DescriptionOf(const BaseLevelUpgrade& upgrade) const {
        return _descriptions.at(upgrade.Kind());
    }
    std::string PictureOf(const BaseLevelUpgrade& upgrade) const; // as an Image shows it

    double CostOf(const BaseLevelUpgrade& upgrade) const;   // now: less while a coupon works
    const BoosterBase& Coupon() const;                      // it begins and ends while prices are in sight
    bool Buy(const BaseLevelUpgrade& upgrade);              // false: bought already, too dear, or it needs power
    bool NeedsPower(const BaseLevelUpgrade& upgrade) const; // more than the ideas at work have
    UpgradeLocks& Locks() const { return _needs->upgradeLocks; }
    bool IsForLater(const BaseLevelUpgrade& upgrade) const; // for a station that isn't built yet
    void GiveMoneyForFirst();                               // as much as is missing: newcomers are shown how to buy it

    void Save();
    void ClearSaves();        // for the next park; saves nothing more
    void ClearSavesByDebug(); // this one is new again

private:
    void SaveCompletion(const BaseLevelUpgrade& bought);
    void UpdateCoupon() const; // it keeps while there is nothing to buy
    void RecalculateProfitUpgrades(const ILevelUpgradeMultiplier& prices);
    void RecalculateStationProfits();

    std::vector<ISaveLoader*> _saveLoaders;
    friend Container;
    struct Needs {
        ::LevelUpgradeSaveLoader& levelUpgradeSaveLoader;
        UpgradeLocks& upgradeLocks;
        LevelStats& levelStats;
        const LevelConfig& levelConfig;
        const RunningLevel& runningLevel;
        const GameConfig& gameConfig;
        PrefsManager& prefsManager;
        ProgressEvents& progressEvents;
        MBoosters& mBoosters;
    };
    Given<Needs> _needs;
    std::map<std::string, LevelUpgradeDescriptionConfig> _descriptions; // by the upgrade's class
    Subscriptions _lifetime;
    bool _canSave = true;
};
