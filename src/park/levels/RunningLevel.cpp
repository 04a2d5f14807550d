/*
 * Settles which balance, upgrade list, looks and pictures hold for one park, from its
 * configuration, the remote flags and the player's progress. Construct chooses the balance and the
 * upgrade document once and loads the shared pictures; it has to run before Balance or
 * LevelUpgradesConfig, which dereference what it sets. Looks, pictures and the highest building
 * level are worked out anew at each call.
 */
#include "park/levels/RunningLevel.h"

#include "candyshop/difficulty/DifficultySavedData.h"
#include "config/BuildingSkinsConfig.h"
#include "config/GameConfig.h"
#include "config/prices/BalanceConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"

namespace RemoteKeys {
static const RemoteKey<bool> FirstSkinIsFree{"first_skin_is_free"};
static const RemoteKey<bool> UseCandyEventCustomSettings{"use_candy_event_custom_settings"};
static const RemoteKey<bool> UseEasierLevelUpgradeBalanceToOther{"use_easier_level_upgrade_balance_to_other"};
} // namespace RemoteKeys

static const DocumentKind picturesKind("config/StationPictures", &ReadAs<std::map<StationType, PictureName>>);

RunningLevel::RunningLevel(bool isEvent, bool useMeta) : IsEvent(isEvent), UseMeta(useMeta) {}
RunningLevel::~RunningLevel() = default;

void RunningLevel::Construct() {
    const GameConfig& game = _needs->gameConfig;
    const MRemoteConfig& remotes = _needs->mRemoteConfig;
    // An event's prices follow its settings and the difficulty; UseMeta counts only for the other
    // parks.
    if (IsEvent)
        _balance = std::make_unique<EventBalanceConfig>(
            game.EventPrices, GetSettings(), GetPriceMultiplier(GetDifficultyExternally(_needs->prefsManager)));
    else
        _balance = std::make_unique<BalanceConfig>(game.Prices, remotes, _needs->gameStats, UseMeta);
    // Points into the park's LevelConfig, as ChooseLevelUpgrades returns references to its
    // members, so that configuration must outlive this object.
    _levelUpgradesConfig = &ChooseLevelUpgrades();
    _needs->templates.ReadInto(_stationPictures, "config/StationPictures");
}

const EventBalanceSettings& RunningLevel::GetSettings() const {
    const GameConfig& game = _needs->gameConfig;
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseCandyEventCustomSettings) ? game._customSettings
                                                                                          : game._baseSettings;
}

// From the most special list to the plainest: an event's own, the new quests' at level number 0, a
// shorter or easier one by remote flag, then the normal one. An empty special list is passed over.
const std::string& RunningLevel::ChooseLevelUpgrades() const {
    const LevelConfig& park = _needs->levelConfig;
    const MRemoteConfig& remotes = _needs->mRemoteConfig;
    const int index = _needs->gameConfig.GetRawIndex(park);
    if (IsEvent) return park._levelUpgradesConfig;
    if (remotes.GetBooleanValue(RemoteKeys::UseFtueNewQuests) && !park._ftueNewQuestsLevelUpgradesConfig.empty() &&
        _needs->gameStats.LevelNumber() == 0)
        return park._ftueNewQuestsLevelUpgradesConfig;
    // Once this branch is taken, the easier list is out of the question: at index 1 with the flag
    // on and no short list, the choice falls to the normal one at the end, even if the easier flag
    // is on too.
    if (index == 1 && remotes.GetBooleanValue(RemoteKeys::UseShortLevelUpgradeBalanceToSecond)) {
        const std::string& shortList = Variant(park._tutorialShortLevelUpgradesConfig,
                                               park._shortLevelUpgradesConfigMeta, park._shortLevelUpgradesConfig);
        if (!shortList.empty()) return shortList;
    } else if (remotes.GetBooleanValue(index == 0 ? RemoteKeys::UseEasierLevelUpgradeBalanceToFirst
                                                  : RemoteKeys::UseEasierLevelUpgradeBalanceToOther)) {
        const std::string& easierList = Variant(park._tutorialEasierLevelUpgradesConfig,
                                                park._easierLevelUpgradesConfigMeta, park._easierLevelUpgradesConfig);
        if (!easierList.empty()) return easierList;
    }
    return Variant(park._tutorialLevelUpgradesConfig, park._levelUpgradesConfigMeta, park._levelUpgradesConfig);
}

// Without UseMeta, the tutorial and meta lists are ignored. With it, the tutorial's wins at level
// number 0 if there is one, then meta, then base. The result may be empty, which callers take as a
// sign to go on to the next choice.
const std::string& RunningLevel::Variant(const std::string& tutorial, const std::string& meta,
                                         const std::string& base) const {
    if (!UseMeta) return base;
    if (!tutorial.empty() && _needs->gameStats.LevelNumber() == 0) return tutorial;
    return meta.empty() ? base : meta;
}

// For a big park the level must have been made already, since LevelNow throws before that.
int RunningLevel::BuildingMaxLevel() const {
    const LevelConfig& park = _needs->levelConfig;
    return park.IsBigLevel() ? _needs->mGame.LevelNow().LevelProgression()->MaxBuildingsLevel() : park._buildingMaxLvl;
}

BuildingSkinsConfig RunningLevel::GetBuildingSkinsConfig(StationType stationType) const {
    const std::string* document = _needs->levelConfig.GetBuildingSkinsConfig(stationType);
    if (!document) return {};
    BuildingSkinsConfig looks;
    _needs->templates.ReadInto(looks, *document);
    // The remote flag overrides what the document says of its first skin, and the document must
    // list at least one.
    looks._skins.front().IsFree = _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::FirstSkinIsFree);
    return looks;
}

std::string RunningLevel::PictureOf(StationType station, int look) const {
    const std::vector<SkinData> looks = GetBuildingSkinsConfig(station)._skins;
    // A negative look turns into a huge index: -1 becomes the largest size_t, fails the comparison
    // and leads to the station's general picture, just as a look past the end does.
    if (const auto chosen = static_cast<std::size_t>(look); chosen < looks.size())
        return "models/" + looks[chosen].Preview.name;
    // The park's own pictures come first, so an entry there hides the shared one for the same
    // station.
    for (const auto* pictures : {&_needs->levelConfig._stationPictures, &_stationPictures})
        if (const auto picture = pictures->find(station); picture != pictures->end()) return picture->second.name;
    return {};
}
