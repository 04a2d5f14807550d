#include "progression/quests/track/LevelQuestReward.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "config/LevelConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "saves/PrefsManager.h"

static const ServiceKind<LevelQuestReward> levelQuestRewardKind;

void LevelQuestReward::OnAwake(int maxQuestsAmount, const Reactive<int>& gotRewardQuestAmount) {
    _gotRewardQuestAmount = &gotRewardQuestAmount;
    _needs->levelQuestRewardProgress.OnAwake(maxQuestsAmount);
}

// In single precision, as players know the steps.
int LevelQuestReward::ThresholdOf(std::size_t step, std::size_t steps, int quests) {
    const float share = 1 / static_cast<float>(steps);
    return static_cast<int>(std::nearbyint(share * static_cast<float>(quests) * static_cast<float>(step + 1)));
}

LevelQuestRewardState LevelQuestReward::StateOf(std::size_t step) const {
    if (Progress().CurrentData().RewardSavedData.at(step)) return LevelQuestRewardState::Completed;
    return IsCurrentRewards() && _gotRewardQuestAmount->Get() < ThresholdOf(step) ? LevelQuestRewardState::Locked
                                                                                  : LevelQuestRewardState::Available;
}

// In one write: killed at any moment, the player has the reward or can still take it.
bool LevelQuestReward::Claim(std::size_t step, const Object* from) {
    if (step >= Steps() || StateOf(step) != LevelQuestRewardState::Available) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    const Reward& reward = RewardOf(step);
    if (dynamic_cast<const MoneyReward*>(&reward))
        MoneyReward(GetMoneyReward()).Give(_needs->rewardEvents, from, {});
    else
        reward.Give(_needs->rewardEvents, from, {});
    _needs->levelQuestRewardProgress.OnRewardGot(step);
    RewardGot.Raise();
    return true;
}

// It pays three levels of a building that is behind, the cheapest of them.
double LevelQuestReward::GetMoneyReward() const {
    const int top = _needs->mGame.LevelNow().LevelProgression()->MaxBuildingsLevel();
    const bool isAllAtTop = std::ranges::all_of(_needs->levelConfig._stationSequence, [&](StationType type) {
        return _needs->levelStats.Station(type).UpgradedLevelNumber.Get() == top;
    });
    return isAllAtTop ? GetMoney(StationType::Reception, true) : FindMinMoney();
}

double LevelQuestReward::FindMinMoney() const {
    static constexpr int MaxNumber = 3; // levels below the top that are told apart; whoever is farther is alike
    const auto& sequence = _needs->levelConfig._stationSequence;
    const auto active = std::min(static_cast<std::size_t>(_needs->mGame.ActiveStations.Get()), sequence.size());
    int farthest = -1;
    double least = 0;
    for (std::size_t i = 0; i < active; ++i) {
        const int level = _needs->levelStats.Station(sequence[i]).UpgradedLevelNumber.Get();
        const int distance = std::clamp(_needs->levelStats.BuildingMaxLevel.Get() - level, 0, MaxNumber);
        const double money = GetMoney(sequence[i], false);
        if (distance < farthest || (distance == farthest && money >= least)) continue;
        farthest = distance;
        least = money;
    }
    return farthest < 0 ? GetMoney(StationType::Reception, true) : least;
}

double LevelQuestReward::GetMoney(StationType stationType, bool excludeUnlock) const {
    static constexpr int PaidLevels = 3;
    const int level = _needs->levelStats.Station(stationType).UpgradedLevelNumber.Get();
    return ICalculatableReward::CalculateReward(stationType, _needs->levelConfig,
                                                excludeUnlock ? std::max(level, 1) : level, PaidLevels,
                                                _needs->runningLevel.Balance(), _needs->gameStats.LevelNumber());
}
