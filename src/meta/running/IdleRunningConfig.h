#pragma once
#include <boost/describe.hpp>
#include <vector>

class ContentCheck;
class Templates;

// How a run is divided. A dash passes one sub-stage; a boss waits behind the last stage.
struct IdleRunningSingleLevelConfig {
    int _stageAmount = 3;
    int _tutorialSubStageAmount = 3; // in each stage of the very first run
    int _minSubStagesAmount = 3;     // in each later one
};
BOOST_DESCRIBE_STRUCT(IdleRunningSingleLevelConfig, (), (_stageAmount, _tutorialSubStageAmount, _minSubStagesAmount))

// The run through Wharf Street, from assets/config/IdleRunning.json.
class IdleRunningConfig {
public:
    float _accelerationMultiplier = 2;                       // so many times as fast is a dash
    float _toAccelerationDur = 0.5f;                         // seconds until it is that fast,
    float _accelerationDuration = 2;                         // that it stays so,
    float _fromAccelerationDur = 1.2f;                       // and until it is over
    float _maxStorageDuration = 7200;                        // seconds of income that the idle storage holds
    std::vector<IdleRunningSingleLevelConfig> _levelConfigs; // by run; later ones are as the last

    explicit IdleRunningConfig(Templates& templates);
    const IdleRunningSingleLevelConfig& GetLevelConfig(int runnerLevel) const;
    void CheckSettings(const ContentCheck&) const;
};
BOOST_DESCRIBE_STRUCT(IdleRunningConfig, (),
                      (_accelerationMultiplier, _toAccelerationDur, _accelerationDuration, _fromAccelerationDur,
                       _maxStorageDuration, _levelConfigs))
