#pragma once
#include "engine/scene/Given.h"

class Container;
class IncomeBoosts;
class MIncome;
class MNonConsumables;
class MRemoteConfig;
class MSpeed;
class PrefsManager;

// How much the investor gives, by what the park earns.
class InvestorRewardCalculator {
public:
    int ViewedCount() const;
    int RegisterView(); // returns the new count: none after his special visit

    double CalculateInvestorReward() const; // now, with all boosts
    // The same in two parts: what he promises as he comes, and what the speed of the game makes of it later.
    double GetRawInvestorReward() const;
    double GetInvestorMultiplier() const;

private:
    bool CountsAdBoostOnce() const;
    double AdBoost() const; // on top of the income, which contains it already
    double Speed() const;   // of the game
    double Income() const;

    friend Container;
    struct Needs {
        const MIncome& mIncome;
        const IncomeBoosts& incomeBoosts;
        const MSpeed& mSpeed;
        const MRemoteConfig& mRemoteConfig;
        const MNonConsumables& mNonConsumables;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
