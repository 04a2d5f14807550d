/*
 * Checks when an ad break may interrupt the player, what it pays and what calls it off. The
 * fixture builds a player who meets the conditions, and the tests take one away or move the clock
 * to either side of a limit. Ask requests a break and tells a refusal by its immediate callback; a
 * break that was accepted calls back later, so the counter of callbacks also shows how it ended.
 * Further tests cover the breaks for idle and returning players, the ad at the start and the
 * banner.
 */
#include "monetisation/ads/breaks/MInterstitials.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "app/player/WindowGuide.h"
#include "economy/income/MIncome.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/world/Application.h"
#include "engine/world/Touches.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/ads/breaks/AdBreakCanvas.h"
#include "monetisation/ads/breaks/NoActionsInterstitials.h"
#include "monetisation/ads/breaks/UnfoldInterstitials.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "platform/ads/IAdService.h"
#include "support/Reports.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/base/SafeAreaHelper.h"
#include "ui/queue/QueuedEventsController.h"

using namespace std::chrono_literals;

namespace {

// Keeps the queue occupied: Play does nothing, so the event stays current until the test calls
// InvokeEnded.
struct Busy : QueuedEvent<IQueuedEventsHolder, int> {
    Busy() : QueuedEvent(nullptr, 0, {"Busy", 0}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {}
};

// The starting point is a second session with a first rewarded ad seen, star level 1 and a slide.
// Pauses are 50 s after an ad and 60 s after the start, which the times in the tests are measured
// against.
struct AdBreaks : testing::Test, TestPark {
    MInterstitials& breaks = Get<MInterstitials>();
    // Counts the callbacks of refused and of finished breaks alike, so expected values must
    // include both.
    int over = 0;

