#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"

class GameConfig;
class GameStats;
class MGame;
class MTimer;
struct LevelStats;

// Counts the park's stars, and tells when every building is at the top.
class SLevelCompletedChecker : public BaseSystem<BuildingInfo> {
public:
    bool _canBeCompleted = true; // as a step on the road through the parks

private:
    Task<> OnSystemEnable() override;
    void OnInfoRegistered(BuildingInfo& building) override;
    Task<> Begin();
    void OnStarReceived(const BuildingInfo& building);
    void CountStars() const;
    void CheckCompletion(bool isRecorded) const;
    void RecordTime() const;

    friend Container;
    struct Needs {
        MGame& mGame;
        const GameConfig& gameConfig;
        const MTimer& mTimer;
        GameStats& gameStats;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SLevelCompletedChecker, (), (_canBeCompleted))
