#pragma once
#include "engine/frame/CancelToken.h"
#include "engine/reactive/Signal.h"

// What ends with the running park: the tasks of its rules and the subscriptions of whoever outlives it.
class ParkSession {
public:
    CancelToken Token() const { return _life.Token(); }
    Subscriptions GameDisposable;
    Signal<> Leaving;               // another scene is to take the place of all others
    Signal<> BootstrapCanBeUnfaded; // the park is there: the loading screen can go
    bool hasBegunOnce = false;      // a park, since the game was started

    void Begin(const CancelToken& scene) {
        End();
        _life = CancelSource(scene);
    }
    void End() {
        _life.Cancel();
        GameDisposable.Clear();
    }

private:
    CancelSource _life;
};
