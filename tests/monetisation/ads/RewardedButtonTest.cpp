/*
 * Follows a rewarded button from tap to reward and also checks what is reported, how the button
 * looks and when failed ads are tried again. The fixture puts a button on the canvas and counts
 * its two answers, and Told gives the ad reports since it was last called. A ticket or a free turn
 * can take the place of the ad. The last test uses no button and watches the loading of the three
 * kinds of ads alone.
 */
#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "core/scenes/MSceneLoader.h"
#include "economy/boosters/MBoosters.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Panel.h"
#include "monetisation/ads/BoostOfferRewardedButton.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "platform/ads/IAdService.h"
#include "rewards/Reward.h"
#include "support/Reports.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

using testing::ElementsAre;

namespace {

struct RewardedButton : testing::Test, TestPark {
    GameStats& player = Get<GameStats>();
    MAds& ads = Get<MAds>();
    UIRewardedButton* button = nullptr;
    int earned = 0, refused = 0;

    RewardedButton() {
        Open();
        Object& made =
            process->templates.Instantiate("widgets/ads/AdButton", scene->container.Get<MUI>()._canvas->Owner());
        made.SetActive(true);
        button = made.Find<UIRewardedButton>();
        Offer();
    }
    void Offer() {
        // Both callbacks just count, so a test can tell a reward from a refusal and see one that
        // comes twice. The counts are not reset by a new offer.
        button->Initialize([this] { ++earned; }, [this] { ++refused; });
    }
    void LoadAd() {
        ads.Initialize();
        Pass(10.2); // newcomers see the park first
    }
    std::vector<std::string> Told() { // of the ad, the names of all reports since the last call
        std::vector<std::string> names;
        // The name is what stands before the first space. A report without a space is kept whole,
        // as find then gives npos.
        for (const std::string& report : TakeReports(Get<MAnalytics>()))
            if (const std::string name = report.substr(0, report.find(' '));
                name.starts_with("ad_view") || name.starts_with("reward"))
                names.push_back(name);
        return names;
    }
    void Tap() { button->Button().Click(); }
    Button& CloseOfAd() { return *scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>(); }
};

TEST_F(RewardedButton, WaitsForAnAdAndShowsIt) {
    LoadAd();
    EXPECT_EQ(button->State(), RewardedButtonState::Ready);
    process->services.Set("ads", "late 3"); // the next one
    // With 29 rewards seen, this one is the thirtieth and brings the extra report
    // "rewards_watched_30".
    Prefs().SetInt("AnalyticalRewardCounter_SeenRewardAmount", 29);

    // Called for its effect alone: the reports of the loading are taken away, so that the list
    // below begins with the tap.
    Told();
    Tap();
    const double before = Now();
    Pass(4.9);
    EXPECT_EQ(earned, 0);
    Pass(1.1);
    EXPECT_EQ(earned, 1) << "who leaves the game now has it";
    // The order counts as well: the ad finishes before the reward is reported, and all of it comes
    // while the ad is still open.
    EXPECT_THAT(Told(), ElementsAre("ad_view_request", "ad_view_start", "ad_view_request", "ad_view_finish",
                                    "rewards_watched_30", "reward_watched"));
    EXPECT_LT(Now() - before, 0.1) << "what flies waits until the player sees it";
    Pass(4.5);
    EXPECT_EQ(scene->Root().FindNamed("LocalAd"), nullptr) << "a boost already runs down behind it";
    EXPECT_EQ(earned, 1);
    EXPECT_EQ(process->clock.TimeScale, 1);
    EXPECT_EQ(refused, 0);

    Offer();
    EXPECT_EQ(button->State(), RewardedButtonState::Waiting);
    Tap();
    EXPECT_TRUE(button->Button().IsUsable()) << "there is nothing to wait for";
    Pass(3);
    EXPECT_EQ(button->State(), RewardedButtonState::Ready);
    EXPECT_TRUE(ads.IsRewardedAdReady()) << "the next one";
}

TEST_F(RewardedButton, AnAdClosedTooEarlyOrFailingEarnsNothing) {
    LoadAd();
    Told();
    Tap();
    Pass(1);
    CloseOfAd().Click();
    Pass(0.2);
    // An ad that is broken off reports a close in place of the finish, and no reward.
    EXPECT_THAT(Told(), ElementsAre("ad_view_request", "ad_view_start", "ad_view_request", "ad_view_close"));
    EXPECT_EQ(refused, 1);
    EXPECT_TRUE(button->Button().IsUsable());
    EXPECT_EQ(process->clock.TimeScale, 1);

    Offer();
    process->services.Set("ads", "fail");
    Tap();
    Pass(0.2);
    EXPECT_EQ(refused, 2);
    EXPECT_EQ(process->clock.TimeScale, 1);
    Pass(1);
    EXPECT_EQ(button->State(), RewardedButtonState::Waiting);
    Told();
    // Starts as true, so that false proves two things: the callback was called, and before
    // ShowRewardedAd returned.
    bool isEarned = true;
    ads.ShowRewardedAd("here", AdViewType::Investor, [&](bool now) { isEarned = now; });
    EXPECT_FALSE(isEarned) << "there is none";
    // A request without a start shows that no ad came up.
    EXPECT_THAT(Told(), ElementsAre("ad_view_request"));
    process->services.Set("ads", "ready");
    Pass(7); // it tries again after 2 s, then after 4
    EXPECT_EQ(button->State(), RewardedButtonState::Ready);
    EXPECT_EQ(earned, 0);
}

TEST_F(RewardedButton, PaysAsManyGemsAsItPromisedWhenItWasTapped) {
    LoadAd();
    auto& boosters = Get<MBoosters>();
    boosters.AddBooster(BoosterType::GemMultiplier, 1);
    boosters.GetBooster(BoosterType::GemMultiplier).Activate();
    // The sum is worked out when this runs, and without help a booster that ended during the ad
    // would no longer count.
    const auto give = [this] { GemsReward(10, GemRewardSource::shop).ApplyImmediate(Get<RewardEvents>(), {}); };
    button->Initialize(give);
    Tap();
    // The shift comes after the tap, so the booster is active when the gems are promised and over
    // when they are paid.
    process->clock.Shift(std::chrono::hours(1)); // the booster ends during the ad
    Pass(6);
    // The 10 gems are doubled by the booster of the tap. The same reward given directly afterwards
    // brings a plain 10, which makes 30 and shows that the booster is really over.
    EXPECT_EQ(player.HardBalance().Get(), 20);
    give();
    EXPECT_EQ(player.HardBalance().Get(), 30);
}

TEST_F(RewardedButton, LooksUsableWheneverItIs) {
    LoadAd();
    Object& made =
        process->templates.Instantiate("widgets/ads/BoostOfferButton", scene->container.Get<MUI>()._canvas->Owner());
    made.SetActive(true);
    auto& boost = *made.Find<BoostOfferRewardedButton>();
    // OnSight brings the colour up to date, so it is called before each look at a usable button.
    boost.OnSight();
    EXPECT_EQ(boost._buttonImage->_tone, Tone::Violet);
    // Another place uses up the loaded ad, so this button has none to show and must turn grey.
    ads.ShowRewardedAd("elsewhere", AdViewType::Investor, [](bool) {});
    boost.ShowTimer(true); // while nobody looks
    EXPECT_EQ(boost._buttonImage->_tone, Tone::Grey);
    // Time enough for the other ad to end and a new one to load. The button must then find its way
    // back from grey.
    Pass(15);
    boost.OnSight();
    EXPECT_EQ(boost.State(), RewardedButtonState::Ready);
    EXPECT_EQ(boost._buttonImage->_tone, Tone::Violet);
}

TEST_F(RewardedButton, ATicketStandsForAnAdAndFreeForBoth) {
    SetRemote("use_tickets", "true");
    player.AddTickets(2, true);
    // One step is enough for the button to notice the tickets.
    Pass(Step);
    EXPECT_EQ(button->State(), RewardedButtonState::Ticket);
    button->SetFree(true);
    EXPECT_EQ(button->State(), RewardedButtonState::Free);
    Tap();
    EXPECT_EQ(earned, 1);
    EXPECT_EQ(player.TicketsBalance().Get(), 2);

    // Offering again takes back the free turn, so the next tap has to be paid with a ticket.
    Offer();
    Pass(Step);
    Tap();
    Tap();
    EXPECT_EQ(earned, 1) << "the ticket still flies";
    Pass(1);
    EXPECT_EQ(earned, 2);
    // Of two tickets one is left after two quick taps: the second tap found the first ticket in
    // flight.
    EXPECT_EQ(player.TicketsBalance().Get(), 1);
}

TEST_F(RewardedButton, WhoLeavesTheParkWhileATicketFliesKeepsIt) {
    SetRemote("use_tickets", "true");
    player.AddTickets(1, true);
    Tap();
    // The flight takes less than a second, as the test above shows, so after 0.6 s the ticket is
    // still on its way.
    Pass(0.6);
    Get<MSceneLoader>().ReloadActivePark();
    Pass(0.2); // it lands before the cover is closed
    // The ticket is taken when it lands and not when it is tapped. As the park is already being
    // left, neither the payment nor the reward may happen.
    EXPECT_EQ(player.TicketsBalance().Get(), 1);
    EXPECT_EQ(earned, 0) << "it would be for nothing";
}

TEST(AdLoading, LeavesNewcomersInPeaceAndTriesAgainLessAndLessOften) {
    // In the first session the loading waits 10 s, in the second it begins at once. All times
    // below are moved by this wait.
    for (const auto& [session, later] : {std::pair{1, 10.}, {2, 0.}}) {
        SCOPED_TRACE(session);
        TestPark park;
        park.Open();
        park.Get<GameStats>().SetSessionNumber(session);
        park.Pass(1);
        // Set before Initialize, so that every try fails and leaves its time in the lists.
        park.process->services.Set("ads", "fail");
        const double began = park.Now();
        std::vector<double> rewarded, interstitial, appOpen;
        auto& service = park.Get<IAdService>();
        for (const auto& [ads, failures] : {std::pair{&service.Rewarded(), &rewarded},
                                            {&service.Interstitial(), &interstitial},
                                            {&service.AppOpen(), &appOpen}})
            ads->LoadFailed.Subscribe([&park, began, failures] { failures->push_back(park.Now() - began); }).ForGood();
        // Comes after the subscriptions, or the first failure of a session without a wait could be
        // missed.
        park.Get<MAds>().Initialize();
        // The last try expected is at 254 s and the next would be at 318 s, so 270 s end between
        // the two.
        park.Pass(later + 270);
        const auto at = [later](double seconds) { return testing::DoubleNear(later + seconds, 0.3); };
        EXPECT_THAT(appOpen, ElementsAre(at(0)));
        // The waits double from 2 s up to 64 s and then stay there: 2, 4, 8, 16, 32, 64, 64, 64.
        // Added up they give 2, 6, 14, 30, 62, 126, 190 and 254.
        EXPECT_THAT(rewarded, ElementsAre(at(0), at(2), at(6), at(14), at(30), at(62), at(126), at(190), at(254)));
        // Ads between scenes begin 30 s after the others, which is 40 s in a first session. Just
        // their first failure is checked.
        EXPECT_THAT(interstitial[0], at(30));
    }
}

} // namespace
