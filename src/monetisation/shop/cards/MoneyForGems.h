#pragma once
#include "engine/scene/Container.h"

class GameStats;
class MAnalytics;
class MIncome;
class Object;
class PrefsManager;
struct RewardEvents;

// Sells what the park earns in some minutes.
class MoneyForGems {
public:
    double Amount() const;
    void BuySoft(int price, double amount, const Object& from) const; // it flies from there

private:
    friend Container;
    struct Needs {
        const MIncome& mIncome;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        MAnalytics& mAnalytics;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};
