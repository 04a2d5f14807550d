/*
 * Taps a rewarded ad button in an open park and counts how often it pays or refuses. The button
 * takes its two callbacks from Offer and must be given them again for each new round, while the
 * counters run on. Behind it stands an ad service whose next answers are set by words such as
 * "late 3" or "fail". Ads need LoadAd first, and tickets need UseTickets.
 */
#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Panel.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "platform/ads/IAdService.h"
#include "platform/remote/LocalRemoteConfig.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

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
    // A new Initialize also ends what the last round left behind, such as a button that was set
    // free.
    void Offer() {
        button->Initialize([this] { ++earned; }, [this] { ++refused; });
    }
    void LoadAd() {
        ads.Initialize();
        Pass(10.2); // newcomers see the park first
    }
    void Tap() { button->Button().Click(); }
    Button& CloseOfAd() { return *scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>(); }
    void UseTickets() {
        LocalRemoteConfig(profile, process->services).SetOnServer("use_tickets", "true");
        // Fetching is a task, so it gets 0.1 s before the values are bound. Bound at once, they
        // would lack the one set above.
        process->scenes.tasks.Start("remote", {}, FetchRemoteValues(Get<IRemoteConfigService>()));
        Pass(0.1);
        Get<MRemoteConfig>().BindDefault();
    }
};

TEST_F(RewardedButton, WaitsForAnAdAndShowsIt) {
    LoadAd();
    EXPECT_EQ(button->State(), RewardedButtonState::Ready);
    // The first ad is loaded by now, so the delay of 3 s meets just its successor.
    process->services.Set("ads", "late 3"); // the next one

    Tap();
    // Now() is the time of the game. About 6 s go by on the screen below, but it must move by less
    // than 0.1 s, as the game stands still behind the ad.
    const double before = Now();
    Pass(4.9);
    EXPECT_EQ(earned, 0);
    Pass(1.1);
    EXPECT_EQ(earned, 1) << "who leaves the game now has it";
    EXPECT_LT(Now() - before, 0.1) << "what flies waits until the player sees it";
    Pass(1);
    EXPECT_EQ(scene->Root().FindNamed("LocalAd"), nullptr) << "a boost already runs down behind it";
    EXPECT_EQ(earned, 1);
    EXPECT_EQ(process->clock.TimeScale, 1);
    EXPECT_EQ(refused, 0);

    Offer();
    EXPECT_EQ(button->State(), RewardedButtonState::Waiting);
    Tap();
    // A tap without an ad must not lock the button, because no answer would come to unlock it.
    EXPECT_TRUE(button->Button().IsUsable()) << "there is nothing to wait for";
    Pass(3);
    EXPECT_EQ(button->State(), RewardedButtonState::Ready);
    EXPECT_TRUE(ads.IsRewardedAdReady()) << "the next one";
}

TEST_F(RewardedButton, AnAdClosedTooEarlyOrFailingEarnsNothing) {
    LoadAd();
    Tap();
    Pass(1);
    CloseOfAd().Click();
    Pass(0.2);
    EXPECT_EQ(refused, 1);
    EXPECT_TRUE(button->Button().IsUsable());
    // A refused ad must also let the game's time run again, or the park would stay frozen.
    EXPECT_EQ(process->clock.TimeScale, 1);

    Offer();
    process->services.Set("ads", "fail");
    Tap();
    Pass(0.2);
    EXPECT_EQ(refused, 2);
    EXPECT_EQ(process->clock.TimeScale, 1);
    Pass(1);
    EXPECT_EQ(button->State(), RewardedButtonState::Waiting);
    process->services.Set("ads", "ready");
    // The two waits make 6 s, so 7 s are enough for the second try to find the service ready.
    Pass(7); // it tries again after 2 s, then after 4
    EXPECT_EQ(button->State(), RewardedButtonState::Ready);
    EXPECT_EQ(earned, 0);
}

TEST_F(RewardedButton, ATicketStandsForAnAdAndFreeForBoth) {
    UseTickets();
    player.AddTickets(2, true);
    // The button sees the new tickets in its next step, whereas SetFree below shows at once.
    Pass(Step);
    EXPECT_EQ(button->State(), RewardedButtonState::Ticket);
    button->SetFree(true);
    EXPECT_EQ(button->State(), RewardedButtonState::Free);
    Tap();
    EXPECT_EQ(earned, 1);
    // Free goes before the ticket: the reward comes at once and both tickets stay.
    EXPECT_EQ(player.TicketsBalance().Get(), 2);

    Offer();
    Pass(Step);
    Tap();
    // The second tap falls into the flight of the first ticket and must do nothing. Two tickets
    // become one, and the reward comes once.
    Tap();
    EXPECT_EQ(earned, 1) << "the ticket still flies";
    Pass(1);
    EXPECT_EQ(earned, 2);
    EXPECT_EQ(player.TicketsBalance().Get(), 1);
}

} // namespace
