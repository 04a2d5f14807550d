/*
 * Checks in a full test park that the daily reminder is set for the right evening and that the
 * social pages stop the game's time and let it go on.
 */
#include <gtest/gtest.h>

#include "app/WallClock.h"
#include "engine/content/Services.h"
#include "platform/notifications/LocalNotifications.h"
#include "platform/social/LocalSocialSdk.h"
#include "start/reminders/MSocialSdk.h"
#include "start/reminders/MobileNotification.h"
#include "support/TestPark.h"

TEST(Reminders, OneWaitsForTheNextEvening) {
    TestPark park;
    auto& reminder = *park.scene->Root().FindBelow<MobileNotification>();
    const auto& pending = park.Get<LocalNotifications>().Pending();
    const auto at = [](const char* text) { return WallClock::Read(text).at; };
    // One minute before 19:00 the reminder falls on the same day, at 19:00 sharp already on the
    // next, and the last pair carries it over the year's end.
    for (const auto& [now, then] : {std::pair("2026-03-05 18:59:00 +03:00", "2026-03-05 19:00:00 +03:00"),
                                    std::pair("2026-03-05 19:00:00 +03:00", "2026-03-06 19:00:00 +03:00"),
                                    std::pair("2026-12-31 23:30:00 +03:00", "2027-01-01 19:00:00 +03:00")}) {
        park.process->clock.StartAt(at(now), std::chrono::hours(3));
        reminder.Enable();
        // The same reminder is enabled three times, so a size of 1 also shows that the earlier
        // entry was replaced. It has to hold before begin() is read.
        ASSERT_EQ(pending.size(), 1u);
        EXPECT_EQ(pending.begin()->second.fireTime, at(then)) << now;
        EXPECT_EQ(pending.begin()->second.repeatInterval, std::chrono::hours(24));
    }
}

TEST(SocialSdk, TheGameStandsStillBehindItsPages) {
    TestPark park;
    auto& sdk = park.Get<LocalSocialSdk>();
    EXPECT_TRUE(sdk.IsInitialized());
    sdk.GameShown.Raise(false);
    EXPECT_EQ(park.process->clock.TimeScale, 0);
    sdk.GameShown.Raise(true);
    EXPECT_EQ(park.process->clock.TimeScale, 1);
}
