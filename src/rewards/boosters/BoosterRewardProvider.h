#pragma once
#include "engine/reactive/Subscription.h"
#include "rewards/IRewardProvider.h"

class MBoosters;
class Scene;
struct RewardEvents;

// Puts boosters that were given in the park into stock.
class BoosterRewardProvider : public IRewardProvider {
public:
    static constexpr bool IsPerScene = true;

    BoosterRewardProvider(const Scene& scene, const RewardEvents& rewardEvents, MBoosters& boosters);

    void ForceClear() override { Unsubscribe(); }
    void Subscribe() override;
    void Unsubscribe() override { _subscriptions.Clear(); }

private:
    const RewardEvents& _rewardEvents;
    MBoosters& _boosters;
    Subscriptions _subscriptions;
};
