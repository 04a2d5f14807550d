#include "candyshop/event/MCandyShopEvent.h"

#include <gtest/gtest.h>

#include "core/stats/GameStats.h"
#include "events/LiveEventPark.h"

using enum ChallengeEventState;

// In the middle of its week, whoever comes back to the first park hears nothing of it.
TEST(MCandyShopEventTest, TakesPlaceFromTheSecondParkOn) {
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
