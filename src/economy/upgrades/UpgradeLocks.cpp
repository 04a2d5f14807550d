/*
 * Decides which upgrades wait for power and keeps one saved flag for each. Construct collects
 * those that ask for more than none, loads their flags and erases them when the level goes up.
 * RequiredPower needs _mostPower, so that is set before the targets are chosen. IsLocked and
 * SetLocked find a flag by the upgrade's place in _targets.
 */
#include "economy/upgrades/UpgradeLocks.h"

#include <algorithm>

#include "core/stats/AdditionalLevelKey.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "engine/content/Services.h"
#include "meta/balance/CoreLevel.h"
#include "meta/cards/MetaInventory.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

namespace PrefKeys {
static const PrefKey<std::string> LevelRecordUnlocker{"LevelRecordUnlocker_DataKey"};
}

static const ServiceKind<UpgradeLocks> upgradeLocksKind;

void UpgradeLocks::Construct(MGame& game, const AdditionalLevelKey& levelKey) {
    if (levelKey.KeyType != AdditionalLevelKeyType::Main) return;
    const auto forget = [this] {
        if (_needs->prefsManager.HasKey(PrefKeys::LevelRecordUnlocker))
            _needs->prefsManager.DeleteKey(PrefKeys::LevelRecordUnlocker);
    };
    if (!_needs->runningLevel.UseMeta) return forget();
    _mostPower = _needs->metaConfig.GetMaxPower(GetCoreLevel(_needs->prefsManager));
    for (const auto& upgrade : _needs->levelUpgradeSaveLoader.GetAllUpgrades()._levelUpgrades)
        if (RequiredPower(*upgrade) > 0) _targets.push_back(upgrade.get());
    LoadRecord(_needs->prefsManager, PrefKeys::LevelRecordUnlocker, _savedData);
    // A record of another length can't be matched to the targets, so all of them start locked
    // again.
    if (_savedData.RecordsData.size() != _targets.size()) _savedData.RecordsData.assign(_targets.size(), false);
    _lifetime.Add(game.LevelUpped.Subscribe(forget));
}

// Multiplied before dividing, and rounded down: of 250 power a share of 30 asks for 7500 / 100 =
// 75. A share over 100 counts as 100.
int UpgradeLocks::RequiredPower(const BaseLevelUpgrade& upgrade) const {
    return _mostPower * std::min(upgrade.PowerShare(), 100) / 100;
}

bool UpgradeLocks::IsEnoughPower(const BaseLevelUpgrade& upgrade) const {
    return _needs->metaInventory.CurrentPower().Get() >= RequiredPower(upgrade);
}

// What isn't among the targets is never locked.
bool UpgradeLocks::IsLocked(const BaseLevelUpgrade& upgrade) const {
    const auto target = std::ranges::find(_targets, &upgrade);
    return target != _targets.end() && !_savedData.RecordsData[static_cast<std::size_t>(target - _targets.begin())];
}

void UpgradeLocks::SetLocked(const BaseLevelUpgrade& upgrade, bool isLocked) {
    // Saves only when the flag changes.
    if (IsLocked(upgrade) == isLocked) return;
    const auto target = std::ranges::find(_targets, &upgrade) - _targets.begin();
    _savedData.RecordsData[static_cast<std::size_t>(target)] = !isLocked;
    SaveRecord(_needs->prefsManager, PrefKeys::LevelRecordUnlocker, _savedData);
}
