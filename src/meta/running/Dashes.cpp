/*
 * Moves the runner by single dashes, which are bought, earned by an ad or kept from before. Begin,
 * Buy and OnRewardSeen each open a batch of the prefs, settle what the dashes cost or use up, and
 * then call Run for each one. Run pays, reports, moves the progress and renews the price, in that
 * order.
 */
#include "meta/running/Dashes.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/Services.h"
#include "meta/running/DashAnalytics.h"
#include "meta/running/DashBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/running/RewardedDashAttemptController.h"
#include "park/saving/LevelStatsLoadSaver.h"
#include "saves/PrefsManager.h"

static const ServiceKind<Dashes> dashesKind;

int Dashes::SubStages() const {
    return _needs->dashBalance.GetSubStageAmount(_needs->idleRunningProgress.AllStage().Get());
}

int Dashes::GetLeft() const {
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    if (progress.IsLevelCompleted().Get()) return 0;
    // With 5 stages of 4 sub-stages, at stage 2 and sub-stage 1, (5 - 2) * 4 - 1 = 11 are left.
    return (_needs->dashBalance.StageAmount() - progress.Stage().Get()) * SubStages() - progress.SubStage().Get();
}

void Dashes::Begin() {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->idleCurrencyController.Start();
    _needs->dashBalance.UpdateAccelerationPrice();
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    _needs->dashAnalytics.OnLevelStageStarted(progress.CurrentLevel().Get(), progress.Stage().Get());
    // Fixed before the loop, since each Run lowers what is left. Dashes beyond the end of this run
    // stay kept.
    const int kept = std::min(progress.RewardedDashLeft().Get(), GetLeft());
    _needs->idleRunningProgress.IncreaseRewardDashed(-kept);
    for (int i = 0; i < kept; ++i) Run();
}

bool Dashes::Buy() {
    const double price = _needs->dashBalance.GetNextPrices(1);
    Reactive<double>& money = _needs->levelStats.Money;
    // Both checks come before the first write, so a refusal changes nothing.
    if (GetLeft() <= 0 || !DoubleConverter::Covers(money.Get(), price)) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    // The floor keeps money from going below zero should Covers accept a sum a little short of the
    // price.
    money.Set(std::max(money.Get() - price, 0.));
    _needs->levelStatsLoadSaver.Save();
    Run();
    return true;
}

void Dashes::OnRewardSeen() {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->rewardedDashAttemptController.OnSeen();
    // With 1 dash left in the run, one runs now and 3 - 1 = 2 are kept.
    const int now = std::min(GetLeft(), AmountForAd);
    _needs->idleRunningProgress.IncreaseRewardDashed(AmountForAd - now);
    for (int i = 0; i < now; ++i) Run();
}

// What it pays lies on the road before anybody hears that the runner is there.
void Dashes::Run() {
    IdleRunningProgress& progress = _needs->idleRunningProgress;
    const DashBalance& balance = _needs->dashBalance;
    // Read before PassSubStage moves the progress, because the report of the ended stage needs the
    // old values.
    const int level = progress.CurrentLevel().Get(), stage = progress.Stage().Get(), subStages = SubStages();
    // With 4 sub-stages the dash made at sub-stage 3 ends the stage, as 3 + 1 >= 4.
    const bool endsStage = progress.SubStage().Get() + 1 >= subStages;
    _needs->idleCurrencyController.GrantOnRoad(balance.GetSubStageReward(), endsStage ? balance.GetStageReward() : 0);
    if (endsStage) _needs->dashAnalytics.OnLevelStageEnded(level, stage);
    progress.PassSubStage(balance.StageAmount(), subStages);
    if (endsStage) _needs->dashAnalytics.OnLevelStageStarted(level, progress.Stage().Get());
    // Comes after the move, since the price is taken from the progress.
    _needs->dashBalance.UpdateAccelerationPrice();
}
