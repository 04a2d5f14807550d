#pragma once
#include "core/stats/AdditionalLevelKey.h"
#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Container.h"
#include "park/saving/ISaveLoader.h"

class LevelConfig;
class MAfkTimer;
struct LevelStats;
class ParkSession;
class PrefsManager;
class Scenes;

// Loads LevelStats when a park starts, or sets up a new park, and saves them while it runs: the money each second, all
// else as it changes. One a park.
class LevelStatsLoadSaver : public ISaveLoader {
public:
    void Construct(const AdditionalLevelKey& levelKey);
    static constexpr auto Inject = &LevelStatsLoadSaver::Construct;
    ~LevelStatsLoadSaver() override { _saving.Cancel(); }

    void Load() override;
    void Save() override;
    void ClearSaves() override;
    void ClearSavesByDebug() override;

private:
    void LoadStats();
    void LoadMoney(bool isNew);
    void SaveOnChanges();
    void SaveMoney();
    Task<> AutoSaveMoney();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        LevelStats& levelStats;
        const LevelConfig& levelConfig;
        ParkSession& parkSession;
        Scenes& scenes;
        MAfkTimer& mAfkTimer;
    };
    Given<Needs> _needs;
    AdditionalLevelKeyType _keyType = AdditionalLevelKeyType::Main;
    bool _isCleared = false;
    Subscriptions _changes;
    CancelSource _saving;
};
