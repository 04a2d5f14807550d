#include "config/GameConfig.h"

#include <algorithm>

#include "config/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"

static const DocumentKind gameKind("config/Game", &ReadAs<GameConfig>);
static const DocumentKind balanceKind("config/Balance", &ReadAs<BalanceConfig>);

void GameConfig::Attach(Templates& templates, MRemoteConfig& remotes, GameStats& stats, PrefsManager& prefs) {
    _remotes = &remotes;
    _stats = &stats;
    _prefs = &prefs;
    templates.ReadInto(*this, "config/Game");
    templates.ReadInto(_balanceConfig, "config/Balance");
}

void GameConfig::Construct(bool useMeta, bool isEvent) {
    _isEvent = isEvent;
    _useCustomEventSettings = _remotes->GetBooleanValue("use_candy_event_custom_settings");
    IBalanceConfig& balance = isEvent ? static_cast<IBalanceConfig&>(_eventBalanceConfig) : _balanceConfig;
    balance.Construct(*_remotes, useMeta, *this);
}

const IBalanceConfig& GameConfig::Balance() const {
    return _isEvent ? static_cast<const IBalanceConfig&>(_eventBalanceConfig) : _balanceConfig;
}

LevelConfig& GameConfig::GetLevelConfig(int gameLevel) {
    return LevelConfigs[static_cast<std::size_t>(GetIndexFromOrder(gameLevel))];
}
int GameConfig::GetIndexFromOrder(int index) const { return std::max(index, 0) % UniqueLevelAmount(); }
int GameConfig::GetRawIndex(const LevelConfig& levelConfig) const {
    const auto it = std::find_if(LevelConfigs.begin(), LevelConfigs.end(),
                                 [&](const LevelConfig& config) { return &config == &levelConfig; });
    return it == LevelConfigs.end() ? -1 : static_cast<int>(it - LevelConfigs.begin());
}
int GameConfig::CurrentLevelIndex() const { return GetIndexFromOrder(_stats->LevelNumber()); }

int GameConfig::GetStarsForLevel(int level) const {
    return static_cast<int>(
        std::count_if(StarLevels1.begin(), StarLevels1.end(), [level](int star) { return star <= level; }));
}

bool GameConfig::IsTutorialEnabled([[maybe_unused]] std::string_view tutorialType) const {
#ifndef NDEBUG
    if (SkipTutorial && !_enabledTutorialsFilter.empty())
        return std::find(_enabledTutorialsFilter.begin(), _enabledTutorialsFilter.end(), tutorialType) !=
               _enabledTutorialsFilter.end();
#endif
    return true;
}

Difficulty GameConfig::EventDifficulty() const { return GetDifficultyExternally(*_prefs); }
