#include "platform/notifications/LocalNotifications.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"

static const ServiceKind<LocalNotifications, INotificationService> localNotificationsKind;

int LocalNotifications::Send(const ScheduledNotification& notification) {
    spdlog::debug("[Notifications] {}: {}", notification.title, notification.text);
    _pending[++_lastId] = notification;
    return _lastId;
}
