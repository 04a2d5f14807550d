#pragma once
#include "rewards/Reward.h"

enum class AllProfitMultiplierRewardSource { // as reports name them
    none,
    season_event_main_screen,
    season_event_exchange_shop,
    season_event_shop
};
BOOST_DESCRIBE_ENUM(AllProfitMultiplierRewardSource, none, season_event_main_screen, season_event_exchange_shop,
                    season_event_shop)

// One of the shop's gem offers, as a gift.
class AllProfitMultiplierReward : public Reward {
public:
    struct Events {
        Signal<float, RewardGrant> EventRewardApplied; // the multiplier of the offer
    };

    float _shopGemOffer = 2; // its multiplier
    AllProfitMultiplierRewardSource _source = AllProfitMultiplierRewardSource::none;

    void CheckSettings(const ContentCheck& check) const;
    std::string Source() const override;
    std::string Description() const override;
    std::string Preview() const override { return "AllProfitMultiplier"; }
    std::unique_ptr<Reward> Copy(double amount) const override;
    void Apply(RewardEvents& events, const Object&, const Occasion& occasion) const override {
        ApplyImmediate(events, occasion); // nothing flies
    }
    void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const override;
};
BOOST_DESCRIBE_STRUCT(AllProfitMultiplierReward, (Reward), (_shopGemOffer, _source))
