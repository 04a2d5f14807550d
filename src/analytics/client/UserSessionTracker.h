#pragma once
#include <chrono>
#include <optional>

#include "engine/frame/Clock.h"

class PrefsManager;

// Counts how often the player came: each start of the game, and each return after some minutes.
class UserSessionTracker {
public:
    UserSessionTracker(PrefsManager& prefs, Instant now, std::chrono::minutes sessionTimeout);

    Instant UtcFirstSessionStart() const { return _firstSessionStart; } // on this device
    int SessionCount() const { return _sessionCount; }

    void OnFocusChanged(bool hasFocus, Instant now);

private:
    void StartSession();

    PrefsManager& _prefs;
    std::chrono::minutes _sessionTimeout;
    Instant _firstSessionStart;
    int _sessionCount;
    std::optional<Instant> _lastPausedTime;
};
