#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>
#include <vector>

#include "config/stations/StationType.h"
#include "engine/content/Names.h"
#include "engine/widgets/drawing/Icon.h"

enum class EventLevelType { None = 0, CandyShop = 1 };
BOOST_DESCRIBE_ENUM(EventLevelType, None, CandyShop)

struct BuildingStatsConfig {
    float _processingDuration = 1; // seconds of one service; where guests serve themselves, of one cleaning
};
BOOST_DESCRIBE_STRUCT(BuildingStatsConfig, (), (_processingDuration))

struct BuildingUpgradesConfig {
    ::StationType StationType = ::StationType::Default;
    BuildingStatsConfig Config;
};
BOOST_DESCRIBE_STRUCT(BuildingUpgradesConfig, (), (StationType, Config))

struct BuildingsSkinsConfig {
    ::StationType StationType = ::StationType::Default;
    DocumentName BuildingSkinsConfigReference; // document with the lists of the station's looks
};
BOOST_DESCRIBE_STRUCT(BuildingsSkinsConfig, (), (StationType, BuildingSkinsConfigReference))

struct LevelChain { // a way through the park that a visitor may choose
    std::vector<StationType> Chain;
};
BOOST_DESCRIBE_STRUCT(LevelChain, (), (Chain))

// One park, or level. Lists that have variants are named as documents; RunningLevel tells the one in force.
class LevelConfig {
public:
    std::string name; // "AquaResort", as its document; stands in saves

    Term _uniqueLevelName;             // what players call it
    PictureName _levelSprite;          // its island on the map of parks
    DocumentName _levelAssetReference; // template of the park's objects
    DocumentName _levelUpgradesConfig, _easierLevelUpgradesConfig, _shortLevelUpgradesConfig;
    DocumentName _levelUpgradesConfigMeta, _easierLevelUpgradesConfigMeta, _shortLevelUpgradesConfigMeta;
    DocumentName _tutorialLevelUpgradesConfig, _tutorialEasierLevelUpgradesConfig, _tutorialShortLevelUpgradesConfig;
    std::vector<BuildingUpgradesConfig> _buildingsUpgradesConfig;
    std::vector<BuildingsSkinsConfig> _buildingsSkinsConfigs;
    std::map<StationType, PictureName> _stationPictures; // of those that look otherwise than in config/StationPictures
    bool _useCustomMaxLvl = true;
    int _buildingMaxLvl = 0;
    float _levelLength = 1; // divides the income per second
    std::vector<LevelChain> LevelChains;
    std::vector<StationType> _stationSequence; // in the order of unlocking
    EventLevelType _eventLevelType = EventLevelType::None;
    int _amountOfParkBoxes = 0;                     // shown on the map of parks
    DocumentName _ftueNewQuestsLevelUpgradesConfig; // of the first park
    DocumentName _levelQuestConfig;                 // the quests
    DocumentName _ftueLevelNewQuestConfig;          // those of the very first park, where it has others
    DocumentName _levelQuestRewardConfig;           // the track of rewards beside them

    bool IsBigLevel() const { return !_useCustomMaxLvl; } // the last zone has the highest level of its buildings
    const BuildingStatsConfig* GetBuildingUpgradesConfig(StationType stationType) const;
    const std::string* GetBuildingSkinsConfig(StationType stationType) const;
};
BOOST_DESCRIBE_STRUCT(LevelConfig, (),
                      (_uniqueLevelName, _levelSprite, _levelAssetReference, _levelUpgradesConfig,
                       _easierLevelUpgradesConfig, _shortLevelUpgradesConfig, _levelUpgradesConfigMeta,
                       _easierLevelUpgradesConfigMeta, _shortLevelUpgradesConfigMeta, _tutorialLevelUpgradesConfig,
                       _tutorialEasierLevelUpgradesConfig, _tutorialShortLevelUpgradesConfig, _buildingsUpgradesConfig,
                       _buildingsSkinsConfigs, _stationPictures, _useCustomMaxLvl, _buildingMaxLvl, _levelLength,
                       LevelChains, _stationSequence, _eventLevelType, _amountOfParkBoxes,
                       _ftueNewQuestsLevelUpgradesConfig, _levelQuestConfig, _ftueLevelNewQuestConfig,
                       _levelQuestRewardConfig))

// Given by the name of its document.
void Read(const json::value& value, LevelConfig& out, Reading& reading, const Place& at);
