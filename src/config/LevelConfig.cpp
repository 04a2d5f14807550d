#include "config/LevelConfig.h"

#include "config/GameConfig.h"
#include "config/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"

static const DocumentKind parkKind("config/parks", &ReadAs<LevelConfig>);

void Read(const json::value& value, LevelConfig& out, Reading& reading, const Place& at) {
    if (!value.is_string()) return ReadSettings(ReadObject(value, at), out, reading, at);
    const std::string document(value.get_string());
    if (!reading.templates->Exists(document)) throw ContentError(at, "no document '" + document + "'");
    reading.templates->ReadInto(out, document);
    out.name = document.substr(document.rfind('/') + 1);
}

void LevelConfig::Construct(const GameConfig& gameConfig, RunningLevel running) {
    _gameConfig = &gameConfig;
    _running = std::move(running);
    const MRemoteConfig& remotes = gameConfig.Remotes();
    const int index = gameConfig.GetRawIndex(*this);
    _useFTUENewQuests = remotes.GetBooleanValue("use_ftue_new_quests");
    _useEasierUpgradeBalance = remotes.GetBooleanValue(index == 0 ? "use_easier_level_upgrade_balance_to_first"
                                                                  : "use_easier_level_upgrade_balance_to_other");
    _useShortUpgradeBalance = index == 1 && remotes.GetBooleanValue("use_short_level_upgrade_balance_to_second");
}

const std::string& LevelConfig::LevelUpgradesConfig() const {
    if (_running.isEvent) return _levelUpgradesConfig;
    if (_useFTUENewQuests && !_ftueNewQuestsLevelUpgradesConfig.empty() && _gameConfig->Stats().LevelNumber() == 0)
        return _ftueNewQuestsLevelUpgradesConfig;
    if (_useShortUpgradeBalance) {
        const std::string& shortList =
            Variant(_tutorialShortLevelUpgradesConfig, _shortLevelUpgradesConfigMeta, _shortLevelUpgradesConfig);
        if (!shortList.empty()) return shortList;
    } else if (_useEasierUpgradeBalance) {
        const std::string& easierList =
            Variant(_tutorialEasierLevelUpgradesConfig, _easierLevelUpgradesConfigMeta, _easierLevelUpgradesConfig);
        if (!easierList.empty()) return easierList;
    }
    return Variant(_tutorialLevelUpgradesConfig, _levelUpgradesConfigMeta, _levelUpgradesConfig);
}

const std::string& LevelConfig::Variant(const std::string& tutorial, const std::string& meta,
                                        const std::string& base) const {
    if (!_running.useMeta) return base;
    if (!tutorial.empty() && _gameConfig->Stats().LevelNumber() == 0) return tutorial;
    return meta.empty() ? base : meta;
}

int LevelConfig::BuildingMaxLevel() const { return _useCustomMaxLvl ? _buildingMaxLvl : _running.maxBuildingsLevel(); }

const BuildingStatsConfig* LevelConfig::GetBuildingUpgradesConfig(StationType stationType) const {
    for (const BuildingUpgradesConfig& entry : _buildingsUpgradesConfig)
        if (entry.StationType == stationType) return &entry.Config;
    return nullptr;
}
const std::string* LevelConfig::GetBuildingSkinsConfig(StationType stationType) const {
    for (const BuildingsSkinsConfig& entry : _buildingsSkinsConfigs)
        if (entry.StationType == stationType) return &entry.BuildingSkinsConfigReference;
    return nullptr;
}
