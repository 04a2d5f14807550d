#include "park/levels/StarsLevelTracker.h"

#include "core/stats/LevelStats.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"

void StarsLevelTracker::Subscribe() {
    _subscriptions.Add(_mGame.LevelStarsAmount.Subscribe([this](int stars) {
        _levelStats.StarsLevel.Set(CalculateStarsLevel(stars));
        UpdatedOnce.Set(true);
    }));
}

// The first threshold is never compared: below it the park has star level 0 all the same.
int StarsLevelTracker::CalculateStarsLevel(int levelStarsAmount) const {
    int level = 0;
    for (std::size_t i = 1; i < _levelStarsDatas.size() && _levelStarsDatas[i].StarsAmount <= levelStarsAmount; ++i)
        ++level;
    return level;
}

int StarsLevelTracker::MaxIndex() const { return static_cast<int>(_levelStarsDatas.size()) - 1; }
