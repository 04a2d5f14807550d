#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "analytics/events/EventParameter.h"
#include "engine/frame/Clock.h"

// What travels to the studio's server: events by the batch, with who, where and in which game. Texts are cut to what
// the server keeps.

struct DeviceInfo {
    std::string Category; // "Handheld"
    std::string MobileModelName, OperatingSystem;
    std::optional<std::string> AdvertisingId; // none until the device has told it
    std::string Language;                     // "English"
    int TimeZoneOffsetSeconds = 0;
    bool IsLimitedAdTracking = false;
};

struct AppInfo {
    std::string Id, Version;
};

struct Event {
    Instant Time;
    std::string Name;
    EventParameters Parameters, UserProperties;
};

struct EventBatchDto {
    std::string BatchId; // 32 hexadecimal digits
    std::string UserId, UserPseudoId;
    Instant CreatedDateTime;
    std::vector<Event> Events;
    std::string Platform;
    std::optional<DeviceInfo> Device;
    std::optional<AppInfo> App;
    Instant UserFirstTouch;
};
