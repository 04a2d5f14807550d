#include "park/levels/StarsLevelTracker.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"

void StarsLevelTracker::Subscribe(int reachedOnce) {
    const bool isNewPark = _mGame.LevelStarsAmount.Get() == 0; // the level is still the last one's
    const int lowest = isNewPark ? 0 : std::min(reachedOnce, MaxIndex());
    _subscriptions.Add(_mGame.LevelStarsAmount.Subscribe([this, lowest](int stars) {
        _levelStats.StarsLevel.Set(std::max(CalculateStarsLevel(stars), lowest));
        UpdatedOnce.Set(true);
    }));
}

int StarsLevelTracker::ReachedByStars() const { return CalculateStarsLevel(_mGame.LevelStarsAmount.Get()); }

// The first threshold is never compared: below it the park has star level 0 all the same.
int StarsLevelTracker::CalculateStarsLevel(int levelStarsAmount) const {
    int level = 0;
    for (std::size_t i = 1; i < _levelStarsDatas.size() && _levelStarsDatas[i].StarsAmount <= levelStarsAmount; ++i)
        ++level;
    return level;
}

int StarsLevelTracker::MaxIndex() const { return static_cast<int>(_levelStarsDatas.size()) - 1; }
