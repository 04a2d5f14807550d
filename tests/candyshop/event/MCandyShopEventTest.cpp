/*
 * Checks in which parks the event takes place, with the calendar and without it. With the calendar
 * the number of the park decides; without it, only a period saved earlier lets the event go on.
 */
#include "candyshop/event/MCandyShopEvent.h"

#include <gtest/gtest.h>

#include "candyshop/CandyShopPark.h"
#include "core/stats/GameStats.h"

using enum ChallengeEventState;

// In the middle of its week, whoever comes back to the first park hears nothing of it.
TEST(MCandyShopEventTest, TakesPlaceFromTheSecondParkOn) {
    // Park numbers start at 0, so 1 is the second park and the first in which the event becomes
    // active.
    for (const int number : {0, 1}) {
        LiveEventPark park({{"use_calendar", "true"}, {"use_candy_shop", "true"}});
        park.Get<GameStats>().SetLevelNumber(number);
        park.SetClock("2026-03-05 10:00");
        park.game->StarsAmountInitialized.Set(true);
        park.ComeBackAt("2026-03-05 12:00");
        EXPECT_EQ(park.scene->container.Get<MCandyShopEvent>().Timer().CurrentEventState().Get(),
                  number == 0 ? Undefined : Active);
    }
}

TEST(MCandyShopEventTest, WithoutTheCalendarItGoesOnInAnyParkForWhoKnowsIt) {
    for (const bool wasThere : {false, true}) {
        CandyShopPark park;
        park.SetClock("2026-03-05 10:00");
        // The saved period encloses the time on the clock, so the event is found in its middle,
        // not started anew.
        if (wasThere)
            SavePeriod(
                park.Prefs(), park.process->clock, "CandyShopEventSavingsDay_since_2_30",
                {park.Moment("2026-03-02 00:00"), park.Moment("2026-03-09 00:00"), Active, EventTimerLogic::Own});
        park.game->StarsAmountInitialized.Set(true);
        EXPECT_EQ(park.event.Timer().CurrentEventState().Get(), wasThere ? Active : Undefined);
    }
}
