#pragma once
#include <chrono>
#include <optional>

#include "engine/frame/Clock.h"

class SaveStore;

// Counts the player's sessions on this device: each start of the game, and each return after some minutes.
class UserSessionTracker {
public:
    UserSessionTracker(SaveStore& store, Instant now, std::chrono::minutes sessionTimeout);

    Instant UtcFirstSessionStart() const { return _firstSessionStart; } // on this device
    int SessionCount() const { return _sessionCount; }

    void OnFocusChanged(bool hasFocus, Instant now);

private:
    void StartSession();

    SaveStore& _store;
    std::chrono::minutes _sessionTimeout;
    Instant _firstSessionStart;
    int _sessionCount = 0;
    std::optional<Instant> _lastPausedTime;
};
