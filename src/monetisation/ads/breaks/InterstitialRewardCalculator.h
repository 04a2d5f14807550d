#pragma once
#include "engine/scene/Given.h"
#include "monetisation/ads/breaks/AdBreakGift.h"

class Container;
class GameStats;
class GlobalBuffMediator;
class MGame;
class Random;

// Chooses the gift for an ad break in the running park: what its slide pays twice, or a gem.
class InterstitialRewardCalculator {
public:
    AdBreakGift CalculateReward() const;

private:
    bool IsGlobalBuffNotUnlocked() const;
    double MoneyOfSlide() const; // 0: there is no slide yet

    friend Container;
    struct Needs {
        const MGame& mGame;
        const GameStats& gameStats;
        const GlobalBuffMediator& globalBuffMediator;
        Random& random;
    };
    Given<Needs> _needs;
};
