#include "park/saving/LevelStatsLoadSaver.h"

#include "config/LevelConfig.h"
#include "core/stats/GameStats.h"
#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "park/saving/LevelRecords.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<LevelStatsLoadSaver> levelStatsLoadSaverKind;

void LevelStatsLoadSaver::Construct(PrefsManager& prefs, const AdditionalLevelKey& levelKey, const GameStats& gameStats,
                                    LevelStats& levelStats, const LevelConfig& levelConfig, ParkSession& session,
                                    Scenes& scenes) {
    _prefs = &prefs;
    _keyType = levelKey.KeyType;
    _gameStats = &gameStats;
    _stats = &levelStats;
    _levelConfig = &levelConfig;
    _session = &session;
    _scenes = &scenes;
    _saving = CancelSource(session.Token());
}

void LevelStatsLoadSaver::Load() {
    const bool isNew = !HasLevelSaves(*_prefs, _keyType);
    LoadStats();
    if (isNew)
        _stats->Money.Set(0);
    else
        LoadMoney(); // also when the rest can't be read any more
    Save();          // without its record a new park would start over, money and all
    SaveOnChanges();
    _scenes->tasks.Start("save money", _saving.Token(), AutoSaveMoney());
}

void LevelStatsLoadSaver::LoadStats() {
    SlowlyChangingLevelStatsJson record;
    if (!LoadRecord(*_prefs, SlowlyChangingLevelStatsJson::Key(_keyType), record)) {
        record.BuildingMaxLevel = _levelConfig->IsBigLevel() ? 1 : _levelConfig->BuildingMaxLevel();
        // What the upgrades gave was in the record: they can be bought again.
        _prefs->DeleteKey(std::string(PrefKeys::LevelUpgradeData) + AdditionalLevelKey::GetKeyByType(_keyType));
    }
    record.AddMissingStations();
    _stats->EmployeeAmount.Set(record.EmployeeAmount);
    _stats->VisitorAmount.Set(record.CustomerAmount);
    _stats->EmployeeSpeedMultiplier.Set(record.EmployeeSpeedMultiplier);
    _stats->VisitorSpeedMultiplier.Set(record.CustomerSpeedMultiplier);
    _stats->AllProfitMultiplier.Set(record.AllProfitMultiplier);
    _stats->BuildingMaxLevel.Set(record.BuildingMaxLevel);
    _stats->UpgradedStationStats.Set(std::move(record.UpgradedStationStats));
    _stats->UnlockedSections.Clear();
    for (const int section : record.UnlockedSections) _stats->UnlockedSections.Add(section);
}

void LevelStatsLoadSaver::LoadMoney() {
    FastChangingLevelStatsJson record;
    LoadRecord(*_prefs, FastChangingLevelStatsJson::Key(_keyType), record);
    // whoever hasn't got as far as the upgrade menu starts the first park's introduction over
    const bool startsOver = _gameStats->LevelNumber() <= 0 && _keyType == AdditionalLevelKeyType::Main &&
                            !_prefs->HasKey(PrefKeys::UpgradeMenuTutorialArrowShown);
    _stats->Money.Set(startsOver ? 0 : record.Money);
}

void LevelStatsLoadSaver::SaveOnChanges() {
    const auto whilePlaying = [this](const Subscription& subscription) {
        _changes.Add(subscription);
        _session->GameDisposable.Add(subscription);
    };
    const auto follow = [&](const auto& reactive) {
        whilePlaying(reactive.SubscribeChanges([this](const auto&) { Save(); }));
    };
    follow(_stats->EmployeeAmount);
    follow(_stats->VisitorAmount);
    follow(_stats->VisitorSpeedMultiplier);
    follow(_stats->EmployeeSpeedMultiplier);
    follow(_stats->AllProfitMultiplier);
    follow(_stats->BuildingMaxLevel);
    for (const auto& [type, stat] : _stats->UpgradedStationStats.Get()) {
        follow(stat->ProfitMultiplier);
        follow(stat->SpeedMultiplier);
        follow(stat->UpgradedLevelNumber);
        follow(stat->SkinIndex);
        follow(stat->IsBeingBuilt);
    }
    whilePlaying(_stats->UnlockedSections.Added.Subscribe([this](int, int) { Save(); }));
}

// Whoever quits while the look of a new building is chosen has paid for it, and finds it standing.
static UpgradedStations WithWhatIsBeingBuilt(UpgradedStations stations) {
    for (auto& [type, stat] : stations) {
        if (!stat->IsBeingBuilt.Get() || stat->UpgradedLevelNumber.Get() > 0) continue;
        const auto built = std::make_shared<UpgradedStationStat>();
        built->UpgradedLevelNumber.Set(1);
        built->ProfitMultiplier.Set(stat->ProfitMultiplier.Get());
        built->SpeedMultiplier.Set(stat->SpeedMultiplier.Get());
        built->SkinIndex.Set(stat->SkinIndex.Get());
        built->IsPopular = stat->IsPopular;
        stat = built;
    }
    return stations;
}

void LevelStatsLoadSaver::Save() {
    if (_isCleared) return;
    SlowlyChangingLevelStatsJson record;
    record.EmployeeAmount = _stats->EmployeeAmount.Get();
    record.CustomerAmount = _stats->VisitorAmount.Get();
    record.UpgradedStationStats = WithWhatIsBeingBuilt(_stats->UpgradedStationStats.Get());
    record.EmployeeSpeedMultiplier = _stats->EmployeeSpeedMultiplier.Get();
    record.CustomerSpeedMultiplier = _stats->VisitorSpeedMultiplier.Get();
    record.AllProfitMultiplier = _stats->AllProfitMultiplier.Get();
    record.BuildingMaxLevel = _stats->BuildingMaxLevel.Get();
    record.UnlockedSections = _stats->UnlockedSections.Items();

    const PrefsManager::Batch together(*_prefs); // what was bought, and the money that is left
    SaveRecord(*_prefs, SlowlyChangingLevelStatsJson::Key(_keyType), record);
    SaveMoney();
}

void LevelStatsLoadSaver::SaveMoney() {
    if (_isCleared) return;
    SaveRecord(*_prefs, FastChangingLevelStatsJson::Key(_keyType), FastChangingLevelStatsJson{_stats->Money.Get()});
}

Task<> LevelStatsLoadSaver::AutoSaveMoney() {
    for (;;) {
        SaveMoney();
        co_await Seconds{1};
    }
}

void LevelStatsLoadSaver::ClearSaves() {
    ClearLevelSaves(*_prefs, _keyType);
    _isCleared = true; // a late change would give the next park this one's stations
}
