#pragma once
#include "rewards/Reward.h"

enum class InvestCoinSource { none, boss_fight, popup_closing, popup_rewarded, popup_gems }; // reports tell the names
BOOST_DESCRIBE_ENUM(InvestCoinSource, none, boss_fight, popup_closing, popup_rewarded, popup_gems)

// Money of Wharf Street. Where a boss gives it, it is worth so many times what the run pays.
class InvestCoinReward : public Reward, public ICalculatableReward {
public:
    struct Events {
        RewardEvents::Kind InvestCoins;
    };

    float _secondsToReward = 0;
    InvestCoinSource _source = InvestCoinSource::none;

    InvestCoinReward() = default;
    InvestCoinReward(double amount, InvestCoinSource source) : _source(source) { _amount = amount; }

    std::string Source() const override;
    std::string Description() const override;
    std::string Preview() const override { return "InvestCoins"; }
    std::unique_ptr<Reward> Copy(double amount) const override;
    void SetCalculatedReward(double amount) override { _amount = static_cast<double>(_secondsToReward) * amount; }
    void Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const override;
    void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const override;

private:
    RewardGrant Grant(const Occasion& occasion) const;
};
BOOST_DESCRIBE_STRUCT(InvestCoinReward, (Reward), (_secondsToReward, _source))

// Pay for researches. However it is given, nobody gets twice as many.
class BusinessBooksReward : public Reward {
public:
    struct Events {
        Signal<int> Given;
    };

    BusinessBooksReward() = default;
    explicit BusinessBooksReward(double amount) { _amount = amount; }

    std::string Source() const override { return ""; }
    std::string Preview() const override { return "BusinessBooks"; }
    std::unique_ptr<Reward> Copy(double amount) const override { return std::make_unique<BusinessBooksReward>(amount); }
    void Apply(RewardEvents& events, const Object&, const Occasion& occasion) const override {
        ApplyImmediate(events, occasion); // nothing flies
    }
    void ApplyImmediate(RewardEvents& events, const Occasion&) const override {
        events.Of<Events>().Given.Raise(WholeReward::Whole(_amount));
    }
};
BOOST_DESCRIBE_STRUCT(BusinessBooksReward, (Reward), ())
