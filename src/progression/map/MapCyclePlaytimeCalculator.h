#pragma once
#include "engine/frame/Task.h"
#include "engine/scene/Component.h"

class Clock;
class GameConfig;
class GameStats;
class PrefsManager;

// How long the player has been on the way through all the parks, this time round.
class MapCyclePlaytimeCalculator : public Component {
public:
    static constexpr double SavedEvery = 30; // seconds

    float TimeOnCycle() const { return static_cast<float>(_timeOnCycle); }

    void Wake() override;
    void Enable() override;
    void Update() override;

private:
    Task<> SaveTime();

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _timeOnCycle = 0; // seconds; after three days a float would no longer grow by a step
};
