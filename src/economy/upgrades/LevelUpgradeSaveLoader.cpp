/*
 * Keeps one bought-or-not flag for each upgrade of the running park and stores the list under a
 * key that depends on the level's kind. Construct has to read the upgrades before Load, since Load
 * sizes the flags by them. Flags and upgrades are matched by position, and UncompletedUpgrades is
 * derived from both, so code that changes a flag must bring that list up to date as well.
 */
#include "economy/upgrades/LevelUpgradeSaveLoader.h"

#include <algorithm>

#include "config/prices/IBalanceConfig.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "park/levels/RunningLevel.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const DocumentKind upgradesKind("config/upgrades", &ReadAs<LevelUpgradesConfig>);
static const ServiceKind<LevelUpgradeSaveLoader> levelUpgradeSaveLoaderKind;

void LevelUpgradeSaveLoader::Construct(const AdditionalLevelKey& levelKey, Templates& templates) {
    _keyType = levelKey.KeyType;
    if (!_needs->runningLevel.LevelUpgradesConfig().empty())
        templates.ReadInto(_upgradesConfig, _needs->runningLevel.LevelUpgradesConfig());
}

std::string LevelUpgradeSaveLoader::GetKey(AdditionalLevelKeyType kind) {
    return std::string(PrefKeys::LevelUpgradeData) + AdditionalLevelKey::GetKeyByType(kind);
}

void LevelUpgradeSaveLoader::Load() {
    _data = {};
    LoadRecord(_needs->prefsManager, GetKey(_keyType), _data);
    // With three saved flags and five upgrades, the last two start unbought; surplus flags are
    // dropped. As position is the link, an upgrade inserted in the middle would take over its
    // neighbour's flag.
    _data.List.resize(_upgradesConfig._levelUpgrades.size()); // the content may have changed since
    ListUncompleted();
}

void LevelUpgradeSaveLoader::ListUncompleted() {
    UncompletedUpgrades.clear();
    for (std::size_t i = 0; i < _data.List.size(); ++i) {
        BaseLevelUpgrade& upgrade = *_upgradesConfig._levelUpgrades[i];
        // Runs for bought upgrades too, and again after TakeBack, so an upgrade's Construct must
        // bear repeated calls.
        upgrade.Construct(_needs->runningLevel.Balance().LevelUpgradeMultiplier());
        if (!_data.List[i].IsCompleted) UncompletedUpgrades.push_back(&upgrade);
    }
}

void LevelUpgradeSaveLoader::Save() { SaveRecord(_needs->prefsManager, GetKey(_keyType), _data); }

void LevelUpgradeSaveLoader::ClearSaves() { _needs->prefsManager.DeleteKey(GetKey(_keyType)); }

void LevelUpgradeSaveLoader::ClearSavesByDebug() {
    TakeBack([](const BaseLevelUpgrade&) { return true; });
}

void LevelUpgradeSaveLoader::SaveCompletion(const BaseLevelUpgrade& upgrade) {
    std::erase(UncompletedUpgrades, &upgrade);
    // The index is the place in the full list, not in UncompletedUpgrades, which has just become
    // shorter.
    _data.List.at(GetUpgradeIndex(upgrade)).IsCompleted = true;
    Save();
}

void LevelUpgradeSaveLoader::TakeBack(const std::function<bool(const BaseLevelUpgrade&)>& which) {
    for (std::size_t i = 0; i < _data.List.size(); ++i)
        if (which(*_upgradesConfig._levelUpgrades[i])) _data.List[i].IsCompleted = false;
    ListUncompleted();
    Save();
}

std::vector<const BaseLevelUpgrade*> LevelUpgradeSaveLoader::GetCompletedUpgrades() const {
    std::vector<const BaseLevelUpgrade*> completed;
    for (std::size_t i = 0; i < _data.List.size(); ++i)
        if (_data.List[i].IsCompleted) completed.push_back(_upgradesConfig._levelUpgrades[i].get());
    return completed;
}

std::size_t LevelUpgradeSaveLoader::GetUpgradeIndex(const BaseLevelUpgrade& upgrade) const {
    // Compares addresses, so a copy isn't found; the result is then the list's size, which at() in
    // SaveCompletion rejects with an exception.
    const auto& all = _upgradesConfig._levelUpgrades;
    return static_cast<std::size_t>(
        std::find_if(all.begin(), all.end(), [&](const auto& one) { return one.get() == &upgrade; }) - all.begin());
}

bool LevelUpgradeSaveLoader::AnyBought() const {
    return std::any_of(_data.List.begin(), _data.List.end(), [](const auto& upgrade) { return upgrade.IsCompleted; });
}
