#include "analytics/client/UserSessionTracker.h"

#include "saves/PrefsManager.h"

static constexpr const char* FirstSessionStartKey = "UserSessionTracker_FirstSessionStart"; // Unix seconds
static constexpr const char* SessionCountKey = "UserSessionTracker_SessionCount";

static Instant FirstSessionStart(PrefsManager& prefs, Instant now) {
    if (const int saved = prefs.GetInt(FirstSessionStartKey); saved > 0) return Instant(std::chrono::seconds(saved));
    const auto seconds = std::chrono::floor<std::chrono::seconds>(now).time_since_epoch().count();
    prefs.SetInt(FirstSessionStartKey, static_cast<int>(seconds));
    return now;
}

UserSessionTracker::UserSessionTracker(PrefsManager& prefs, Instant now, std::chrono::minutes sessionTimeout)
    : _prefs(prefs),
      _sessionTimeout(sessionTimeout),
      _firstSessionStart(FirstSessionStart(prefs, now)),
      _sessionCount(prefs.GetInt(SessionCountKey)) {
    StartSession();
}

void UserSessionTracker::StartSession() { _prefs.SetInt(SessionCountKey, ++_sessionCount); }

void UserSessionTracker::OnFocusChanged(bool hasFocus, Instant now) {
    if (!hasFocus) {
        _lastPausedTime = now;
    } else if (const auto left = std::exchange(_lastPausedTime, std::nullopt); left && now - *left > _sessionTimeout) {
        StartSession();
    }
}
