/*
 * Decides whether another box may be offered in place of the one just opened. The settings are
 * read from the remote config once, at construction. CanReplace counts boxes of the listed types
 * in the saves and starts a run at every multiple of the frequency; during a run _replacesLeft
 * alone gives the answer, until it is used up or Leave ends it.
 */
#include "rewards/boxes/opening/LootBoxReplaceOffer.h"

#include <algorithm>
#include <boost/describe/enum_from_string.hpp>
#include <sstream>

#include "config/remote/MRemoteConfig.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<std::string> LootboxReplaceBoxesType{"lootbox_replace_boxes_type"};
static const RemoteKey<int> LootboxReplaceFrequency{"lootbox_replace_frequency"};
static const RemoteKey<bool> UseLootboxReplace{"use_lootbox_replace"};
} // namespace RemoteKeys

static const ServiceKind<LootBoxReplaceOffer> lootBoxReplaceOfferKind;

namespace PrefKeys {
static const PrefKey<int> BoxesSinceReplace{"LBS_ReplaceIndex"};
}

static std::vector<LootBoxType> TypesIn(const std::string& list) {
    std::vector<LootBoxType> types;
    std::istringstream names(list);
    // A name has to match an enumerator exactly, spaces included: "small, big" yields small alone.
    for (std::string name; std::getline(names, name, ',');)
        if (LootBoxType type{}; boost::describe::enum_from_string(name.c_str(), type)) types.push_back(type);
    return types;
}

LootBoxReplaceOffer::LootBoxReplaceOffer(const MRemoteConfig& remotes, PrefsManager& prefs)
    : _prefs(prefs),
      _useReplace(remotes.GetBooleanValue(RemoteKeys::UseLootboxReplace)),
      _replaceFrequency(remotes.GetIntValue(RemoteKeys::LootboxReplaceFrequency)),
      _replaceTypes(TypesIn(remotes.GetStringValue(RemoteKeys::LootboxReplaceBoxesType))) {}

bool LootBoxReplaceOffer::CanReplace(LootBoxType type) {
    // The box that starts a run of 3 and its next two replacements get a yes, with 3, 2 and 1
    // left; the third replacement gets a no.
    if (_replacesLeft > 0) return --_replacesLeft > 0;
    if (!_useReplace || std::ranges::count(_replaceTypes, type) == 0) return false;
    const int boxes = _prefs.GetInt(PrefKeys::BoxesSinceReplace) + 1;
    // Saved before the frequency is tested, so a box counts even without an offer; with a
    // frequency of 5, boxes 5 and 10 start a run.
    _prefs.SetInt(PrefKeys::BoxesSinceReplace, boxes);
    if (_replaceFrequency <= 0 || boxes % _replaceFrequency != 0) return false;
    _replacesLeft = ReplacesInARow;
    return true;
}
