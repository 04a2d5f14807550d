#include "meta/park/MetaChecker.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "analytics/events/MetaEvents.h"
#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "core/GameVersion.h"
#include "core/scenes/MPrefabLoader.h"
#include "core/stats/GameStats.h"
#include "engine/content/Templates.h"
#include "engine/world/Application.h"
#include "meta/balance/CoreLevel.h"
#include "meta/cards/MetaInventory.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/saving/LevelRecords.h"
#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseMeta{"use_meta"};
} // namespace RemoteKeys

namespace PrefKeys {
static const PrefKey<int> MetaChecked{"PrefMetaChecked"}, MetaCheckingResult{"PrefMetaCheckingResult"},
    BrokenMetaPlayerWasFixed{"PrefBrokenMetaPlayerWasFixed"},
    BrokenMetaPlayerWasFixed29Plus{"PrefBrokenMetaPlayerWasFixed29Plus"},
    ResearchCenterTutorialIsEnded{"ResearchCenterTutorial_IsEnded"};
} // namespace PrefKeys

// Only this one lets players in who weren't asked before: the game's own, for as long as new players are to have Wharf
// Street.
static constexpr auto AdmittingVersion = GameVersion;
static constexpr int StarsLevelTooLate = 3; // who is that far in the first park has missed the beginning
static constexpr double CoinsOfNewBeginning = 250;

void MetaChecker::Construct() {
    if (!_canCheck || _needs->prefsManager.BlockWriting) return; // a copy from the cloud is being taken
    if (GetInnerUseMeta() && !_needs->metaInventory.Cards().Empty() && IsBeforeFirstBoss())
        Repair(PrefKeys::BrokenMetaPlayerWasFixed29Plus, _needs->metaEvents.OnBrokenMetaPlayerFixed29Plus);
    if (IsAdmitting() && IsBrokenPlayer())
        Repair(PrefKeys::BrokenMetaPlayerWasFixed, _needs->metaEvents.OnBrokenMetaPlayerFixed);
}

bool MetaChecker::IsAdmitting() const { return _needs->application.Version == AdmittingVersion; }
bool MetaChecker::IsBeforeFirstBoss() const { return _needs->idleRunningProgress.CurrentLevel().Get() <= 0; }

bool MetaChecker::GetInnerUseMeta() const {
    return _needs->prefsManager.HasKey(PrefKeys::MetaChecked) &&
           _needs->prefsManager.GetInt(PrefKeys::MetaCheckingResult, 1) == 1;
}

bool MetaChecker::UseMeta() const {
    if (!_canCheck) return false;
    PrefsManager& prefs = _needs->prefsManager;
    if (!IsAdmitting())
        return GetInnerUseMeta() && (!IsBeforeFirstBoss() || prefs.HasKey(PrefKeys::BrokenMetaPlayerWasFixed29Plus));
    if (!_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseMeta)) return false;
    if (prefs.HasKey(PrefKeys::MetaChecked)) return GetInnerUseMeta();
    const bool isAdmitted = Check();
    const PrefsManager::Batch together(prefs);
    prefs.SetInt(PrefKeys::MetaCheckingResult, isAdmitted);
    prefs.SetInt(PrefKeys::MetaChecked, 1);
    return isAdmitted;
}

bool MetaChecker::Check() const {
    if (_needs->gameStats.LevelNumber() > 0) return false;
    return !HasLevelSaves(_needs->prefsManager, AdditionalLevelKeyType::Main) || StarsLevel() < StarsLevelTooLate;
}

// Of the saved park, whose level isn't made yet: what its stars reach is read from the template.
int MetaChecker::StarsLevel() const {
    SlowlyChangingLevelStatsJson saved = LoadExistingExternally(_needs->prefsManager, AdditionalLevelKeyType::Main);
    saved.AddMissingStations();
    int stars = 0;
    for (const StationType station : _needs->levelConfig._stationSequence)
        stars += _needs->gameConfig.GetStarsForLevel(saved.UpgradedStationStats.at(station)->UpgradedLevelNumber.Get());

    const Template* level = _needs->mPrefabLoader.LoadedLevel;
    const json::value* parts = level ? level->description.if_contains("children") : nullptr;
    boost::system::error_code missing;
    const json::value* steps =
        parts ? parts->find_pointer("/Progression/components/LevelProgression/_levelStarsDatas", missing) : nullptr;
    if (!steps) return 0;
    int reached = -1;
    for (const json::value& step : steps->as_array()) reached += step.at("StarsAmount").to_number<int>() <= stars;
    return reached;
}

bool MetaChecker::IsBrokenPlayer() const {
    return _needs->gameStats.LevelNumber() > 0 && IsBeforeFirstBoss() && GetInnerUseMeta() &&
           !_needs->prefsManager.HasKey(PrefKeys::ResearchCenterTutorialIsEnded) &&
           _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseMeta);
}

// In each later park: with one card nobody wins against the bosses there, and without a boss there are no others. In
// the first one nothing is broken yet, and what the player has is his.
void MetaChecker::Repair(std::string_view flag, const EventOf<int>& report) const {
    PrefsManager& prefs = _needs->prefsManager;
    const PrefsManager::Batch together(prefs);
    if (_needs->gameStats.LevelNumber() == 0) return prefs.SetInt(flag, 1);
    if (prefs.HasKey(flag) && GetCoreLevel(prefs) <= 0) return;
    BeginCoreLevelsHere(prefs);
    report(_needs->gameStats.LevelNumber());
    _needs->idleRunningProgress.RefreshDataList();
    Reactive<double>& coins = _needs->gameStats.InvestCoins;
    coins.Set(std::max(coins.Get(), CoinsOfNewBeginning)); // what he has earned stays his
    _needs->idleCurrencyController.BeginAnew();
    for (int slot = 0; slot < MetaConfig::SlotsAmount; ++slot) // its lesson comes again
        if (const std::string lesson = "MetaSlotIsEnded_" + std::to_string(slot); prefs.HasKey(lesson))
            prefs.DeleteKey(lesson);
    prefs.SetInt(flag, 1);
    spdlog::warn("broken is fixed");
}
