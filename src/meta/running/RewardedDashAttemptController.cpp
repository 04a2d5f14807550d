/*
 * Keeps the number of dashes left and the moment the first of them was used, and writes both
 * through PrefsManager so that they outlast the session. OnSeen takes one off and, from a full
 * count, starts the cooldown. Construct takes the cooldown up again when the saved count is below
 * the full one. ResetInTime waits for its end and fills the count up.
 */
#include "meta/running/RewardedDashAttemptController.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

namespace PrefKeys {
static const PrefKey<int> RewardedDashAttempt{"RewardedDash_Attempt"};
static const PrefKey<std::string> RewardedDashFirstOpen{"RewardedDash_FirstOpenDate"};
} // namespace PrefKeys

static const ServiceKind<RewardedDashAttemptController> rewardedDashAttemptControllerKind;

void RewardedDashAttemptController::Construct() {
    const int left = _needs->prefsManager.GetInt(PrefKeys::RewardedDashAttempt, MaxAttemptAmount);
    // A saved 9 becomes 5 and a saved -2 becomes 0, so the count stays in the range that the
    // comparisons with MaxAttemptAmount rely on.
    _leftAttempts.Set(std::clamp(left, 0, MaxAttemptAmount));
    _firstOpen = LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::RewardedDashFirstOpen);
    if (_leftAttempts.Get() < MaxAttemptAmount)
        _needs->scene.tasks.Start("dashes for ads again", _needs->scene.life.Token(), ResetInTime());
}

void RewardedDashAttemptController::SetLeft(int attempts) {
    _leftAttempts.Set(attempts);
    _needs->prefsManager.SetInt(PrefKeys::RewardedDashAttempt, attempts);
}

void RewardedDashAttemptController::OnSeen() {
    const PrefsManager::Batch together(_needs->prefsManager);
    // Just the step from 5 to 4 stamps the time and starts the task. Later steps share that
    // cooldown, so they neither prolong it nor start a second wait.
    if (_leftAttempts.Get() == MaxAttemptAmount) {
        _firstOpen = _needs->clock.Now();
        SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::RewardedDashFirstOpen);
        _needs->scene.tasks.Start("dashes for ads again", _needs->scene.life.Token(), ResetInTime());
    }
    SetLeft(std::max(_leftAttempts.Get() - 1, 0));
}

Task<> RewardedDashAttemptController::ResetInTime() {
    const Clock& clock = _needs->clock;
    co_await Until{
        [this, &clock] { return clock.Now() >= _firstOpen + ResetAllTimer || IsFromWrongClock(clock, _firstOpen); }};
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.DeleteKey(PrefKeys::RewardedDashFirstOpen);
    SetLeft(MaxAttemptAmount);
}

float RewardedDashAttemptController::TimeBeforeNextReset() const {
    // Six hours after the first dash this gives 18 hours, or 64800. The clamp holds it at 0 once
    // the day is over, and at 86400 if the clock stands before _firstOpen.
    const std::chrono::duration<float> left = _firstOpen + ResetAllTimer - _needs->clock.Now();
    return std::clamp(left.count(), 0.f, std::chrono::duration<float>(ResetAllTimer).count());
}
