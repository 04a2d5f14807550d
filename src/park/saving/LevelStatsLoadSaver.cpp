#include "park/saving/LevelStatsLoadSaver.h"

#include <tuple>
#include <utility>

#include "config/LevelConfig.h"
#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "park/saving/LevelRecords.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Reach.h"
#include "saves/Records.h"
#include "saves/time/MAfkTimer.h"

static const ServiceKind<LevelStatsLoadSaver> levelStatsLoadSaverKind;

// The park's numbers, each with its place in the record: what stands here is loaded, and saved whenever it changes.
static constexpr std::tuple KeptNumbers{
    std::pair{&LevelStats::EmployeeAmount, &SlowlyChangingLevelStatsJson::EmployeeAmount},
    std::pair{&LevelStats::VisitorAmount, &SlowlyChangingLevelStatsJson::CustomerAmount},
    std::pair{&LevelStats::EmployeeSpeedMultiplier, &SlowlyChangingLevelStatsJson::EmployeeSpeedMultiplier},
    std::pair{&LevelStats::VisitorSpeedMultiplier, &SlowlyChangingLevelStatsJson::CustomerSpeedMultiplier},
    std::pair{&LevelStats::AllProfitMultiplier, &SlowlyChangingLevelStatsJson::AllProfitMultiplier},
    std::pair{&LevelStats::BuildingMaxLevel, &SlowlyChangingLevelStatsJson::BuildingMaxLevel},
};
static constexpr int MostPeople = 1000; // of each kind; they are made as the park begins

static constexpr std::size_t OthersOfThePark = 5; // stations, money and zones, kept below; two that are counted anew
static_assert(MembersOf<LevelStats>() == std::tuple_size_v<decltype(KeptNumbers)> + OthersOfThePark,
              "a new number of the park is lost at the next start, unless it stands among the KeptNumbers");

using KeptOfStation = boost::describe::describe_members<UpgradedStationStat, boost::describe::mod_any_access>;

static void ForEachKeptNumber(const auto& act) {
    std::apply([&](const auto&... kept) { (act(kept.first, kept.second), ...); }, KeptNumbers);
}

void LevelStatsLoadSaver::Construct(const AdditionalLevelKey& levelKey) {
    _keyType = levelKey.KeyType;
    _saving = CancelSource(_needs->parkSession.Token());
}

void LevelStatsLoadSaver::Load() {
    const bool isNew = !HasLevelSaves(_needs->prefsManager, _keyType);
    if (isNew) _needs->mAfkTimer.ForgetLevel(_needs->levelConfig.name); // left in its last round
    LoadStats();
    LoadMoney(isNew); // also when the rest can't be read any more
    Save();           // without its record a new park would start over, money and all
    SaveOnChanges();
    _needs->scenes.tasks.Start("save money", _saving.Token(), AutoSaveMoney());
}

void LevelStatsLoadSaver::LoadStats() {
    SlowlyChangingLevelStatsJson record;
    if (!LoadRecord(_needs->prefsManager, SlowlyChangingLevelStatsJson::Key(_keyType), record)) {
        record.BuildingMaxLevel = _needs->levelConfig.IsBigLevel() ? 1 : _needs->levelConfig._buildingMaxLvl;
        // What the upgrades gave was in the record: they can be bought again.
        _needs->prefsManager.DeleteKey(std::string(PrefKeys::LevelUpgradeData) +
                                       AdditionalLevelKey::GetKeyByType(_keyType));
    }
    for (int* people : {&record.EmployeeAmount, &record.CustomerAmount})
        *people = WithinReach("The number of people in the park", *people, MostPeople);
    record.AddMissingStations();
    for (const StationType type : record.NewStations) record.UpgradedStationStats.at(type)->IsBeingBuilt.Set(true);
    ForEachKeptNumber([&](auto number, auto saved) { (_needs->levelStats.*number).Set(record.*saved); });
    _needs->levelStats.UpgradedStationStats.Set(std::move(record.UpgradedStationStats));
    _needs->levelStats.UnlockedSections.Clear();
    for (const int section : record.UnlockedSections) _needs->levelStats.UnlockedSections.Add(section);
    _needs->levelStats.MaxAchievedBuildingLevel.Set(0); // it still has the last park's
}

