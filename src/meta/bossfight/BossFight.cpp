/*
 * Settles a pitch on the saved state: counts attempts, compares strengths and, on a win, moves the
 * progress on. Winning and paying are separate steps joined by a saved record, which Fight writes
 * and PayOwedReward deletes and pays, so the debt lives in the save and not in this object. Open
 * belongs before Fight, because the attempt number that Fight reports is the one Open counted up.
 */
#include "meta/bossfight/BossFight.h"

#include "analytics/events/MetaEvents.h"
#include "engine/content/Services.h"
#include "meta/balance/CoreLevel.h"
#include "meta/balance/IdleRunningBalance.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/bossfight/BossFightBalance.h"
#include "meta/running/DashAnalytics.h"
#include "meta/running/IdleRunningProgress.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

namespace PrefKeys {
static const PrefKey<int> BossFightAttempts{"Boss_fight_attempt_key"};
static const PrefKey<std::string> BossFightOwedReward{"Boss_fight_owed_reward"};
} // namespace PrefKeys

static const ServiceKind<BossFight> bossFightKind;

// Both values are fixed at the win, because the progress has moved on by the time the reward is
// paid.
struct OwedBossReward {
    int Level = 0; // the runner level whose boss gives it
    double Amount = 0;
};
BOOST_DESCRIBE_STRUCT(OwedBossReward, (), (Level, Amount))

void BossFight::Open() {
    PrefsManager& prefs = _needs->prefsManager;
    const PrefsManager::Batch together(prefs);
    prefs.SetInt(PrefKeys::BossFightAttempts, prefs.GetInt(PrefKeys::BossFightAttempts) + 1);
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    _needs->dashAnalytics.OnLevelStageStarted(progress.CurrentLevel().Get(), progress.Stage().Get() + 1);
}

double BossFight::BossStrength() const {
    return BossFightBalance::GetBossStrength(_needs->metaConfig, _needs->idleRunningProgress.InnerLevel().Get(),
                                             GetCoreLevel(_needs->prefsManager));
}

std::unique_ptr<Reward> BossFight::RewardNow() const {
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    const Reward& reward = _needs->bossFightConfig.GetReward(progress.CurrentLevel().Get());
    // Works on a copy, so that setting the calculated amount leaves the config's own reward as it
    // is.
    std::unique_ptr<Reward> now = reward.Copy(reward.Amount());
    if (auto* coins = dynamic_cast<InvestCoinReward*>(now.get()))
        coins->SetCalculatedReward(
            IdleRunningBalance::GetBossReward(progress.InnerLevel().Get(), GetCoreLevel(_needs->prefsManager)));
    return now;
}

bool BossFight::Fight(const Cards& cards) {
    PrefsManager& prefs = _needs->prefsManager;
    IdleRunningProgress& progress = _needs->idleRunningProgress;
    // Without cards, or before the run is completed, nothing happens: no payment, no event, no
    // change of progress.
    if (cards.empty() || !progress.IsLevelCompleted().Get()) return false;
    // The record has room for one reward, so an older debt is paid before a new win could
    // overwrite it.
    PayOwedReward();
    const PrefsManager::Batch together(prefs);
    const int level = progress.CurrentLevel().Get();
    // Equal strength is enough to win.
    const bool isWon = BossFightBalance::GetPlayerStrength(cards) >= BossStrength();
    _needs->metaEvents.OnBossFightClicked(level + 1, prefs.GetInt(PrefKeys::BossFightAttempts), isWon);
    if (!isWon) return false;
    _needs->dashAnalytics.OnLevelStageEnded(level, progress.Stage().Get() + 1);
    _needs->dashAnalytics.Reset();
    // Has to come before IncreaseLevel, since RewardNow reads the current levels to choose the
    // reward and work out its amount.
    SaveRecord(prefs, PrefKeys::BossFightOwedReward, OwedBossReward{level, RewardNow()->Amount()});
    progress.IncreaseLevel();
    // The next boss's first Open then counts attempt 1.
    prefs.SetInt(PrefKeys::BossFightAttempts, 0);
    return true;
}

std::unique_ptr<Reward> BossFight::OwedReward() const {
    OwedBossReward owed;
    if (!LoadRecord(_needs->prefsManager, PrefKeys::BossFightOwedReward, owed)) return nullptr;
    // A negative level in the save would become a huge unsigned number in GetReward and pick an
    // unrelated entry.
    return _needs->bossFightConfig.GetReward(std::max(owed.Level, 0)).Copy(owed.Amount);
}

void BossFight::PayOwedReward(const Object* from) {
    const std::unique_ptr<Reward> owed = OwedReward();
    if (!owed) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    // Deleted before giving, so that another call, even one set off by Give, finds no record and
    // returns.
    _needs->prefsManager.DeleteKey(PrefKeys::BossFightOwedReward);
    owed->Give(_needs->rewardEvents, from, {});
}
