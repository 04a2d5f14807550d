#include "events/icecream/MHybridEvent.h"

#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "economy/boosters/MBoosters.h"
#include "events/LiveEventPark.h"
#include "events/icecream/IceCreamReward.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/Purchases.h"
#include "park/buildings/BuildingComponent.h"
#include "support/KilledMoments.h"
#include "support/Reports.h"

using enum ChallengeEventState;
using testing::ElementsAre;

namespace {

// Four days of ice cream from 13 March on; the next begin two weeks later.
struct IceCreamDays : testing::Test, LiveEventPark {
    using TestPark::Run; // not the test's own
    static constexpr const char* Key = "Ice_cream_progress";
    static constexpr const char* GoldenCone = "com.vantrell.splashvale.ice_cream_golden_cone";
    static constexpr int GoldenStep = 23;

    IceCreamDays()
        : LiveEventPark(
              {{"use_calendar", "false"},
               {"use_ice_cream_event", "true"},
               {"ice_cream_event_config",
                R"({"_timings":[{"_state":1,"_time":43200},{"_state":2,"_time":345600},{"_state":3,"_time":864000}]})"}},
              {{StationType::Slide}}) {
        SetClock("2027-03-13 09:00");
        Prefs().DeleteKey(PrefKeys::FirstSessionDateTime); // the player has just come
    }
    MHybridEvent& Event() { return scene->container.Get<MHybridEvent>(); }
    HybridEventProgress& Progress() { return Event().Progress(); }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
    int GemsOf(int step) {
        double gems = 0;
        for (const auto& reward : Event().Config().Step(step)._rewards)
            if (dynamic_cast<const GemsReward*>(reward.get())) gems += reward->Amount();
        return static_cast<int>(gems);
    }
    void Begin() {
        game->StarsAmountInitialized.Set(true);
        PlayTo("2027-03-13 10:00");
        ASSERT_TRUE(Event().IsActive());
    }
    void Serve(int amount) {
        Progress().IncreaseSavedAmount(amount);
        for (int i = 0; i < amount; ++i) ASSERT_TRUE(Event().Convert());
    }
    void Pay(const std::string& product) { // as the store tells it, whenever that is
        StoreProduct paid{.id = product};
        paid.transactionId = product;
        Get<MIAPManager>().ProcessPurchase(paid);
    }
};

TEST_F(IceCreamDays, StepsThatWereNotTakenAreGivenAtTheEnd) {
    Begin();
    Serve(8); // three steps: gems, a ticket, gems
    ASSERT_TRUE(Event().Claim());
    const int before = Gems();
    PlayTo("2027-03-17 00:10");
    ASSERT_FALSE(Event().IsActive());
    const int left = GemsOf(1) + GemsOf(2);
    EXPECT_EQ(Gems(), before + left);
    EXPECT_EQ(Event().LastResult().reached, 3);
    EXPECT_EQ(Event().LastResult().left.All().size(), 2u);

    ComeBackAt("2027-03-27 08:00");
    ASSERT_TRUE(Event().IsActive());
    Serve(1);
    ComeBackAt("2027-04-10 08:00"); // that one ended while nobody played, and another one takes place
    EXPECT_EQ(Gems(), before + left + GemsOf(0));
    EXPECT_EQ(Progress().LastCompletedStepIndex().Get(), -1);
}

TEST_F(IceCreamDays, StarsBringIceCreamThatMakesTheStandGrow) {
    BuildingComponent& slide = *level->Buildings.at(StationType::Slide)->BuildingComponent;
    slide.EventStarReceived.Raise();
    Begin();
    EXPECT_EQ(Prefs().GetString(Key),
              R"({"LastCompletedStepIndex":{"value":-1},"SavedAmount":{"value":0},"ConvertedAmount":{"value":0}})");
    TakeReports(Get<MAnalytics>());
    slide.EventStarReceived.Raise();
    slide.EventStarReceived.Raise();
    EXPECT_FALSE(Event().Claim());
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(Event().Convert());
    const int before = Gems();
    EXPECT_TRUE(Event().Claim());
    EXPECT_EQ(Gems(), before + GemsOf(0));
    EXPECT_EQ(Prefs().GetString(Key),
              R"({"LastCompletedStepIndex":{"value":0},"SavedAmount":{"value":2},"ConvertedAmount":{"value":4}})");
    const std::string gems = std::to_string(GemsOf(0));
    EXPECT_THAT(TakeReports(Get<MAnalytics>(), {"reward", "ice_cream_event_progress"}),
                ElementsAre("reward season_event_station_upgrade ice_cream_Slide ice_cream 3 ice_cream -1",
                            "reward season_event_station_upgrade ice_cream_Slide ice_cream 3 ice_cream -1",
                            "ice_cream_event_progress 1 progress", "ice_cream_event_progress 1 unlock",
                            "ice_cream_event_progress 2 progress", "ice_cream_event_progress 2 progress",
                            "ice_cream_event_progress 2 progress", "ice_cream_event_progress 2 unlock",
                            "ice_cream_event_progress 1 claim",
                            "reward season_event_main_screen ice_cream_main_screen_1 gems " + gems + " gems -1"));
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(Event().Convert());
    EXPECT_FALSE(Event().Convert()) << "none is left";
}

TEST_F(IceCreamDays, ReportsTellWhetherItFlew) {
    Begin();
    TakeReports(Get<MAnalytics>());
    for (const Object* from : std::initializer_list<const Object*>{nullptr, &scene->Root()})
        IceCreamReward(5, GemRewardSource::season_event_shop).Give(Get<RewardEvents>(), from, {.challengeNumber = 3});
    EXPECT_THAT(TakeReports(Get<MAnalytics>(), {"reward"}),
                ElementsAre("reward season_event_shop season_event_shop iceCream 5 iceCream 3",
                            "reward season_event_shop ice_cream_ ice_cream 5 ice_cream -1"));
}

TEST_F(IceCreamDays, WhatIsPaidLateWaitsForTheNextTimeAndNothingElseIsLeft) {
    Begin();
    Serve(8);
    EXPECT_TRUE(Event().Claim());
    Progress().IncreaseSavedAmount(5);
    PlayTo("2027-03-17 00:00");
    EXPECT_FALSE(Event().IsActive());
    Pay("com.vantrell.splashvale.ice_cream_bulk");
    EXPECT_FALSE(Event().Convert());
    EXPECT_FALSE(Prefs().HasKey(Key));
    EXPECT_FALSE(Prefs().HasKey("Ice_crem_soft_shop_saves"));
    const int before = Gems();
    Pay(GoldenCone);
    EXPECT_EQ(Gems(), before + GemsOf(GoldenStep)) << "a step that was paid gives what it says";
    ComeBackAt("2027-03-27 08:00");
    ASSERT_TRUE(Event().IsActive());
    EXPECT_EQ(Prefs().GetString(Key),
              R"({"LastCompletedStepIndex":{"value":-1},"SavedAmount":{"value":60},"ConvertedAmount":{"value":0}})");
    Serve(1);
    ComeBackAt("2027-04-10 08:00"); // that one has passed, and another one takes place
    EXPECT_EQ(Progress().SavedAmount().Get(), 0);
    EXPECT_EQ(Progress().EventLevel().Get(), 0);
}

TEST_F(IceCreamDays, WhatComesAfterTheEndIsForTheNextTimeUnlessItIsServed) {
    Begin();
    Progress().IncreaseSavedAmount(5);
    Event().IsLookedAt.Set(true);
    PlayTo("2027-03-17 00:01");
    Pay("com.vantrell.splashvale.ice_cream_bulk");
    EXPECT_EQ(Progress().SavedAmount().Get(), 65);
    for (int i = 0; i < 7; ++i) EXPECT_TRUE(Event().Convert());
    Event().IsLookedAt.Set(false);
    ASSERT_FALSE(Event().IsActive());
    ComeBackAt("2027-03-27 08:00");
    EXPECT_EQ(Progress().SavedAmount().Get(), 58);
}

TEST_F(IceCreamDays, TheLastStepIsBoughtAndTakenOnce) {
    Begin();
    Serve(Event().Config().Capacity());
    Progress().IncreaseSavedAmount(5);
    EXPECT_FALSE(Event().Convert()) << "the stand has all";
    EXPECT_EQ(Progress().SavedAmount().Get(), 5);
    for (int step = 0; step < 23; ++step) EXPECT_TRUE(Event().Claim());
    EXPECT_FALSE(Event().Claim()) << "it costs money";
    const int before = Gems();
    Pay(GoldenCone);
    Pay(GoldenCone); // told once more
    EXPECT_EQ(Gems(), before + GemsOf(GoldenStep));
    EXPECT_EQ(Progress().LastCompletedStepIndex().Get(), 23);
}

TEST_F(IceCreamDays, TreatsCostIceCreamAndRunOut) {
    Begin();
    HESoftShop& shop = Event().SoftShop();
    EXPECT_FALSE(shop.HaveAvailablePlacements().Get());
    Serve(4); // two steps
    EXPECT_TRUE(shop.Buy(0)) << "a gift";
    EXPECT_FALSE(shop.Buy(0));
    Progress().IncreaseSavedAmount(14);
    EXPECT_FALSE(shop.Buy(1));
    Progress().IncreaseSavedAmount(1);
    EXPECT_FALSE(shop.CanBuy(2)) << "the stand is too small";
    EXPECT_TRUE(shop.Buy(1));
    EXPECT_EQ(Progress().SavedAmount().Get(), 0);
    EXPECT_EQ(Get<MBoosters>().GetBooster(BoosterType::TimeAccelerator).Amount(), 1);
    EXPECT_THAT(Prefs().GetString("Ice_crem_soft_shop_saves"),
                testing::StartsWith(R"({"PlacementData":[{"CurrentAvailableAmount":0,"Index":0},)"
                                    R"({"CurrentAvailableAmount":1,"Index":1},)"));
}

TEST_F(IceCreamDays, ThreeAdsADayBringMore) {
    Begin();
    HEExchange& exchange = Event().Exchange();
    for (const char* day : {"14", "15"}) {
        const std::string date = std::string("2027-03-") + day;
        const int before = Progress().SavedAmount().Get();
        for (const char* time : {" 10:00", " 10:06", " 15:00"}) {
            PlayTo(date + time);
            exchange.Refresh(); // the player opens its shop
            EXPECT_TRUE(exchange.HasOffer().Get()) << date << time;
            exchange.GiveForAd();
            EXPECT_FALSE(exchange.HasOffer().Get());
            if (exchange.Attempts() < exchange.MostAttempts()) EXPECT_NEAR(exchange.GetCooldownLeft(), 300, 2);
        }
        EXPECT_EQ(Progress().SavedAmount().Get(), before + 6 + 8 + 10);
        EXPECT_NEAR(exchange.GetCooldownLeft(), 9 * 3600, 3);
    }
    PlayTo("2027-03-16 00:01");
    EXPECT_EQ(exchange.Attempts(), 0);
    const int yesterday = Progress().SavedAmount().Get();
    exchange.GiveForAd({.iceCream = 8, .day = Today(process->clock) - std::chrono::days(1)});
    EXPECT_EQ(Progress().SavedAmount().Get(), yesterday + 8);
    EXPECT_EQ(exchange.Attempts(), 0) << "midnight passed during the ad";
    EXPECT_TRUE(exchange.HasOffer().Get());
    Prefs().SetString("HEI_CycleStart", "03/16/2028 00:00:00 AM +00"); // left by a clock that was ahead
    EXPECT_EQ(exchange.Attempts(), 0);
    const int saved = Progress().SavedAmount().Get();
    EXPECT_FALSE(exchange.SwapGems());
    Get<GameStats>().RegisterHardTransaction(19 - Gems());
    EXPECT_FALSE(exchange.SwapGems());
    Get<GameStats>().RegisterHardTransaction(1);
    EXPECT_TRUE(exchange.SwapGems());
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(Progress().SavedAmount().Get(), saved + 15);
}

TEST_F(IceCreamDays, EachActIsOneWrite) {
    Begin();
    Serve(4);
    Progress().IncreaseSavedAmount(20);
    Get<GameStats>().RegisterHardTransaction(20);
    const PassingFolder copies;
    int number = 0;
    const std::vector<std::function<void()>> acts{[this] { Event().Claim(); },
                                                  [this] { Event().Convert(); },
                                                  [this] { Event().SoftShop().Buy(1); },
                                                  [this] { Event().Exchange().GiveForAd(); },
                                                  [this] { Event().Exchange().SwapGems(); },
                                                  [this] { Pay("com.vantrell.splashvale.ice_cream_bundle"); }};
    for (const auto& act : acts)
        EXPECT_EQ(ProfilesOfKillsWithin(profile, copies.path / std::to_string(number++), act).size(), 1U) << number;
}

} // namespace
