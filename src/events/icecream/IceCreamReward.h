/*
 * Defines a reward paid in whole ice cream. It raises events of its own kind, by which the ice
 * cream animator picks it out. Copy cuts off fractions, so 2.9 becomes 2.
 */
#pragma once
#include "rewards/Reward.h"

// Ice cream to serve at the stand.
class IceCreamReward : public WholeReward {
public:
    struct Events : RewardEvents::Kind {};

    IceCreamReward() = default;
    IceCreamReward(int amount, GemRewardSource source) {
        _amount = amount;
        _source = source;
    }
    std::string Preview() const override { return "IceCream"; }
    std::unique_ptr<Reward> Copy(double amount) const override {
        return std::make_unique<IceCreamReward>(static_cast<int>(amount), _source);
    }

private:
    const RewardEvents::Kind& Raised(const RewardEvents& events) const override { return events.Of<Events>(); }
};
BOOST_DESCRIBE_STRUCT(IceCreamReward, (WholeReward), ())
