#pragma once
#include <string>

#include "engine/scene/Given.h"

class GameConfig;
class GameStats;
class MGame;
class MLevelQuest;
class Texts;

// Tells who has all stars of the park how many quests still lie between him and the next one.
class RoadToNextPark {
public:
    std::string Left() const; // empty: there are stars to win first, or the next park is open

private:
    friend Container;
    struct Needs {
        const MGame& mGame;
        const MLevelQuest& mLevelQuest;
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
};
