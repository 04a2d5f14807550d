#pragma once
#include "config/stations/StationType.h"
#include "progression/quests/FloatQuest.h"
#include "progression/quests/IZoomTarget.h"

class BuildingInfo;
class GameStats;
class LevelConfig;
class MGame;
class RunningLevel;
struct LevelStats;

// Build anything.
class UnlockBuildingQuest : public QuestOf<UnlockBuildingQuest> {
    void SubscribeToEvents() override;
    double LeftToGain() const override;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
};

// For one kind of station. Money as its reward pays the next levels of that station.
class StationQuest : public FloatQuest, public IZoomTarget {
public:
    StationType _stationType = StationType::Reception;
    bool _isRewardValueForced = false; // the reward is what stands in content

    std::string Icon() const override;
    bool IsForThisPark() const override;
    QuestWay Way() const override { return QuestWay::Place; }

protected:
    const Reactive<int>& StationLevel() const;
    const BuildingInfo& Building() const;

private:
    void OnConstruct() override;
    virtual int FirstPaidLevel() const = 0;
    std::string DescribeBy(const std::string& term, Texts& texts) const override;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const LevelStats& levelStats;
        const LevelConfig& levelConfig;
        const RunningLevel& runningLevel;
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StationQuest, (FloatQuest), (_stationType, _isRewardValueForced))

class UnlockSpecificBuilding : public QuestOf<UnlockSpecificBuilding, StationQuest> {
    void SubscribeToEvents() override;
    ZoomTargetOutput GetZoomTarget() const override;
    int FirstPaidLevel() const override { return 1; }
};

class UpgradeSpecificBuilding : public QuestOf<UpgradeSpecificBuilding, StationQuest> { // to the required level
    void SubscribeToEvents() override;
    ZoomTargetOutput GetZoomTarget() const override;
    int FirstPaidLevel() const override;
};

BOOST_DESCRIBE_STRUCT(UnlockBuildingQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(UnlockSpecificBuilding, (StationQuest), ())
BOOST_DESCRIBE_STRUCT(UpgradeSpecificBuilding, (StationQuest), ())
