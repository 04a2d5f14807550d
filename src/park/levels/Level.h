#pragma once
#include <boost/describe.hpp>
#include <map>
#include <vector>

#include "config/stations/StationType.h"
#include "engine/scene/Object.h"

class BuildingInfo;
class CameraMovementBoundaries;
class GameConfig;
class LevelConfig;
class LevelProgression;
class MGame;
class MRemoteConfig;
struct LevelStats;

// The ground of one park with all that stands on it.
class Level : public Component {
public:
    std::vector<Ref<Object>> ExitPoints;
    Ref<Object> SpawnPoint; // where visitors come in
    float WaterLevel = 0;   // height of the water's surface
    Ref<::CameraMovementBoundaries> _cameraMovementBoundaries;
    Ref<::LevelProgression> _levelProgression;
    Ref<::LevelProgression> _shortLevelProgression; // for parks that are played faster

    std::map<StationType, BuildingInfo*> Buildings;

    void InjectionConstruct(const MRemoteConfig& remoteConfig, const GameConfig& gameConfig,
                            const LevelConfig& levelConfig, LevelStats& levelStats, MGame& game);
    static constexpr auto Inject = &Level::InjectionConstruct;
    void Wake() override;

    ::LevelProgression* LevelProgression() const;

    void RegisterBuilding(BuildingInfo& building);
    bool IsOpen(StationType type) const; // has a spot that serves
    int ActiveBuildings() const;

private:
    LevelStats* _levelStats = nullptr;
    MGame* _game = nullptr;
    bool _useShortBalance = false;
};
BOOST_DESCRIBE_STRUCT(Level, (),
                      (ExitPoints, SpawnPoint, WaterLevel, _cameraMovementBoundaries, _levelProgression,
                       _shortLevelProgression))
