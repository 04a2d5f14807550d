#include "rewards/GemPromise.h"

#include "economy/boosters/MBoosters.h"
#include "rewards/Reward.h"

double GemsDue(double amount, MBoosters& boosters) {
    return boosters.GetBooster(BoosterType::GemMultiplier).Active() ? WholeReward::Whole(2 * amount) : amount;
}

std::string PromiseOf(const Reward& reward, MBoosters& boosters) {
    if (!dynamic_cast<const GemsReward*>(&reward)) return reward.Description();
    return reward.Copy(GemsDue(reward.Amount(), boosters))->Description();
}
