#include "rewards/RewardReceivers.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "rewards/IRewardProvider.h"

std::vector<RewardReceivers::Receiver> RewardReceivers::Of(const Scene* scene) const {
    std::vector<Receiver> its;
    std::ranges::copy_if(_all, std::back_inserter(its), [scene](const Receiver& r) { return r.scene == scene; });
    return its;
}

void RewardReceivers::BringToFront(const Scene& scene) {
    if (_front == &scene) return;
    for (const Receiver& receiver : Of(std::exchange(_front, &scene))) {
        receiver.provider->ForceClear();
        receiver.provider->Unsubscribe();
    }
    for (const Receiver& receiver : Of(_front)) receiver.provider->Subscribe();
}

// Some stop listening with it.
void RewardReceivers::ForceClear() const {
    for (const Receiver& receiver : Of(_front)) {
        receiver.provider->ForceClear();
        receiver.provider->Unsubscribe();
        receiver.provider->Subscribe();
    }
}

void RewardReceivers::Add(IRewardProvider& provider, const Scene& scene) {
    if (Of(&scene).empty()) BringToFront(scene);
    _all.push_back({&provider, &scene});
    if (_front == &scene) provider.Subscribe();
}

void RewardReceivers::Remove(const IRewardProvider& provider) {
    std::erase_if(_all, [&](const Receiver& receiver) { return receiver.provider == &provider; });
    if (!Of(_front).empty()) return;
    _front = nullptr;
    if (!_all.empty()) BringToFront(*_all.back().scene);
}
