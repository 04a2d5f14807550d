#include "rewards/IRewardProvider.h"

#include "rewards/RewardEvents.h"

IRewardProvider::~IRewardProvider() {
    if (_receivers) _receivers->Remove(*this);
}

void IRewardProvider::ReceiveIn(const Scene& scene, const RewardEvents& events) {
    _receivers = &events.Receivers;
    _receivers->Add(*this, scene);
}
