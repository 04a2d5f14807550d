#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "config/LevelConfig.h"
#include "config/prices/BalanceConfig.h"
#include "config/prices/EventBalanceConfig.h"
#include "engine/motion/Curve.h"

class GameStats;
class MRemoteConfig;
class PrefsManager;
class Templates;

// The game's configuration, from assets/config/Game.json: the parks in order, the balance, and what all parks share.
class GameConfig {
public:
    std::string MailURL, RedditURL, TikTokURL; // support and community
    std::string StoreURL;                      // the game's page in the store
    std::string AttributionKey; // of the account that tells where players come from; none: nobody is asked
    std::vector<LevelConfig> LevelConfigs;
    bool SkipTutorial = false; // in development builds, all but the ones named in the filter
    std::vector<std::string> _enabledTutorialsFilter;
    BalanceConfig _balanceConfig; // from assets/config/Balance.json
    LevelConfig _eventConfig;     // of the candy event's park
    EventBalanceSettings _baseSettings, _customSettings;

    // Levels at which a building shows a star mark, and those that earn a star.
    std::array<int, 19> StarLevels = {1,   10,  25,  50,  75,  100, 150, 200, 250, 300,
                                      350, 400, 450, 500, 600, 700, 800, 900, 1000};
    std::array<int, 18> StarLevels1 = {10,  25,  50,  75,  100, 150, 200, 250, 300,
                                       350, 400, 450, 500, 600, 700, 800, 900, 1000};

    // Of the late parks' raise of profit upgrades: how much of it a station gets by its place in the order, and an
    // upgrade by its place in the list.
    Curve FixPowerForStationList{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
    Curve FixPowerForUpgradeList{{{0, 1, 0, 0}, {1, 1, 0, 0}}};

    void Attach(Templates& templates, MRemoteConfig& remotes, GameStats& stats, PrefsManager& prefs);
    static constexpr auto Inject = &GameConfig::Attach;

    // At the start of each park: chooses and sets up the balance in force.
    void Construct(bool useMeta, bool isEvent);
    const IBalanceConfig& Balance() const;
    const EventBalanceSettings& GetSettings() const {
        return _useCustomEventSettings ? _customSettings : _baseSettings;
    }

    // The parks come round again and again.
    LevelConfig& GetLevelConfig(int gameLevel);
    int GetIndexFromOrder(int index) const;
    int GetRawIndex(const LevelConfig& levelConfig) const; // -1: none of the parks
    int UniqueLevelAmount() const { return static_cast<int>(LevelConfigs.size()); }
    int CurrentLevelIndex() const;
    bool IsLastUniqueLevel() const { return CurrentLevelIndex() + 1 == UniqueLevelAmount(); }

    int GetStarsForLevel(int level) const;
    bool IsTutorialEnabled(std::string_view tutorialType) const;

    const MRemoteConfig& Remotes() const { return *_remotes; }
    const GameStats& Stats() const { return *_stats; }
    Difficulty EventDifficulty() const;

private:
    MRemoteConfig* _remotes = nullptr;
    GameStats* _stats = nullptr;
    PrefsManager* _prefs = nullptr;
    EventBalanceConfig _eventBalanceConfig;
    bool _isEvent = false, _useCustomEventSettings = false;
};
BOOST_DESCRIBE_STRUCT(GameConfig, (),
                      (MailURL, RedditURL, TikTokURL, StoreURL, AttributionKey, LevelConfigs, SkipTutorial,
                       _enabledTutorialsFilter, _eventConfig, _baseSettings, _customSettings, StarLevels, StarLevels1,
                       FixPowerForStationList, FixPowerForUpgradeList))
