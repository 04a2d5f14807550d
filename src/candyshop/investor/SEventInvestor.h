#pragma once
#include "monetisation/investor/SInvestor.h"

class RunningLevel;

// The investor in the candy park: he comes as soon as the first sweet is made, and adds something of his own.
class SEventInvestor : public SInvestor {
public:
    using Super = SInvestor;

private:
    void AwaitStation() override;
    double WithExtras(double reward) const override;
    bool IsInCandyShop() const override { return true; }

    friend Container;
    struct Needs {
        const LevelConfig& levelConfig;
        const RunningLevel& runningLevel;
        const MoreAdsForGoogle& moreAdsForGoogle;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SEventInvestor, (SInvestor), ())
