#pragma once
#include "engine/scene/Given.h"

class CandyShopQuestBase;
class Container;
class LevelConfig;
class MCamera;
class MGame;
struct LevelStats;

// Leads the player to where a quest of the candy event is done.
class CandyShopQuestZoom {
public:
    bool ZoomToQuest(const CandyShopQuestBase& quest) const; // false: there is nothing to see of it yet

private:
    friend Container;
    struct Needs {
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
        const MGame& mGame;
        MCamera& mCamera;
    };
    Given<Needs> _needs;
};
