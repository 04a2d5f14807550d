#pragma once
#include "engine/scene/Container.h"

class EconomyEvents;
class GameStats;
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
        EconomyEvents& economyEvents;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};
