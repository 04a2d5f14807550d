#pragma once
#include "engine/scene/Container.h"
#include "park/stations/StationType.h"

class GameStats;
class LevelConfig;
class RunningLevel;

// What levels of a station cost in the running park: rewards in money are as large.
class UpgradePrices {
public:
    double Sum(StationType stationType, int startLevel, int levelAmount) const; // with three digits, as it is shown

private:
    friend Container;
    struct Needs {
        const RunningLevel& runningLevel;
        const LevelConfig& levelConfig;
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
};
