/*
 * Lets a simulated player go through four visits on one profile and counts, step by step, the
 * offers and ad breaks that come up. Each Visit builds a new game from the saves of the last one,
 * while the counters live on in Newcomer. The test then compares what came before the first loot
 * box with what came in all.
 */
#include <gtest/gtest.h>

#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "monetisation/offers/OfferWindow.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/daily/DailyCalendar.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"

namespace {

// Somebody who takes the gift of the day but watches no ad and buys nothing, and what of ads and offers comes.
struct Newcomer {
    const PassingProfile profile;
    // Once true it stays so over the later visits, as the box is open for a short while and the
    // offers come after it.
    bool hasSeenBox = false;
    // The offers are counted per step and not per window: one that stays open for a second adds
    // Clock::StepsPerSecond. The numbers are therefore good for telling none from some.
    int offers = 0, offersBeforeBox = 0, breaks = 0;

    void Visit(const char* when, int minutes) {
        Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read(when)});
        game.BeginInPark();
        Scene& park = *SensiblePlayer::FindPark(game);
        const MUI& ui = park.container.Get<MUI>();
        auto& calendar = park.container.Get<DailyCalendar>();
        SensiblePlayer player(game, {.buysPerks = false});
        for (int i = 0; i < minutes * 60 * Clock::StepsPerSecond; ++i) {
            game.Step();
            // Looked at before the offers, so that an offer in the very step in which the box
            // opens doesn't count as too early.
            hasSeenBox |= ui.GetWindow<LootBoxScreen>().IsOpened.Get();
            const int seen = CountOffers(ui);
            offers += seen;
            if (!hasSeenBox) offersBeforeBox += seen;
            // Searched for once a second, since it goes through the whole scene by name. A break
            // that lasts longer counts several times, which is no matter where zero is expected.
            if (i % Clock::StepsPerSecond == 0 && park.Root().FindNamed("LocalBreak")) ++breaks;
            if (calendar.IsRewardAvailable()) calendar.Collect(1);
            player.Step();
        }
        EXPECT_FALSE(game.process.container.Get<PrefsManager>().HasKey(PrefKeys::FirstRewardShown));
    }
    static int CountOffers(const MUI& ui) {
        int open = 0;
        // Open windows and loaded ones are kept in two lists. One that stands in both counts
        // twice, so the sum is no exact number of windows.
        for (const auto& windows : {ui.GetOpenedWindows(), ui._windowLoaderModule.AllLoadedWindows()})
            for (const Window* window : windows)
                open += dynamic_cast<const OfferWindow*>(window) && window->IsOpened.Get();
        return open;
    }
};

} // namespace

TEST(Newcomer, IsOfferedNothingBeforeTheFirstBoxAndShownNoAdThatNobodyChose) {
    Newcomer newcomer;
    newcomer.Visit("2026-03-05 14:07:09 +00:00", 3);
    newcomer.Visit("2026-03-05 18:07:09 +00:00", 2); // offers greet from the second visit on
    EXPECT_FALSE(newcomer.hasSeenBox) << "or the second visit shows nothing";
    newcomer.Visit("2026-03-06 14:07:09 +00:00", 15);
    EXPECT_TRUE(newcomer.hasSeenBox);
    newcomer.Visit("2026-03-07 14:07:09 +00:00", 5);
    EXPECT_EQ(newcomer.offersBeforeBox, 0);
    EXPECT_GT(newcomer.offers, 0) << "or there was nothing to wait with";
    EXPECT_EQ(newcomer.breaks, 0);
}
