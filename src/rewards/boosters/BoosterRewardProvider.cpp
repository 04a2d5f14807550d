#include "rewards/boosters/BoosterRewardProvider.h"

#include "economy/boosters/MBoosters.h"
#include "engine/content/Services.h"
#include "rewards/boosters/BoosterReward.h"

static const ServiceKind<BoosterRewardProvider> boosterRewardProviderKind;

BoosterRewardProvider::BoosterRewardProvider(const Scene& scene, const RewardEvents& rewardEvents, MBoosters& boosters)
    : _rewardEvents(rewardEvents), _boosters(boosters) {
    ReceiveIn(scene, rewardEvents);
}

void BoosterRewardProvider::Subscribe() {
    _subscriptions.Clear();
    _subscriptions.Add(_rewardEvents.Of<BoosterReward::Events>().EventRewardAppliedImmediate.Subscribe(
        [this](BoosterType type, int amount) { _boosters.AddBooster(type, amount); }));
}
