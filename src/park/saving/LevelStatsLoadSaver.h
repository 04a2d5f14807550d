#pragma once
#include "core/stats/AdditionalLevelKey.h"
#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "park/saving/ISaveLoader.h"

class GameStats;
class LevelConfig;
struct LevelStats;
class ParkSession;
class PrefsManager;
class Scenes;

// Loads LevelStats when a park starts, or sets up a new park, and saves them while it runs: the money each second, all
// else as it changes. One a park.
class LevelStatsLoadSaver : public ISaveLoader {
public:
    void Construct(PrefsManager& prefs, const AdditionalLevelKey& levelKey, const GameStats& gameStats,
                   LevelStats& levelStats, const LevelConfig& levelConfig, ParkSession& session, Scenes& scenes);
    static constexpr auto Inject = &LevelStatsLoadSaver::Construct;
    ~LevelStatsLoadSaver() override { _saving.Cancel(); }

    void Load() override;
    void Save() override;
    void ClearSaves() override;

private:
    void LoadStats();
    void LoadMoney();
    void SaveOnChanges();
    void SaveMoney();
    Task<> AutoSaveMoney();

    PrefsManager* _prefs = nullptr;
    const GameStats* _gameStats = nullptr;
    LevelStats* _stats = nullptr;
    const LevelConfig* _levelConfig = nullptr;
    ParkSession* _session = nullptr;
    Scenes* _scenes = nullptr;
    AdditionalLevelKeyType _keyType = AdditionalLevelKeyType::Main;
    bool _isCleared = false;
    Subscriptions _changes;
    CancelSource _saving;
};
