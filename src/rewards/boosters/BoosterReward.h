#pragma once
#include "economy/boosters/BoosterType.h"
#include "rewards/Reward.h"

// Something to keep, and to use when it pays most.
class BoosterReward : public Reward {
public:
    struct Events {
        Signal<BoosterType, int> EventRewardAppliedImmediate;
    };

    BoosterType _type = BoosterType::GemMultiplier;
    std::string _source;

    BoosterReward() = default;
    BoosterReward(double amount, BoosterType type) : _type(type) { _amount = amount; }

    std::string Source() const override { return _source; }
    std::string Description() const override { return "x" + Reward::Description(); }
    std::string Preview() const override;
    std::unique_ptr<Reward> Copy(double amount) const override {
        return std::make_unique<BoosterReward>(amount, _type);
    }
    void Apply(RewardEvents& events, const Object&, const Occasion& occasion) const override {
        ApplyImmediate(events, occasion); // nothing flies
    }
    void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const override;
};
BOOST_DESCRIBE_STRUCT(BoosterReward, (Reward), (_type, _source))
