#pragma once
#include "rewards/RewardAnimator.h"

class EconomyEvents;
class MHybridEvent;

// Lets ice cream fly to the counter of the window in front, or to the stand's button on the main screen.
class IceCreamRewardAnimator : public RewardAnimator {
public:
    using Super = RewardAnimator;

private:
    const RewardEvents::Kind& Kind(const RewardEvents& events) const override;
    Rect* Target() const override;
    void OnApplied(const RewardGrant& grant) override;
    void OnAppliedImmediate(const RewardGrant& grant) override { Report("iceCream", grant); }
    void Add(double amount) override;
    void AddCurrency(double amount, const CurrencyFlyAnimation& flight) override;
    void OnShown(int icons, const CurrencyFlyAnimation& flight) override;

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        EconomyEvents& economyEvents;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(IceCreamRewardAnimator, (RewardAnimator), ())
