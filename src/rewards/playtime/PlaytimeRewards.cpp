#include "rewards/playtime/PlaytimeRewards.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <limits>

#include "engine/content/Services.h"
#include "engine/frame/Task.h"
#include "engine/world/Application.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"

static void CheckRewards(ContentCheck& check, const std::string& name) {
    std::vector<PlaytimeReward> rewards;
    check.templates.ReadInto(rewards, name);
    const bool ascends = std::ranges::is_sorted(rewards, std::less_equal{}, &PlaytimeReward::_time);
    if (rewards.empty() || !ascends) throw ContentError("", "each reward needs more time than the one before");
}
static const DocumentKind rewardsKind("config/PlaytimeRewards", &CheckRewards);
static const ServiceKind<PlaytimeRewards> playtimeRewardsKind;

namespace PrefKeys {
static const PrefKey<float> ActivityPlaytime{"activity_playtime"};
static const PrefKey<std::string> ActivityLastDate{"activity_last_date"};
static const PrefKey<int> ActivityLastRewardIndex{"activity_last_reward_index"};
} // namespace PrefKeys

void PlaytimeRewards::Construct(Application& application, Templates& templates) {
    templates.ReadInto(_rewards, "config/PlaytimeRewards");
    _lifetime.Add(application.Paused.Subscribe([this](bool isPaused) { isPaused ? SaveTimer() : SetPlayTime(); }));
}

void PlaytimeRewards::Start() {
    SetPlayTime();
    StartRoutine("rewards for playing on", Count());
}

void PlaytimeRewards::OnDestroy() { SaveTimer(); }

Task<> PlaytimeRewards::Count() {
    static constexpr int SavedEvery = 30; // seconds: a crash costs no more
    for (int seconds = 1;; ++seconds) {
        co_await Seconds{1};
        _playTime.Set(_playTime.Get() + 1);
        _currentRewardIndex.Set(GetCurrentRewardIndex(_playTime.Get()));
        if (seconds % SavedEvery == 0) SaveTimer();
    }
}

int PlaytimeRewards::GetCurrentRewardIndex(float playTime) const {
    const auto reached = [playTime](const PlaytimeReward& reward) {
        return playTime > static_cast<float>(reward._time);
    };
    return static_cast<int>(std::ranges::count_if(_rewards, reached)) - 1;
}

int PlaytimeRewards::UnclaimedAmount() const {
    const auto reached = [this](const PlaytimeReward& r) { return _playTime.Get() >= static_cast<float>(r._time); };
    return static_cast<int>(std::ranges::count_if(_rewards, reached)) - (_lastRewardIndex.Get() + 1);
}

double PlaytimeRewards::SecondsToNext() const {
    const auto next = static_cast<std::size_t>(_currentRewardIndex.Get() + 1);
    return next < _rewards.size() ? _rewards[next]._time - _playTime.Get() : std::numeric_limits<double>::infinity();
}

void PlaytimeRewards::SetPlayTime() {
    const PrefsManager& prefs = _needs->prefsManager;
    const auto last = LoadJsonTime(_needs->prefsManager, _needs->clock, PrefKeys::ActivityLastDate);
    const std::chrono::duration<double> away = last ? _needs->clock.Now() - last->moment : Instant::duration(0);
    const bool goesOn = away.count() < LongBreak;
    _playTime.Set(goesOn ? prefs.GetFloat(PrefKeys::ActivityPlaytime) : 0);
    _lastRewardIndex.Set(goesOn ? prefs.GetInt(PrefKeys::ActivityLastRewardIndex, -1) : -1);
    _currentRewardIndex.Set(GetCurrentRewardIndex(_playTime.Get()));
}

void PlaytimeRewards::SaveTimer() const {
    PrefsManager& prefs = _needs->prefsManager;
    const PrefsManager::Batch together(prefs);
    prefs.SetFloat(PrefKeys::ActivityPlaytime, _playTime.Get());
    SaveJsonTime(prefs, _needs->clock, PrefKeys::ActivityLastDate);
    prefs.SetInt(PrefKeys::ActivityLastRewardIndex, _lastRewardIndex.Get());
}

// In one write: killed at any moment, the player has the reward or can still take it.
bool PlaytimeRewards::Collect(int multiplier, const Object* from) {
    if (!RewardAvailable().Get()) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    const int next = _lastRewardIndex.Get() + 1;
    Give(next, multiplier, from);
    _lastRewardIndex.Set(next);
    SaveTimer();
    return true;
}

void PlaytimeRewards::CollectForAd(int index, const Object* from) {
    if (index != _lastRewardIndex.Get() + 1 || !Collect(2, from)) Give(index, 2, from);
}

void PlaytimeRewards::Give(int index, int multiplier, const Object* from) {
    const PlaytimeReward& reward = _rewards[static_cast<std::size_t>(index)];
    reward._gift._reward->Give(
        _needs->rewardEvents, from,
        {.multiplier = multiplier, .sourceType = fmt::format("playtime_activity_{}", reward._time)});
}
