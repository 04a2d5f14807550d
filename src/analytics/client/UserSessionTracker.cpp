/*
 * Keeps a count of sessions and the time of the first one in the save store. Building a tracker
 * counts a session at once; later, regaining focus counts another if the pause was longer than the
 * timeout.
 */
#include "analytics/client/UserSessionTracker.h"

#include "saves/SaveStore.h"

static constexpr const char* FirstSessionStartKey = "UserSessionTracker_FirstSessionStart"; // Unix seconds
static constexpr const char* SessionCountKey = "UserSessionTracker_SessionCount";

static Instant FirstSessionStart(SaveStore& store, Instant now) {
    const int* saved = store.Find<int>(FirstSessionStartKey);
    // A saved zero or negative time counts as none and is replaced.
    if (saved && *saved > 0) return Instant(std::chrono::seconds(*saved));
    const auto seconds = std::chrono::floor<std::chrono::seconds>(now).time_since_epoch().count();
    store.Set(FirstSessionStartKey, static_cast<int>(seconds));
    return now;
}

UserSessionTracker::UserSessionTracker(SaveStore& store, Instant now, std::chrono::minutes sessionTimeout)
    : _store(store), _sessionTimeout(sessionTimeout), _firstSessionStart(FirstSessionStart(store, now)) {
    if (const int* saved = store.Find<int>(SessionCountKey)) _sessionCount = *saved;
    StartSession();
}

void UserSessionTracker::StartSession() { _store.Set(SessionCountKey, ++_sessionCount); }

void UserSessionTracker::OnFocusChanged(bool hasFocus, Instant now) {
    if (!hasFocus) {
        _lastPausedTime = now;
    } else if (const auto left = std::exchange(_lastPausedTime, std::nullopt); left && now - *left > _sessionTimeout) {
        // The exchange has emptied the pause, so it can't count twice. With a timeout of 30
        // minutes, exactly 30 is still the same session.
        StartSession();
    }
}
