#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Names.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"
#include "engine/world/models/RecipeName.h"

class BuildingInfo;
class BuildingLevelTracker;
class BuildingUnLocker;
class CameraMovementBoundaries;
class MGame;
class StarsLevelTracker;
struct LevelStats;

// On each building: how it looks while its zone is closed.
class LevelProgressionBuildingInfo : public Component {
public:
    Ref<Object> _lockedByProgressionView, _unlockedByProgressionView;

    ::BuildingInfo* BuildingInfo = nullptr;
    Reactive<std::string> Label; // on the closed look: the star level that opens the zone

    void Construct();
    static constexpr auto Inject = &LevelProgressionBuildingInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(LevelProgressionBuildingInfo, (), (_lockedByProgressionView, _unlockedByProgressionView))

struct BuildingUnlockLevelData { // a zone
    int MaxLevel = 0;            // that buildings can reach while no later zone is open
    std::vector<Ref<LevelProgressionBuildingInfo>> LevelProgressionBuildingInfos; // the first stands for the zone
    Ref<::CameraMovementBoundaries> CameraMovementBoundaries;
    RecipeName Icon;
    Term ZoneName;
};
BOOST_DESCRIBE_STRUCT(BuildingUnlockLevelData, (),
                      (MaxLevel, LevelProgressionBuildingInfos, CameraMovementBoundaries, Icon, ZoneName))

struct LevelStarsData {
    int StarsAmount = 0; // that reach this star level
};
BOOST_DESCRIBE_STRUCT(LevelStarsData, (), (StarsAmount))

enum class NewLevelResultType { Reward = 0, NewZone = 1, UpdatedMaxLevel = 2 };
BOOST_DESCRIBE_ENUM(NewLevelResultType, Reward, NewZone, UpdatedMaxLevel)

// How stars unlock a park, zone by zone. A park's stars make its star level; zone i opens at star level i.
class LevelProgression : public Component {
public:
    Term _parkName;                                            // a term
    std::vector<BuildingUnlockLevelData> _buildingUnlockDatas; // by MaxLevel
    std::vector<LevelStarsData> _levelStarsDatas;              // ascending, from 0

    LevelProgression();
    ~LevelProgression() override;
    void Construct(MGame& game, LevelStats& levelStats); // by the level, for the one in use
    void Disable() override;

    ::StarsLevelTracker& StarsLevelTracker() const { return *_starsLevelTracker; }
    ::BuildingLevelTracker& BuildingLevelTracker() const { return *_buildingLevelTracker; }
    int MaxBuildingsLevel() const { return _buildingUnlockDatas.back().MaxLevel; }
    int StarLevelBeyond(int buildingLevel) const; // that lets buildings rise above that one, as players count it

    // The stars between which the park is, for a bar. At the last star level they stay the last step.
    int GetStarsPreviousLevel() const;
    int GetStarsNextLevel() const;

    // What a new star level brings.
    std::vector<NewLevelResultType> GetResultTypes(int starLevel) const;

private:
    void StartSubscribing();
    std::size_t LastStep() const;

    LevelStats* _levelStats = nullptr;
    std::unique_ptr<::StarsLevelTracker> _starsLevelTracker;
    std::unique_ptr<::BuildingLevelTracker> _buildingLevelTracker;
    std::unique_ptr<BuildingUnLocker> _buildingUnLocker;
    Subscriptions _lifeTimeDisposable;
};
BOOST_DESCRIBE_STRUCT(LevelProgression, (), (_parkName, _buildingUnlockDatas, _levelStarsDatas))
