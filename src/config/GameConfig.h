#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "config/LevelConfig.h"
#include "config/prices/EventBalanceConfig.h"
#include "config/prices/Prices.h"
#include "engine/motion/Curve.h"

class Templates;

// The game's configuration, from assets/config/Game.json: the parks in order, and what all parks share.
class GameConfig {
public:
    std::string MailURL, RedditURL, TikTokURL; // support and community
    std::string StoreURL;                      // the game's page in the store
    std::string AttributionKey; // of the account that tells where players come from; none: nobody is asked
    std::vector<LevelConfig> LevelConfigs;
    bool SkipTutorial = false; // in development builds, all but the ones named in the filter
    std::vector<std::string> _enabledTutorialsFilter;
    LevelConfig _eventConfig; // of the candy event's park
    EventBalanceSettings _baseSettings, _customSettings;

    // Of the late parks' raise of profit upgrades: how much of it a station gets by its place in the order, and an
    // upgrade by its place in the list.
    Curve FixPowerForStationList, FixPowerForUpgradeList;

    // From files of their own:
    ::Prices Prices;
    ::EventPrices EventPrices;
    std::vector<int> StarLevels; // assets/config/StarLevels.json

    explicit GameConfig(Templates& templates);

    // The parks come round again and again.
    const LevelConfig& GetLevelConfig(int gameLevel) const;
    int GetIndexFromOrder(int index) const;
    int GetRawIndex(const LevelConfig& levelConfig) const; // -1: none of the parks
    int UniqueLevelAmount() const { return static_cast<int>(LevelConfigs.size()); }
    bool IsLastUniqueLevel(int gameLevel) const { return GetIndexFromOrder(gameLevel) + 1 == UniqueLevelAmount(); }

    int GetStarsForLevel(int level) const;
    bool IsTutorialEnabled(std::string_view tutorialType) const;
};
BOOST_DESCRIBE_STRUCT(GameConfig, (),
                      (MailURL, RedditURL, TikTokURL, StoreURL, AttributionKey, LevelConfigs, SkipTutorial,
                       _enabledTutorialsFilter, _eventConfig, _baseSettings, _customSettings, FixPowerForStationList,
                       FixPowerForUpgradeList))
