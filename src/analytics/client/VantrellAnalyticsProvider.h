#pragma once
#include <string>
#include <string_view>

#include "analytics/batches/EventBatchCache.h"
#include "analytics/client/EventProcessor.h"
#include "analytics/client/UserPropertyCache.h"
#include "analytics/client/UserSessionTracker.h"
#include "analytics/sending/BackgroundEventSender.h"
#include "analytics/settings/TimeProvider.h"
#include "engine/reactive/Subscription.h"

class Application;

// The client of the studio's own server. Events go through it like this: the processor gathers them in batches, the
// cache keeps these, the sender brings them to the server. The last two work beside the game, which never waits for
// them but when it is left: a second at most.
class VantrellAnalyticsProvider {
public:
    struct User {
        std::string id, pseudoId;
    };
    VantrellAnalyticsProvider(EventProcessorSettings settings, const EventProcessor::Origin& origin, const User& user,
                              Application& application, const Clock& clock, SaveStore& store);
    ~VantrellAnalyticsProvider();

    void SendEvent(std::string_view name, EventParameters parameters);
    void SetUserProperty(std::string_view name, EventValue value) { _userProperties.Set(name, std::move(value)); }
    void SetUserId(const User& user) { _processor.SetUserId(user.id, user.pseudoId); }
    void SetAdvertisingId(const std::string& id, bool isLimitedAdTracking);

private:
    void OnFocusChanged(bool hasFocus);

    const EventProcessorSettings _settings;
    const Clock& _clock;
    TimeProvider _time;
    UserSessionTracker _sessionTracker;
    UserPropertyCache _userProperties;
    EventBatchCache _cache;
    EventProcessor _processor;
    BackgroundEventSender _sender;
    std::optional<bool> _hasFocus;
    std::optional<Instant> _lastFocusChange; // that led to a flush
    Subscriptions _lifetime;
};
