#pragma once
#include <optional>

#include "engine/frame/Clock.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"

class Application;
class Container;
class PrefsManager;

// Measures how long the game was away. A clock that was set back counts as time away, too.
class OfflineRunningTracker {
public:
    Signal<float> OfflineTimeElapsed; // seconds

    void Construct(Application& application);
    static constexpr auto Inject = &OfflineRunningTracker::Construct;

    void Initialize(); // tells what passed since the game was last there
    void SaveExitTime();
    void SaveLastSeen(); // the same, on disk with whatever is written next

private:
    void OnPaused(bool isPaused);
    void Report(Instant since) const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::optional<Instant> _lastPauseTime; // while the game is paused
    Subscriptions _lifetime;
};