    AdBreaks() {
        Build({.type = StationType::Slide});
        Open();
        Get<GameStats>().SetSessionNumber(2);
        Prefs().SetInt(PrefKeys::FirstRewardShown, 1);
        stats.StarsLevel.Set(1);
        for (const char* pause : {"skip_after_any_inter", "skip_after_any_rewarded"}) SetRemote(pause, "50");
        SetRemote("skip_after_app_start", "60");
        Get<MAds>().Initialize();
    }
    // Taking the reports also removes them, so a call whose result is dropped clears what was
    // gathered before.
    std::size_t Requests() { return TakeReports(Get<MAnalytics>(), {"ad_view_request"}).size(); }
    double Age() { return process->clock.UnscaledTime(); }
    // Takes an age of the process, not a duration: at 10 s, PassUntil(60) lets 50 s pass. The
    // unscaled time is used because a break sets TimeScale to 0.
    void PassUntil(double age) { Pass(age - Age()); }
    bool IsShown() { return scene->Root().FindNamed("LocalBreak") != nullptr; }
    // True means accepted, not shown: the break may still wait in the queue or behind its gift
    // screen.
    bool Ask(AdBreakGift gift = {}) {
        const int before = over;
        breaks.ShowInterstitial("zone_unlocked", gift, [this] { ++over; });
        return over == before; // who is refused hears of it at once
    }
    void WatchRewarded(double seconds) {
        Get<MAds>().ShowRewardedAd("here", AdViewType::Investor, [](bool) {});
        Pass(seconds);
        scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>()->Click();
        Pass(0.1);
    }
};

TEST_F(AdBreaks, ComeRarely) {
    SetRemote("show_ad_break_screen", "false");
    PassUntil(59.9);
    Requests();
    EXPECT_FALSE(Ask()) << "the player has just come";
    // A refusal for lack of time is still reported as a request, unlike one for lack of stars
    // further down.
    EXPECT_EQ(Requests(), 1);
    PassUntil(60);
    EXPECT_TRUE(Ask());
    EXPECT_FALSE(Ask()) << "one is enough";
    Pass(0.1);
    EXPECT_TRUE(IsShown());
    EXPECT_EQ(process->clock.TimeScale, 0);
    // Two callbacks so far, from the refusals at 59.9 s and at 60 s; the break on the screen adds
    // the third when it goes.
    EXPECT_EQ(over, 2);
    Pass(5);
    EXPECT_FALSE(IsShown()) << "it goes by itself";
    EXPECT_EQ(over, 3);
    EXPECT_EQ(process->clock.TimeScale, 1);
    // This is about 113 s, more than 50 s after the break began at 60 s but less than 50 s after
    // it ended. The refusal shows that the pause runs from the end; two seconds later it is over.
    Pass(48);
    EXPECT_FALSE(Ask());
    Pass(2);
    EXPECT_TRUE(Ask());
}

TEST_F(AdBreaks, NeverCloseToAnAdThatThePlayerChose) {
    PassUntil(60);
    WatchRewarded(1); // and closed early: 50 s after any of them, however it ended
    Pass(49);
    EXPECT_FALSE(Ask());
    Pass(1);
    // The rewarded ad was closed 50.1 s ago, so its own pause is over and the refusal that follows
    // is due to the ticket.
    Get<MAds>().RegisterAdTicket();
    EXPECT_FALSE(Ask());
    Pass(10);
    EXPECT_TRUE(Ask());
}

TEST_F(AdBreaks, NeedAPlayerWhoKnowsParkAndAds) {
    PassUntil(60);
    stats.StarsLevel.Set(0);
    Requests();
    EXPECT_FALSE(Ask());
    // Without a star the request isn't even reported.
    EXPECT_EQ(Requests(), 0);
    stats.StarsLevel.Set(1);
    Prefs().DeleteKey(PrefKeys::FirstRewardShown);
    EXPECT_FALSE(Ask());
    SetRemote("more_ads_for_google", "true"); // who is to see more needs neither
    EXPECT_TRUE(Ask());
}

TEST_F(AdBreaks, EndForGoodWithNoAds) {
    PassUntil(60);
    auto& queue = scene->container.Get<QueuedEventsController>();
    const auto window = std::make_shared<Busy>();
    // The break is accepted but has to queue behind this event, which leaves time for the purchase
    // to come in between.
    queue.AddEvent(window);
    EXPECT_TRUE(Ask());
    Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activate();
    window->InvokeEnded();
    // The break that was dropped still calls back, or whoever asked for it would wait forever.
    EXPECT_EQ(over, 1) << "the one that waited doesn't come, either";
    EXPECT_FALSE(queue.HasCurrentEvent());
    EXPECT_FALSE(Ask());
}

TEST_F(AdBreaks, GiveWhatTheyShowWithoutAnAdWhenNoAdsComesMeanwhile) {
    PassUntil(60);
    const double before = stats.Money.Get();
    ASSERT_TRUE(Ask({.money = 2500}));
    Pass(0.5);
    // Half a second in, the gift is announced but the ad has not begun: the purchase cancels the
    // ad, not the gift.
    Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activate();
    // Looks in steps of 0.1 s over 3 s, since one look at the end could miss an ad that came and
    // went.
    for (int i = 0; i < 30; ++i) {
        Pass(0.1);
        ASSERT_FALSE(IsShown());
    }
    EXPECT_EQ(stats.Money.Get(), before + 2500);
    EXPECT_FALSE(scene->Root().FindBelow<AdBreakCanvas>()->Owner().IsActive());
    EXPECT_EQ(over, 1);
}

TEST_F(AdBreaks, GiveWhatTheyShowOnce) {
    PassUntil(60);
    auto& cover = *scene->Root().FindBelow<AdBreakCanvas>();
    const double before = stats.Money.Get();
    ASSERT_TRUE(Ask({.money = 2500}));
    EXPECT_EQ(cover._giftAmountText->Text(), "2.5K");
    Pass(1);
    // Fails the service once the gift has been promised. Nothing is paid yet at this moment; the
    // 2500 come within the next 3 s although no ad was shown.
    process->services.Set("ads", "fail"); // it can't be shown after all
    EXPECT_EQ(stats.Money.Get(), before);
    Pass(3);
    EXPECT_EQ(stats.Money.Get(), before + 2500);
    EXPECT_FALSE(cover.Owner().IsActive());
    EXPECT_EQ(over, 1);

    process->services.Set("ads", "ready");
    // Lets the 50 s pause run out before the second half asks again.
    Pass(60);
    const int gems = Get<GameStats>().HardBalance().Get();
    ASSERT_TRUE(Ask({.gems = 1}));
    // Drops the earlier reports, so that the last one below belongs to this break.
    TakeReports(Get<MAnalytics>());
    Pass(10);
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), gems + 1);
    // The last of the two kinds must be the ad's end, which means that the reward is reported
    // before it.
    EXPECT_TRUE(TakeReports(Get<MAnalytics>(), {"reward", "ad_view_finish"}).back().starts_with("ad_view"));
}

TEST_F(AdBreaks, GiftIsTwiceWhatTheSlidePaysOrAGem) {
    Pass(1);
    auto& cover = *scene->Root().FindBelow<AdBreakCanvas>();
    // Read before the ad boost is switched on, so that the expected gift is free of it.
    const double pays = level->Buildings.at(StationType::Slide)->BuildingComponent->CurrentIncome();
    scene->container.Get<MIncome>().SetAdBoost(true); // which the gift doesn't follow
    // At 0.3 the draw means money and at 0.7 a gem, yet both give money here because the level
    // number isn't 1 yet.
    process->random.Script("AdBreakGift", {0.3, 0.7});
    EXPECT_EQ(cover.ChooseGift().money, 2 * pays);
    EXPECT_EQ(cover.ChooseGift().money, 2 * pays) << "without a perk, gems mean nothing yet";
    Get<GameStats>().SetLevelNumber(1);
    // The same draws in the other order: 0.7 now gives the gem, and 0.3 still gives money.
    process->random.Script("AdBreakGift", {0.7, 0.3});
    EXPECT_EQ(cover.ChooseGift().gems, 1);
    EXPECT_EQ(cover.ChooseGift().money, 2 * pays);
}

