/*
 * Watches the upgrade level of each station in the level's sequence and works out one flag from
 * all of them whenever one changes.
 */
#include "candyshop/visit/EventCompletionChecker.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "core/stats/LevelStats.h"

EventCompletionChecker::EventCompletionChecker(const LevelConfig& levelConfig, const LevelStats& levelStats) {
    for (const StationType type : levelConfig._stationSequence) {
        const Reactive<int>& level = levelStats.Station(type).UpgradedLevelNumber;
        _levels.push_back(&level);
        _lifetime.Add(level.SubscribeChanges([this](int) { _isEventCompletedYet.Set(IsCompleted()); }));
    }
    // Covers levels that were reached before; the subscriptions take care of later changes.
    _isEventCompletedYet.Set(IsCompleted());
}

bool EventCompletionChecker::IsCompleted() const {
    return std::ranges::all_of(_levels, [](const Reactive<int>* level) { return level->Get() >= MaxLevel; });
}
