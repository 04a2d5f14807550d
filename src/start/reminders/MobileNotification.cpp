/*
 * Keeps one reminder waiting with the notification service. Each time the component is enabled it
 * registers the channel, cancels the reminder sent before, and sends a new one with a randomly
 * picked text. The id that the service returns is kept in the save store, which is how the next
 * run finds the reminder to cancel.
 */
#include "start/reminders/MobileNotification.h"

#include <spdlog/spdlog.h>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "platform/notifications/INotificationService.h"
#include "saves/SaveStore.h"
#include "saves/time/SavedTimes.h"

static const ContentKind<MobileNotification> mobileNotificationKind;

Instant MobileNotification::NextAt(const Clock& clock, int hour) {
    const LocalInstant now = clock.ToLocal(clock.Now());
    // For hour 19, a start at 18:30 gives 19:00 today, while one at 19:00 sharp or later gives
    // 19:00 tomorrow. The day is added in local time, so the hour on the player's clock stays the
    // same even if the clocks change overnight.
    LocalInstant next = std::chrono::floor<std::chrono::days>(now) + std::chrono::hours(hour);
    if (now >= next) next += std::chrono::days(1);
    return clock.FromLocal(next);
}

void MobileNotification::Enable() {
    spdlog::debug("Notification manager enabled -> {}", IosIdentifier);
    // Comes before the sending, as the reminder names this channel.
    _needs->iNotificationService.RegisterChannel(
        {.id = AndroidIdentifier,
         .name = _needs->texts.Get(AndroidNotificationChannelName),
         .description = _needs->texts.Get(AndroidNotificationChannelDescription)});
    ScheduleNotification();
}

void MobileNotification::ScheduleNotification() {
    spdlog::debug("ScheduleNotification -> {}", AndroidIdentifier);
    // Has to happen before the new id is stored below, which overwrites the only record of the old
    // one.
    CancelNotification();
    const Notification& chosen = _needs->random.Pick("reminder", Texts);
    ScheduledNotification reminder{.channel = AndroidIdentifier,
                                   .title = _needs->texts.Get(chosen.Header),
                                   .text = _needs->texts.Get(chosen.Body),
                                   .largeIcon = "large",
                                   .smallIcon = "small",
                                   .fireTime = NextAt(_needs->clock, localTimeInHours)};
    if (isCyclic) reminder.repeatInterval = std::chrono::hours(24);
    spdlog::debug("The reminder comes at {}", ParseForSaves(_needs->clock, reminder.fireTime));
    _needs->saveStore.Set(ANDROID_PREFS_KEY, _needs->iNotificationService.Send(reminder));
}

void MobileNotification::CancelNotification() {
    const int* pending = _needs->saveStore.Find<int>(ANDROID_PREFS_KEY);
    // Where no id has been stored yet, 0 is cancelled instead.
    _needs->iNotificationService.Cancel(pending ? *pending : 0);
}
