#pragma once
#include <chrono>
#include <optional>
#include <string>

#include "engine/frame/Clock.h"

struct NotificationChannel { // as the device's settings show it
    std::string id, name, description;
    int importance = 4; // high: it is heard
};

struct ScheduledNotification {
    std::string channel, title, text;
    std::string largeIcon, smallIcon;
    Instant fireTime{};
    std::optional<std::chrono::hours> repeatInterval = {};
};

// Notifications: what the device shows while the game is closed.
class INotificationService {
public:
    virtual ~INotificationService() = default;
    virtual void RegisterChannel(const NotificationChannel& channel) = 0;
    virtual int Send(const ScheduledNotification& notification) = 0; // its id
    virtual void Cancel(int id) = 0;                                 // harmless for an unknown one
};
