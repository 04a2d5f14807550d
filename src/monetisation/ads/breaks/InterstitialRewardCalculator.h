#pragma once
#include "engine/scene/Given.h"
#include "monetisation/ads/breaks/AdBreakGift.h"

class Container;
class GameStats;
class GlobalBuffMediator;
class MGame;
class MIncome;
class Random;
struct LevelStats;

// Chooses the gift for an ad break in the running park: what its slide pays twice, as long as that counts, or a gem.
class InterstitialRewardCalculator {
public:
    AdBreakGift CalculateReward() const;

private:
    bool IsGlobalBuffNotUnlocked() const;
    double MoneyOfSlide() const; // 0: there is no slide yet

    friend Container;
    struct Needs {
        const MGame& mGame;
        const MIncome& mIncome;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const GlobalBuffMediator& globalBuffMediator;
        Random& random;
    };
    Given<Needs> _needs;
};
