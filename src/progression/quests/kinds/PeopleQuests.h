#pragma once
#include "progression/quests/FloatQuest.h"
#include "progression/quests/IZoomTarget.h"

class Infos;
class LevelConfig;
class LevelUpgradeSaveLoader;
class MGame;
struct LevelStats;

// Have more people: the park's upgrades bring them.
class MorePeopleQuest : public DelayedStartQuest {
public:
    QuestWay Way() const override { return QuestWay::Upgrades; }

protected:
    friend Container;
    struct Needs {
        const LevelStats& levelStats;
        const LevelUpgradeSaveLoader& levelUpgradeSaveLoader;
    };
    Given<Needs> _needs;
};

class AddEmployeeQuest : public QuestOf<AddEmployeeQuest, MorePeopleQuest> {
    void SubscribeToEvents() override;
    double GainedSoFar() const override;
    double LeftToGain() const override;
};

class AddVisitorQuest : public QuestOf<AddVisitorQuest, MorePeopleQuest> {
    void SubscribeToEvents() override;
    double GainedSoFar() const override;
    double LeftToGain() const override;
};

// Tap somebody to make them hurry.
class PushEmployeeQuest : public QuestOf<PushEmployeeQuest, DelayedStartQuest>, public IZoomTarget {
public:
    QuestWay Way() const override { return QuestWay::Place; }
    ZoomTargetOutput GetZoomTarget() const override;

private:
    void SubscribeToEvents() override;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const LevelConfig& levelConfig;
        Infos& infos;
    };
    Given<Needs> _needs;
};

class ServeVisitorQuest : public QuestOf<ServeVisitorQuest> {
    void SubscribeToEvents() override;

    friend Container;
    struct Needs {
        const MGame& mGame;
    };
    Given<Needs> _needs;
};

BOOST_DESCRIBE_STRUCT(AddEmployeeQuest, (DelayedStartQuest), ())
BOOST_DESCRIBE_STRUCT(AddVisitorQuest, (DelayedStartQuest), ())
BOOST_DESCRIBE_STRUCT(PushEmployeeQuest, (DelayedStartQuest), ())
BOOST_DESCRIBE_STRUCT(ServeVisitorQuest, (FloatQuest), ())
