#pragma once
#include <vector>

#include "engine/reactive/Reactive.h"

class LevelConfig;
struct LevelStats;

// Tells when every sweet of the bay is at the top.
class EventCompletionChecker {
public:
    static constexpr int MaxLevel = 1000;

    EventCompletionChecker(const LevelConfig& levelConfig, const LevelStats& levelStats);

    const Reactive<bool>& IsEventCompletedYet() const { return _isEventCompletedYet; }

private:
    bool IsCompleted() const;

    std::vector<const Reactive<int>*> _levels;
    Reactive<bool> _isEventCompletedYet;
    Subscriptions _lifetime;
};
