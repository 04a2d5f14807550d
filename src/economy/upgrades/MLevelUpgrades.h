#pragma once
#include <map>
#include <string>

#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "engine/reactive/Signal.h"
#include "park/skins/BuildingSkinsConfig.h"

class GameStats;
class LevelStatsLoadSaver;
class MGame;
class MRemoteConfig;
class PrefsManager;
struct LevelStats;

// The upgrades that the player can buy for the running park. With them it keeps what changes slowly in the park.
class MLevelUpgrades {
public:
    Signal<> LevelUpgradesBought; // one more, whichever
    Signal<> UpgradesListUpdated; // the same, a moment earlier: for who shows the list

    void Construct(MGame& game, LevelStatsLoadSaver& levelStatsSaver, const GameStats& gameStats,
                   const MRemoteConfig& remotes, Templates& templates);
    static constexpr auto Inject = &MLevelUpgrades::Construct;

    ::LevelUpgradeSaveLoader& LevelUpgradeSaveLoader() const { return _needs->levelUpgradeSaveLoader; }
    const LevelUpgradeDescriptionConfig& DescriptionOf(const BaseLevelUpgrade& upgrade) const {
        return _descriptions.at(upgrade.Kind());
    }
    std::string PictureOf(const BaseLevelUpgrade& upgrade) const; // as an Image shows it

    bool CanBeBought(const BaseLevelUpgrade& upgrade) const; // one for a station waits until that is built

    // Whoever calls this has taken the money.
    void Buy(const BaseLevelUpgrade& upgrade);

    void Save();
    void ClearSaves(); // for the next park; saves nothing more

private:
    void SaveCompletion(const BaseLevelUpgrade& bought);
    void RecalculateProfitUpgrades(const GameStats& gameStats, const MRemoteConfig& remotes);
    void RecalculateStationProfits();

    std::vector<ISaveLoader*> _saveLoaders;
    friend Container;
    struct Needs {
        ::LevelUpgradeSaveLoader& levelUpgradeSaveLoader;
        LevelStats& levelStats;
        const LevelConfig& levelConfig;
        const GameConfig& gameConfig;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    std::map<std::string, LevelUpgradeDescriptionConfig> _descriptions; // by the upgrade's class
    std::map<StationType, PictureName> _stationPictures;
    std::map<StationType, BuildingSkinsConfig> _stationLooks; // of those that have a choice
    Subscriptions _lifetime;
    bool _canSave = true;
};
