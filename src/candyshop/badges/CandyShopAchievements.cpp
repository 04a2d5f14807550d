/*
 * Keeps the player's event badges and the mark that there are new ones. Construct loads both from
 * the preferences, and the other methods work on the copies in memory and write changes back.
 * GrantAchievement reports the reward, drops lower badges of the same kind, saves and then raises
 * Granted; MarkAchievementAsSeen clears the mark.
 */
#include "candyshop/badges/CandyShopAchievements.h"

#include <algorithm>

#include "analytics/events/CandyShopEvents.h"
#include "analytics/events/EconomyEvents.h"
#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "config/GameConfig.h"
#include "engine/content/Services.h"
#include "saves/ListWrapper.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<CandyShopAchievements> candyShopAchievementsKind;

namespace PrefKeys {
// These strings are the keys of the saved data: with a changed key, badges that players already
// have would no longer be found.
static const PrefKey<std::string> CandyShopAchievementList{"CandyShopAchievements"};
static const PrefKey<int> CandyShopHaveNewAchievement{"CandyShopHaveNewAchievement"};
} // namespace PrefKeys

void CandyShopAchievements::Construct() {
    ListWrapper<AchievementData> saved;
    LoadRecord(_needs->prefsManager, PrefKeys::CandyShopAchievementList, saved);
    _list = std::move(saved.List);
    _haveNewAchievements.Set(_needs->prefsManager.GetInt(PrefKeys::CandyShopHaveNewAchievement) == 1);
}

const char* MedalOf(AchievementTier tier) {
    // Indexed by the value of the tier, so the order must follow the enum: Gold is 3 and gives
    // "MedalGold", None gives an empty name.
    static constexpr const char* Medals[] = {"", "MedalBronze", "MedalSilver", "MedalGold"};
    return Medals[static_cast<int>(tier)];
}

bool CandyShopAchievements::HasOneOfThisEvent() const {
    const std::string& now = _needs->candyShopProgress.EventStartDate();
    // Compares the start date alone, so a badge of any difficulty or level type counts.
    return std::ranges::find(_list, now, &AchievementData::_eventStartTime) != _list.end();
}

void CandyShopAchievements::GrantAchievement(AchievementTier tier) {
    static constexpr const char* Source = "CandyShopEvent";
    // Reported before the comparison below, so a reward is logged even when the badge isn't kept.
    _needs->economyEvents.OnReward(Source, _needs->candyShopEvents.EventId(), "Badge", 1, tier, -1);
    const AchievementData granted{tier, _needs->candyShopDifficulty.CurrentDifficulty(),
                                  _needs->gameConfig._eventConfig._eventLevelType,
                                  _needs->candyShopProgress.EventStartDate()};
    const auto isLike = [&granted](const AchievementData& badge) {
        return badge._levelType == granted._levelType && badge._difficulty == granted._difficulty &&
               badge._eventStartTime == granted._eventStartTime;
    };
    // A Silver badge after a Gold one of the same event, difficulty and level type ends here:
    // nothing is saved and Granted stays silent. The other way round, Silver is erased below and
    // Gold added.
    if (std::ranges::any_of(_list, [&](const auto& badge) { return isLike(badge) && badge._tier > tier; })) return;
    std::erase_if(_list, [&](const auto& badge) { return isLike(badge) && badge._tier < tier; });
    _list.push_back(granted);

    // Lives until the function returns and so spans both writes, the list and the mark.
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveRecord(_needs->prefsManager, PrefKeys::CandyShopAchievementList, ListWrapper{_list});
    _needs->prefsManager.SetInt(PrefKeys::CandyShopHaveNewAchievement, 1);
    _haveNewAchievements.Set(true);
    Granted.Raise(granted);
}

void CandyShopAchievements::MarkAchievementAsSeen() {
    _haveNewAchievements.Set(false);
    _needs->prefsManager.SetInt(PrefKeys::CandyShopHaveNewAchievement, 0);
}
