/*
 * Reads the remote switches once, at construction, and then answers from what it read. The count
 * of upgrades is in the prefs, so it outlives this object, and it moves only while the popup kind
 * is chosen.
 */
#include "outfits/popups/OutfitLevelBonus.h"

#include "config/remote/MRemoteConfig.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<int> LevelBonusExtraLevelFrequency{"level_bonus_extra_level_frequency"};
static const RemoteKey<int> TypeLevelBonus{"type_level_bonus"};
static const RemoteKey<bool> UseLevelBonus{"use_level_bonus"};
} // namespace RemoteKeys

namespace PrefKeys {
static const PrefKey<int> ExtraLevelCounter{"UOUP_ExtraCounter"};
}

OutfitLevelBonus::OutfitLevelBonus(const MRemoteConfig& remotes, PrefsManager& prefs) : _prefs(prefs) {
    if (!remotes.GetBooleanValue(RemoteKeys::UseLevelBonus)) return;
    const int type = remotes.GetIntValue(RemoteKeys::TypeLevelBonus);
    // Any other number leaves the bonus off, so no value outside the enum gets in.
    if (type == 1 || type == 2) _type = static_cast<ExtraLevelType>(type);
    _frequency = remotes.GetIntValue(RemoteKeys::LevelBonusExtraLevelFrequency);
}

bool OutfitLevelBonus::CountUpgrade() const {
    if (_type != ExtraLevelType::Popup) return false;
    const int count = _prefs.GetInt(PrefKeys::ExtraLevelCounter) + 1;
    _prefs.SetInt(PrefKeys::ExtraLevelCounter, count);
    // With a frequency of 3, upgrades 3, 6 and 9 give true. Zero means never, and is tested first
    // because a remainder by zero is undefined.
    return _frequency != 0 && count % _frequency == 0;
}
