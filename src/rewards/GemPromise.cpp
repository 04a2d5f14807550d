#include "rewards/GemPromise.h"

#include <algorithm>

#include "economy/boosters/MBoosters.h"
#include "engine/content/Services.h"

static const ServiceKind<GemPromise> gemPromiseKind;

static bool IsGems(const Reward& reward) { return dynamic_cast<const GemsReward*>(&reward); }

void GemPromise::Construct(MBoosters& boosters) {
    const BoosterBase& doubler = boosters.GetBooster(BoosterType::GemMultiplier);
    const auto update = [this, &doubler] { _times.Set(doubler.Active() ? 2 : 1); };
    update();
    _lifetime.Add(doubler.StateChanged.Subscribe(update));
}

Subscription GemPromise::Follow(const Reward& reward, std::function<void(const std::string&)> show,
                                Described as) const {
    if (!IsGems(reward)) {
        show((reward.*as)());
        return {};
    }
    const std::shared_ptr<const Reward> gems = reward.Copy(reward.Amount()); // which may be shown for longer than it is
    return _times.Subscribe([this, gems, show = std::move(show), as](int) { show((*AsPaidNow(*gems).*as)()); });
}

std::unique_ptr<Reward> GemPromise::AsPaidNow(const Reward& reward) const {
    return reward.Copy(IsGems(reward) ? reward.Amount() * _times.Get() : reward.Amount());
}

double GemPromise::Credited(double gems) const {
    return WholeReward::Whole(gems * std::max(_times.Get(), _leastTimes));
}

GemPromise::Kept::Kept(GemPromise& promise, int times)
    : _promise(promise), _leastBefore(std::exchange(promise._leastTimes, std::max(promise._leastTimes, times))) {}
