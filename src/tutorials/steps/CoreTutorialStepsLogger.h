/*
 * Declares the logger of the park, which is set up in Wake and then driven by the signals it has
 * subscribed to.
 */
#pragma once
#include "config/stations/StationType.h"
#include "tutorials/steps/TutorialStepsLogger.h"

class GameStats;
class LevelConfig;
class MAfkTimer;
class MLevelUpgrades;
class MUI;
class ProgressEvents;
struct LevelStats;

// The steps of a park. Those of features that aren't there yet have their number already: reports count on it.
class CoreTutorialStepsLogger : public TutorialStepsLogger {
public:
    using Super = TutorialStepsLogger;
    void Wake() override;

private:
    void CreateData();
    void SubscribeInFirstPark();
    // Only a level still ahead when the park starts is waited for.
    void OnLevel(TutorialKey key, StationType station, int level);
    void OnWindowOf(TutorialKey key, const char* station, std::string_view onceKey);
    // onceKey has to differ from step to step, or the first one taken would silence the other.
    void OnceEver(TutorialKey key, std::string_view onceKey);

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        MAfkTimer& mAfkTimer;
        MUI& mUI;
        const ProgressEvents& progressEvents;
        const MLevelUpgrades& mLevelUpgrades;
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
        const GameStats& gameStats;
    };
    // The needs of the base class are private to it, so prefsManager is asked for here again.
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CoreTutorialStepsLogger, (), ())
