#pragma once
#include <map>
#include <memory>
#include <string>

#include "config/stations/StationType.h"
#include "engine/scene/Given.h"
#include "engine/widgets/drawing/Icon.h"

class GameConfig;
class GameStats;
class LevelConfig;
class MGame;
class MRemoteConfig;
class PrefsManager;
class Templates;
struct BuildingSkinsConfig;
struct EventBalanceSettings;
struct IBalanceConfig;

// What the configuration comes to for the park that is being played, with the player's progress and the remote values
// of its start. Each park's scene has its own.
class RunningLevel {
public:
    explicit RunningLevel(bool isEvent = false, bool useMeta = false);
    ~RunningLevel();
    void Construct();
    static constexpr auto Inject = &RunningLevel::Construct;

    const bool IsEvent, UseMeta;

    const IBalanceConfig& Balance() const { return *_balance; }                      // prices and incomes
    const EventBalanceSettings& GetSettings() const;                                 // of the candy event's park
    const std::string& LevelUpgradesConfig() const { return *_levelUpgradesConfig; } // document; may be empty
    int BuildingMaxLevel() const;                                                    // of the last zone
    BuildingSkinsConfig GetBuildingSkinsConfig(StationType stationType) const;       // none: it has but one look

    // As an Image shows it, with the look that the player has chosen; none for stations that no list shows.
    std::string PictureOf(StationType station, int look) const;

private:
    const std::string& ChooseLevelUpgrades() const;
    const std::string& Variant(const std::string& tutorial, const std::string& meta, const std::string& base) const;

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const LevelConfig& levelConfig;
        const GameStats& gameStats;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
        Templates& templates;
        const MGame& mGame;
    };
    Given<Needs> _needs;
    std::unique_ptr<const IBalanceConfig> _balance;
    std::map<StationType, PictureName> _stationPictures; // in any park
    const std::string* _levelUpgradesConfig = nullptr;
};
