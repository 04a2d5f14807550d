/*
 * Plays one profile twice with different device clocks and checks what the timed offers and
 * rewards make of the time between. BeginAll starts them all in a first visit and ends that game,
 * so the second Visit knows just what was saved. Some tests give the clock another time zone or
 * set it back, and one shifts it while the game is paused. The expected values allow some seconds,
 * because the visits themselves take time.
 */
#include <gtest/gtest.h>

#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "core/stats/GameStats.h"
#include "engine/scene/Scene.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/gemoffers/ShopOfferController.h"
#include "monetisation/offers/daily/DailyOffer.h"
#include "monetisation/offers/items/ItemsOfferController.h"
#include "monetisation/offers/starterpack/StarterPackController.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/shop/cards/ShopAdGemButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "outfits/items/OutfitItemConfig.h"
#include "rewards/daily/DailyCalendar.h"
#include "rewards/travelbox/TravelBox.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"
#include "ui/base/MUI.h"

namespace {

using namespace std::chrono_literals;

// Somebody in their second park, whose device shows this time.
struct Visit {
    // Must stand before park, since members are built in this order and Begin already uses the
    // game.
    Game game;
    Container& park;

    Visit(const std::filesystem::path& profile, const WallClock& clock)
        : game({.profile = profile, .seed = 1, .clock = clock}), park(Begin()) {}
    Container& Begin() {
        game.BeginInPark();
        // One second of steps lets the park come up before its container is taken from the newest
        // scene.
        for (int i = 0; i < Clock::StepsPerSecond; ++i) game.Step();
        return game.process.scenes.All().back()->container;
    }
    template <class T>
    T& Get() {
        return park.Get<T>();
    }
    const ShopAdGemButton& GemsForAds() {
        return *Get<MUI>().GetWindow<ShopWindow>().Owner().FindBelow<ShopAdGemButton>();
    }
    // Returned by value, because BeginAll hands it on after its game is gone and the test compares
    // it with the item of a later game.
    OutfitItemConfig::UniqueItem ItemOfTheDay() { return Get<ItemsOfferController>().CurrentItem.Get()->Unique(); }
    bool HasDailyOffer() { return Get<Scene>().Root().FindBelow<DailyOffer>()->Owner().IsActiveItself(); }
};

OutfitItemConfig::UniqueItem BeginAll(const std::filesystem::path& profile, const WallClock& clock) {
    SaveArrival(profile, 1);
    {
        // The store and its prefs live in a block of their own, so that they are closed before the
        // game opens the same profile.
        SaveStore store(profile, false);
        PrefsManager prefs(store);
        for (const char* done : {"SW_ChestsActivated", "SB_Visited", "Pref_loot_box_tutorial_ended", "MapNewTutor"})
            prefs.SetInt(done, 1);
        // This day lies before those of all the tests here, so the visit below counts as one on a
        // later day.
        prefs.SetString("DO_LastSessionDate", "01/01/2026 12:00:00 PM +00");
    }
    Visit visit(profile, clock);
    EXPECT_TRUE(visit.Get<DailyCalendar>().Collect(1));
    auto& box = visit.Get<TravelBox>();
    // The box has to be loaded and looked at before it is free, and giving the reward starts its
    // next wait. The tests then expect it not to be free.
    EXPECT_TRUE(box.CheckForLoading());
    box.Look();
    EXPECT_EQ(box.State(), TravelBoxState::Free);
    box.GiveReward();
    const auto& offer = *visit.Get<GemOffersConfig>().Find(1.5f);
    visit.Get<GameStats>().RegisterHardTransaction(offer.Price);
    visit.Get<ShopOfferController>().AddOffer(offer);
    visit.Get<StarterPackController>().MarkAsStarted();
    // Saves the present moment as the last use of the gems for ads, which starts their cooldown
    // without an ad.
    SaveTime(visit.Get<PrefsManager>(), visit.Get<Clock>(), "SAGB_time_0");
    EXPECT_TRUE(visit.HasDailyOffer());
    return visit.ItemOfTheDay();
}

TEST(Clocks, HalfAnHourLaterNoOfferIsOverAndNoRewardIsThereAgainWhateverTheDeviceShows) {
    struct Journey {
        const char* about;
        const char *before, *after;
    };
    // In each journey 30 minutes really pass, though the device shows something else. The first
    // goes from 00:45 to 01:15 in UTC while the local time falls by 30 minutes. The second goes
    // from 18:35 to 19:05 in UTC while the local date falls back a day. In the third the local
    // time leaps 6 h 15 min ahead. Code that compared local times would fail in at least one of
    // them.
    for (const Journey& journey : {
             Journey{"summer time ends", "2026-10-25 02:45:00 +02:00", "2026-10-25 02:15:00 +01:00"},
             Journey{"from Kathmandu to the west, over midnight", "2026-03-05 00:20:00 +05:45",
                     "2026-03-04 19:05:00 +00:00"},
             Journey{"from London to the east", "2026-03-05 09:20:00 +00:00", "2026-03-05 15:35:00 +05:45"},
         }) {
        SCOPED_TRACE(journey.about);
        // A fresh profile for each journey, or the second would find the rewards of the first
        // already taken.
        const PassingProfile profile;
        const auto item = BeginAll(profile.path, WallClock::Read(journey.before));
        Visit visit(profile.path, WallClock::Read(journey.after));

        EXPECT_FALSE(visit.Get<DailyCalendar>().IsRewardAvailable());
        auto& box = visit.Get<TravelBox>();
        box.CheckForLoading();
        box.Look();
        EXPECT_NE(box.State(), TravelBoxState::Free);
        EXPECT_GT(visit.GemsForAds().GetCooldownLeft(), 0);

        // Blink is the leeway for the seconds that are played in both visits, as Begin alone runs
        // one second in each.
        static constexpr double HalfAnHour = 1800, Blink = 10; // seconds
        EXPECT_GE(visit.Get<ShopOfferController>().GetOfferRemainingDuration(*visit.Get<GemOffersConfig>().Find(1.5f)),
                  HalfAnHour - Blink);
        EXPECT_NEAR(visit.Get<StarterPackController>().LeftTime.Get(),
                    StarterPackController::SecondsIn7Days - HalfAnHour, Blink);
        EXPECT_TRUE(visit.HasDailyOffer());
        EXPECT_TRUE(visit.ItemOfTheDay() == item);
        const auto& piggy = visit.Get<MPiggyBank>();
        EXPECT_EQ(piggy.Timer().CurrentState().Get(), PiggyBankState::Standard);
    }
}

TEST(Clocks, TheStarterPackRunsOutAlsoWhileThePhoneIsPutAway) {
    const PassingProfile profile;
    BeginAll(profile.path, WallClock::Read("2026-03-05 12:00:00 +00:00"));
    Visit visit(profile.path, WallClock::Read("2026-03-05 12:00:00 +00:00"));
    // Time moves while the game is paused, and no step follows Resume. The 32 hours, 115200 s,
    // must therefore be taken off by the time the left time is read.
    visit.game.Pause();
    visit.game.process.clock.Shift(32h);
    visit.game.Resume();
    const double passed = std::chrono::duration<double>(32h).count();
    EXPECT_NEAR(visit.Get<StarterPackController>().LeftTime.Get(), StarterPackController::SecondsIn7Days - passed, 10);
}

// Rewards wait until the old time is reached again, what runs out ends, and what is only counted goes on.
TEST(Clocks, SetBackByADayTheyBringNothingAndBreakNothing) {
    const PassingProfile profile;
    BeginAll(profile.path, WallClock::Read("2026-03-05 12:00:00 +00:00"));
    // This is 23 h 55 min before the first visit, so every time saved there now lies in the
    // future.
    Visit visit(profile.path, WallClock::Read("2026-03-04 12:05:00 +00:00"));
    EXPECT_FALSE(visit.Get<DailyCalendar>().IsRewardAvailable());
    auto& box = visit.Get<TravelBox>();
    box.CheckForLoading();
    box.Look();
    EXPECT_NE(box.State(), TravelBoxState::Free);
    EXPECT_EQ(visit.Get<ShopOfferController>().GetOfferRemainingDuration(*visit.Get<GemOffersConfig>().Find(1.5f)), 0);
    EXPECT_FALSE(visit.HasDailyOffer());
    // The negative time passed must not be added: the pack would then have 86100 s more than its
    // seven days.
    EXPECT_NEAR(visit.Get<StarterPackController>().LeftTime.Get(), StarterPackController::SecondsIn7Days, 10);
    EXPECT_LE(visit.GemsForAds().GetCooldownLeft(), 0);
    EXPECT_EQ(visit.Get<MPiggyBank>().Timer().CurrentState().Get(), PiggyBankState::Standard);
}

} // namespace
