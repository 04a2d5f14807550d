#include "rewards/GemPromise.h"

#include "economy/boosters/MBoosters.h"
#include "rewards/Reward.h"

static bool IsGems(const Reward& reward) { return dynamic_cast<const GemsReward*>(&reward); }

double GemsDue(double amount, MBoosters& boosters) {
    return boosters.GetBooster(BoosterType::GemMultiplier).Active() ? WholeReward::Whole(2 * amount) : amount;
}

std::string PromiseOf(const Reward& reward, MBoosters& boosters) {
    return IsGems(reward) ? reward.Copy(GemsDue(reward.Amount(), boosters))->Description() : reward.Description();
}

Subscription FollowPromise(const Reward& reward, MBoosters& boosters, std::function<void(const std::string&)> show) {
    show(PromiseOf(reward, boosters));
    if (!IsGems(reward)) return {};
    const std::shared_ptr<const Reward> gems = reward.Copy(reward.Amount()); // which may be shown for longer than it is
    return boosters.GetBooster(BoosterType::GemMultiplier).StateChanged.Subscribe([gems, &boosters, show] {
        show(PromiseOf(*gems, boosters));
    });
}