void LevelStatsLoadSaver::LoadMoney(bool isNew) {
    FastChangingLevelStatsJson record;
    if (!isNew) LoadRecord(_needs->prefsManager, FastChangingLevelStatsJson::Key(_keyType), record);
    _needs->levelStats.Money.Set(record.Money);
}

void LevelStatsLoadSaver::SaveOnChanges() {
    const auto whilePlaying = [this](const Subscription& subscription) {
        _changes.Add(subscription);
        _needs->parkSession.GameDisposable.Add(subscription);
    };
    const auto follow = [&](const auto& reactive) {
        whilePlaying(reactive.SubscribeChanges([this](const auto&) { Save(); }));
    };
    ForEachKeptNumber([&](auto number, auto) { follow(_needs->levelStats.*number); });
    for (const auto& [type, stat] : _needs->levelStats.UpgradedStationStats.Get()) {
        boost::mp11::mp_for_each<KeptOfStation>([&](auto member) {
            if constexpr (requires { ((*stat).*member.pointer).Get(); }) follow((*stat).*member.pointer);
        });
        follow(stat->IsBeingBuilt);
    }
    whilePlaying(_needs->levelStats.UnlockedSections.Added.Subscribe([this](int, int) { Save(); }));
}

static void Copy(const UpgradedStationStat& from, UpgradedStationStat& to) {
    boost::mp11::mp_for_each<KeptOfStation>([&](auto member) {
        const auto& now = from.*member.pointer;
        auto& copy = to.*member.pointer;
        if constexpr (requires { copy.Set(now.Get()); })
            copy.Set(now.Get());
        else
            copy = now;
    });
}

// Whoever quits while the look of a new building is chosen has paid for it, and finds it standing.
static UpgradedStations WithWhatIsBeingBuilt(UpgradedStations stations) {
    for (auto& [type, stat] : stations) {
        if (!stat->IsBeingBuilt.Get() || stat->UpgradedLevelNumber.Get() > 0) continue;
        const auto built = std::make_shared<UpgradedStationStat>();
        Copy(*stat, *built);
        built->UpgradedLevelNumber.Set(1);
        stat = built;
    }
    return stations;
}

void LevelStatsLoadSaver::Save() {
    if (_isCleared) return;
    SlowlyChangingLevelStatsJson record;
    ForEachKeptNumber([&](auto number, auto saved) { record.*saved = (_needs->levelStats.*number).Get(); });
    record.UpgradedStationStats = WithWhatIsBeingBuilt(_needs->levelStats.UpgradedStationStats.Get());
    for (const auto& [type, stat] : _needs->levelStats.UpgradedStationStats.Get())
        if (stat->IsBeingBuilt.Get()) record.NewStations.push_back(type);
    record.UnlockedSections = _needs->levelStats.UnlockedSections.Items();

    const PrefsManager::Batch together(_needs->prefsManager); // what was bought, and the money that is left
    SaveRecord(_needs->prefsManager, SlowlyChangingLevelStatsJson::Key(_keyType), record);
    SaveMoney();
}

void LevelStatsLoadSaver::SaveMoney() {
    if (_isCleared) return;
    SaveRecord(_needs->prefsManager, FastChangingLevelStatsJson::Key(_keyType),
               FastChangingLevelStatsJson{_needs->levelStats.Money.Get()});
}

Task<> LevelStatsLoadSaver::AutoSaveMoney() {
    for (;;) {
        SaveMoney();
        co_await Seconds{1};
    }
}

void LevelStatsLoadSaver::ClearSaves() {
    ClearLevelSaves(_needs->prefsManager, _keyType);
    _isCleared = true; // a late change would give the next park this one's stations
}

// The buildings that stand go on with the numbers that they have, as in a new park.
void LevelStatsLoadSaver::ClearSavesByDebug() {
    const PrefsManager::Batch together(_needs->prefsManager);
    const UpgradedStations stations = _needs->levelStats.UpgradedStationStats.Get();
    for (const auto& [type, stat] : stations) {
        Copy({}, *stat);
        stat->IsBeingBuilt.Set(false);
    }
    ClearLevelSaves(_needs->prefsManager, _keyType);
    LoadStats();
    _needs->levelStats.UpgradedStationStats.Set(stations);
    LoadMoney(true);
    Save();
}