TEST_F(AdBreaks, ComeToWhoOnlyWatchesOrComesBack) {
    SetRemote("use_no_actions_interstitials", "true");
    SetRemote("show_ad_break_screen", "false");
    PassUntil(60);
    auto& idle = Rule<NoActionsInterstitials>();
    idle.SetEnabled(true);
    idle.Wake();
    process->touches.Add({0, TouchPhase::Down, {300, 600}});
    Pass(5);
    EXPECT_FALSE(IsShown()) << "a finger is on the screen";
    process->touches.Add({0, TouchPhase::Up, {300, 600}});
    // 1.8 s after the finger was lifted there is nothing, at 2.2 s there is a break. The wait
    // starts at the release, as the 5 s of holding don't count.
    Pass(1.8);
    EXPECT_FALSE(IsShown());
    Pass(0.4);
    EXPECT_TRUE(IsShown());
}

TEST_F(AdBreaks, ComeToWhoReturnsAfterALongTime) {
    SetRemote("show_unfold_inter", "true");
    SetRemote("show_ad_break_screen", "false");
    Rule<UnfoldInterstitials>().Wake();
    PassUntil(60);
    // Acts out an absence by pausing, shifting the clock and resuming, then looks for up to 5 s.
    // The limit is strict: 300 s are not enough, 301 s are.
    const auto comesBackAfter = [this](std::chrono::seconds time) {
        process->application.Paused.Raise(true);
        process->clock.Shift(time);
        process->application.Paused.Raise(false);
        const auto isShown = [this] {
            // Runs at each look, as the earnings window may open at any moment of the wait.
            WindowGuide::Leave(scene->container.Get<MUI>()); // the one with what was earned meanwhile
            return IsShown();
        };
        return Until(isShown, 5) >= 0;
    };
    EXPECT_FALSE(comesBackAfter(300s));
    EXPECT_TRUE(comesBackAfter(301s));
    EXPECT_TRUE(comesBackAfter(1h)) << "still the same one";
    Pass(5);
    EXPECT_FALSE(IsShown()) << "it was why the game was out of sight";
}

TEST_F(AdBreaks, OneMayGreetWhoOpensTheGameAgain) {
    auto& ads = Get<MAds>();
    const auto isGreeted = [&] {
        ads.ShowAppOpen();
        Pass(0.1);
        return IsShown();
    };
    Pass(1);
    EXPECT_FALSE(isGreeted()) << "unless that is switched on";
    SetRemote("show_app_open_ad", "true");
    // The switch is already on, so this refusal comes from the session number alone.
    Get<GameStats>().SetSessionNumber(1);
    EXPECT_FALSE(isGreeted()) << "a newcomer";
    Get<GameStats>().SetSessionNumber(2);
    EXPECT_TRUE(isGreeted());
    EXPECT_EQ(process->clock.TimeScale, 0);
    Pass(6);
    EXPECT_FALSE(IsShown());
    EXPECT_EQ(process->clock.TimeScale, 1);
    // The switch and session still allow it; what refuses is that this process has greeted once.
    EXPECT_FALSE(isGreeted()) << "once a start";
}

TEST_F(AdBreaks, ABannerComesAfterTheSlideMakesRoomForItselfAndGoesWithNoAds) {
    const auto isThere = [this] { return scene->Root().FindNamed("LocalBanner") != nullptr; };
    const auto& edge = Get<SafeAreaHelper>();
    SetRemote("show_banner", "true");
    // Earlier than the 60 s that breaks wait for, which don't hold the banner back: it is there at
    // about 45.2 s, once the slide has level 2.
    PassUntil(45);
    EXPECT_FALSE(isThere()) << "the slide is still the first one";
    stats.Station(StationType::Slide).UpgradedLevelNumber.Set(2);
    Pass(0.2);
    EXPECT_TRUE(isThere());
    EXPECT_GT(edge.FreeArea().low.y, 0);
    Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activate();
    Pass(0.2);
    EXPECT_FALSE(isThere());
    // The lower edge returns to 0, so the room that was made for the banner is given back.
    EXPECT_EQ(edge.FreeArea().low.y, 0);
}

} // namespace
