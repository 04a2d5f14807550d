/*
 * Stamps and cleans each event, adds the current user properties and hands it to the processor.
 * Changes of focus drive the rest: they go to the session tracker, and a loss of focus may flush
 * the queue.
 */
#include "analytics/client/VantrellAnalyticsProvider.h"

#include "analytics/client/EventDataCleaner.h"
#include "engine/world/Application.h"

using namespace std::chrono_literals;

static constexpr auto MinSignificantFocusChange = 1s;

static EventProcessor::Origin WithFirstTouch(EventProcessor::Origin origin, Instant firstTouch) {
    origin.userFirstTouch = firstTouch;
    return origin;
}

// The order of the members matters: the others read `_settings` after the move, and the processor
// takes its first touch from the session tracker.
VantrellAnalyticsProvider::VantrellAnalyticsProvider(EventProcessorSettings settings,
                                                     const EventProcessor::Origin& origin, const User& user,
                                                     Application& application, const Clock& clock, SaveStore& store)
    : _settings(std::move(settings)),
      _clock(clock),
      _time(clock),
      _sessionTracker(store, clock.Now(), _settings.SessionTimeoutDuration),
      _cache(_settings, _time),
      _processor(_settings, _cache, WithFirstTouch(origin, _sessionTracker.UtcFirstSessionStart())),
      _sender(_cache, _settings, _time) {
    SetUserId(user);
    _lifetime.Add(application.FocusChanged.Subscribe([this](bool hasFocus) { OnFocusChanged(hasFocus); }));
}

// Runs while the cache and the sender still exist, since members are destroyed only after this
// body.
VantrellAnalyticsProvider::~VantrellAnalyticsProvider() { _processor.SyncFlushQueue(); }

void VantrellAnalyticsProvider::SendEvent(std::string_view name, EventParameters parameters) {
    _time.Follow(_clock);
    // A return to the game may have begun a new session since the last event, so the number is
    // renewed before the list is taken.
    _userProperties.SetSessionNumber(_sessionTracker.SessionCount());
    Event event{.Time = _clock.Now(),
                .Name = EventDataCleaner::PrepareName(name),
                .Parameters = std::move(parameters),
                .UserProperties = _userProperties.List()};
    EventDataCleaner::PrepareParameters(event.Name, event.Parameters);
    _processor.AddEvent(std::move(event));
}

void VantrellAnalyticsProvider::SetAdvertisingId(const std::string& id, bool isLimitedAdTracking) {
    static constexpr const char* Nobody = "00000000-0000-0000-0000-000000000000";
    _processor.SetAdvertisingId(id == Nobody ? "" : id, isLimitedAdTracking);
}

void VantrellAnalyticsProvider::OnFocusChanged(bool hasFocus) {
    // Drops repeated reports. `_hasFocus` starts empty, so the first report passes whatever it
    // says.
    if (std::exchange(_hasFocus, hasFocus) == hasFocus) return;
    const Instant now = _clock.Now();
    _time.Follow(_clock);
    _sessionTracker.OnFocusChanged(hasFocus, now);
    // Measured from the last flush: losses of focus at 10.0 and 10.4 seconds flush once, one at
    // 11.0 flushes again.
    if (hasFocus || (_lastFocusChange && now - *_lastFocusChange < MinSignificantFocusChange)) return;
    _lastFocusChange = now;
    _processor.SyncFlushQueue();
}
