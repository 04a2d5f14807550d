#pragma once
#include "engine/frame/Task.h"
#include "engine/scene/Container.h"

class PrefsManager;
class Scenes;

// How long the player has played in all: a second for each that the game runs. It is kept nowhere else, so that it goes
// on from a copy that the cloud gave.
class MTimer {
public:
    void Construct(Scenes& scenes);
    static constexpr auto Inject = &MTimer::Construct;

    float GetGameTime() const; // seconds

private:
    Task<> Count();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
