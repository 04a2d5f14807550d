#pragma once
#include "progression/quests/FloatQuest.h"
#include "progression/quests/IZoomTarget.h"

class GameConfig;
class LevelConfig;
class MGame;
class RunningLevel;
struct LevelStats;

class GetLevelStarsQuest : public QuestOf<GetLevelStarsQuest> {
    void SubscribeToEvents() override;
    double GainedSoFar() const override;
    double LeftToGain() const override;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const GameConfig& gameConfig;
        const RunningLevel& runningLevel;
    };
    Given<Needs> _needs;
};

// Bring every building to the top.
class CompleteLevel : public QuestOf<CompleteLevel>, public IZoomTarget {
public:
    QuestWay Way() const override { return QuestWay::Place; }
    ZoomTargetOutput GetZoomTarget() const override; // the building that has the longest way to go

private:
    void SubscribeToEvents() override;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
};

BOOST_DESCRIBE_STRUCT(GetLevelStarsQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(CompleteLevel, (FloatQuest), ())
