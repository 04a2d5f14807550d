#pragma once
#include <vector>

#include "engine/reactive/Reactive.h"

class MGame;
struct LevelStarsData;
struct LevelStats;

// Turns the stars of the running park into its star level.
class StarsLevelTracker {
public:
    StarsLevelTracker(const std::vector<LevelStarsData>& levelStarsDatas, MGame& game, LevelStats& levelStats)
        : _levelStarsDatas(levelStarsDatas), _mGame(game), _levelStats(levelStats) {}

    Reactive<bool> UpdatedOnce;

    // Who came to a star level once keeps it, though content may ask for more stars by now.
    void Subscribe(int reachedOnce);
    int ReachedByStars() const;
    int MaxIndex() const; // the last star level

private:
    int CalculateStarsLevel(int levelStarsAmount) const;

    const std::vector<LevelStarsData>& _levelStarsDatas;
    MGame& _mGame;
    LevelStats& _levelStats;
    Subscriptions _subscriptions;
};
