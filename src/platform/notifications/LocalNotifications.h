#pragma once
#include <map>

#include "platform/notifications/INotificationService.h"

// A desktop reminds of nothing: they only wait here, and stand in the log.
class LocalNotifications : public INotificationService {
public:
    void RegisterChannel(const NotificationChannel&) override {}
    int Send(const ScheduledNotification& notification) override;
    void Cancel(int id) override { _pending.erase(id); }

    const std::map<int, ScheduledNotification>& Pending() const { return _pending; }

private:
    std::map<int, ScheduledNotification> _pending;
    int _lastId = 0;
};
