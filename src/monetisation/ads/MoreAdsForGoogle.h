#pragma once
#include "engine/scene/Given.h"

class MRemoteConfig;

// An A/B test: for some players the studio tries out more ads. The remote values say for whom.
class MoreAdsForGoogle {
public:
    static constexpr int InvestorStationIndex = 0, InvestorStationLevel = 7; // when the investor first comes
    static constexpr int InterstitialTimeout = 40;                           // seconds between two ads

    bool Enabled() const;
    int MonetizationLevel() const; // 2: the banner always shows
    bool ForcesBanner() const { return Enabled() && MonetizationLevel() == 2; }

private:
    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
    };
    Given<Needs> _needs;
};
