/*
 * Keeps a saved note of the last star level that was paid for, and pays the levels above it one by
 * one. Begin brings the note in line with the park, Next names the level that is due, and Take
 * moves the note on and gives the money.
 */
#include "progression/stars/ZoneRewards.h"

#include <algorithm>

#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "rewards/Reward.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ServiceKind<ZoneRewards> zoneRewardsKind;

// Each kind of park counts its own.
std::string ZoneRewards::Key() const {
    return PrefKeys::RewardedStarsLevel + std::string(_needs->additionalLevelKey.Key());
}

void ZoneRewards::Begin() const {
    const int reached = _needs->levelStats.StarsLevel.Get();
    // Without a note, the levels reached so far count as paid. A note of 5 in a park at 0 falls to
    // 0; a note of 1 at level 3 stays, so 2 and 3 are still due.
    const int rewarded = _needs->prefsManager.GetInt(Key(), reached);
    _needs->prefsManager.SetInt(Key(), std::min(rewarded, reached));
}

int ZoneRewards::LastTaken() const { return _needs->prefsManager.GetInt(Key()); }

int ZoneRewards::Next() const {
    const int next = LastTaken() + 1;
    return next <= _needs->levelStats.StarsLevel.Get() ? next : 0;
}

double ZoneRewards::Money(int level) const {
    const auto& zones = _needs->mGame.LevelNow().LevelProgression()->_buildingUnlockDatas;
    // Needs at least one zone; levels past the end use the last.
    const auto& zone = zones[std::min(static_cast<std::size_t>(level), zones.size() - 1)];
    return zone.LevelProgressionBuildingInfos.front()->BuildingInfo->BuildingComponent->NextUpgradeCost() / 5;
}

// In one write: who is gone a moment later has the money, and has it once.
void ZoneRewards::Take(int level, int times, const Object* coinsFrom) const {
    // Next gives 0 when nothing is due, so 0 has to be refused by itself. A second call for the
    // same level fails the comparison.
    if (level == 0 || level != Next()) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(Key(), level);
    Taken.Raise(level);
    if (times > 0) MoneyReward(Money(level) * times).Give(_needs->rewardEvents, coinsFrom, {});
}
