#include "progression/zones/ZoneRewards.h"

#include <algorithm>

#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "park/game/MGame.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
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
    const int rewarded = _needs->prefsManager.GetInt(Key(), reached);
    _needs->prefsManager.SetInt(Key(), std::min(rewarded, reached));
}

int ZoneRewards::Next() const {
    const int next = _needs->prefsManager.GetInt(Key()) + 1;
    return next <= _needs->levelStats.StarsLevel.Get() ? next : 0;
}

double ZoneRewards::Money(int level) const {
    return _needs->mGame.CurrentLevel.Get()->LevelProgression()->GetZoneReward(level);
}

// In one write: who is gone a moment later has the money, and has it once.
void ZoneRewards::Take(int level, int times, const Object* coinsFrom) const {
    if (level == 0 || level != Next()) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(Key(), level);
    if (times > 0) MoneyReward(Money(level) * times).Give(_needs->rewardEvents, coinsFrom, {});
}
