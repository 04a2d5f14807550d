/*
 * Watches one ad after another in a single park, for the investor, the calendar, the shop, a perk
 * and the boost, and checks that each reward is saved while its ad is still on the screen. A
 * simulated player first works through whatever is new, until the queue of events stays quiet.
 * ExpectEarned then does the same for every button: wait until it is ready, tap, compare the saved
 * keys, close the ad.
 */
#include "app/SensiblePlayer.h"
#include "core/script/Answers.h"
#include "economy/perks/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffOneMoreLevel.h"
#include "engine/widgets/Button.h"
#include "monetisation/ads/BoostOfferRewardedButton.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/investor/InvestorInfo.h"
#include "monetisation/investor/InvestorPopup.h"
#include "monetisation/shop/AdAttemptButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/offline/OfflineIncomePopup.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "rewards/daily/window/DailyRewardPanel.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "saves/PrefKeys.h"
#include "support/PaidOrGiven.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/tapping/MouseClickableObject.h"

namespace {

using namespace std::chrono_literals;

struct WatchedAds : PaidOrGiven {
    MUI& ui = Get<MUI>();

    WatchedAds() : PaidOrGiven(2) {} // an investor comes there
    // Steps the game until the condition holds or the seconds are used up. It reports a timeout
    // just by returning false, so the caller has to check the result.
    bool Await(const std::function<bool()>& holds, int seconds = 400) const {
        for (int i = 0; i < seconds * Clock::StepsPerSecond && !holds(); ++i) park.game->Step();
        return holds();
    }

    // Whoever leaves the game while the ad is still on the screen, but over, has it.
    void ExpectEarned(const std::string& what, const std::vector<std::string>& keys, const UIRewardedButton& button) {
        SCOPED_TRACE(what);
        // The ad before was used up, so the next one may still be loading. A tap before that would
        // earn nothing.
        ASSERT_TRUE(Await([&] { return button.State() == RewardedButtonState::Ready && button.Button().IsUsable(); }));
        bool isOver = false;
        // Tells the moment of the reward, which comes before the ad is closed. The subscription
        // must live until the tap below is over.
        const Subscription watching = Get<MAds>().RewardReceived.Subscribe([&] { isOver = true; });
        // The keys belong together: a saved state must hold the change in all of them or in none.
        ExpectEither(what, keys, [&] {
            button.Button().Click();
            EXPECT_TRUE(Await([&] { return isOver; }, 10));
        });
        // Closed after the comparison, so that nothing the closing saves can make up for a reward
        // that was saved too late. The second after it clears the screen for the next ad.
        park.CurrentLevel().In().Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>()->Click();
        park.Run(1);
    }
};

TEST_F(WatchedAds, GiveWhatTheyPromiseAtOnceAndInOneWrite) {
    SensiblePlayer player(*park.game);
    int calm = 0; // steps since the last thing that is new
    // The queue may be empty for a moment between two events, so one quiet step is not enough. The
    // count falls to zero with each event and has to pass five seconds' worth of steps.
    ASSERT_TRUE(Await([&] {
        player.Step();
        calm = Get<QueuedEventsController>().HasCurrentEvent() ? 0 : calm + 1;
        return calm > 5 * Clock::StepsPerSecond;
    })) << *Answers::Ask(park.game->process.scenes, "windows")
        << " " << Get<QueuedEventsController>().CurrentEventType().name;
    InvestorInfo& investor = **park.game->process.infos.OfType<InvestorInfo>().begin();
    // He comes and goes by his own clock, so the test waits for him and taps in the same step.
    ASSERT_TRUE(Await([&] { return investor._visual->IsActiveItself(); }));
    investor._clickableObject->EventPointerUp.Raise();
    auto& offer = ui.GetWindow<InvestorPopup>();
    ASSERT_TRUE(Await([&] { return offer.IsOpened.Get(); }));
    ExpectEarned("investor", {"investor_viewed_count", PrefKeys::FastChangingData}, *offer._rewardedButton);
    offer.Close();

    auto& gifts = ui.GetWindow<DailyRewardPopup>();
    gifts.ContinueOpen();
    // The player may already have taken the gift of the day, so it is made available again before
    // the panel opens.
    gifts.DailyGiftPanel().SetRewardAvailable();
    gifts.OpenDailyPanel();
    // The day that was taken and the gems it brought must be saved together, or the gift could be
    // had twice or be lost.
    ExpectEarned("calendar", {"LastDailyRewardIndex", PrefKeys::HardValue}, *gifts.DailyGiftPanel()._collectX2Button);
    gifts.Close();

    auto& shop = ui.GetWindow<ShopWindow>();
    shop.ContinueOpen();
    ExpectEarned("gems", {"SAGB_attempts_0", PrefKeys::HardValue}, *shop.ShopTutorialButton()._rewardedButton);
    shop.Close();

    auto& perk = *Get<GlobalBuffMediator>().Lists().front();
    auto& oneMore = ui.GetWindow<GlobalBuffOneMoreLevel>();
    // The window learns its perk before it opens, and the key checked below is built from the same
    // perk.
    oneMore.SetData(perk);
    oneMore.ContinueOpen();
    ExpectEarned("perk", {"pref_global_buff_key_" + perk.Kind()}, *oneMore._adButton);

    // This button is part of the game screen, so no window has to be opened for it.
    ExpectEarned("boost", {"IBO_OfferGetTime"},
                 *ui.GetWindow<GameScreen>().Button("Boost").Owner().FindBelow<BoostOfferRewardedButton>());
}

} // namespace
