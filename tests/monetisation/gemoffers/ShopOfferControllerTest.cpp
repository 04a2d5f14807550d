/*
 * Checks the timed income multipliers that are bought with gems or won as rewards. Running offers
 * multiply into one shop boost, and a second request for the same multiplier is refused with a log
 * line. Their times are saved, so a controller injected later takes up what is left. The tests
 * shift the clock and then let a moment pass for the controller to notice.
 */
#include "monetisation/gemoffers/ShopOfferController.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "economy/income/IncomeBoosts.h"
#include "engine/scene/Object.h"
#include "monetisation/gemoffers/AllProfitMultiplierReward.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "support/LogLines.h"
#include "support/Reports.h"
#include "support/TestPark.h"

namespace {

using namespace std::chrono_literals;

struct ShopOffers : testing::Test, TestPark {
    ShopOffers() { Open(); }
    ShopOfferController& Offers() { return scene->container.Get<ShopOfferController>(); }
    const ShopGemOffer& Offer(float multiplier) { return *scene->container.Get<GemOffersConfig>().Find(multiplier); }
    float Boost() { return Get<IncomeBoosts>().ShopBoost.Get(); }
};

TEST_F(ShopOffers, MultiplyForGemsUntilTheirTimeIsOver) {
    const ShopGemOffer &hour = Offer(1.5f), &strong = Offer(2);
    const LogLines log;
    Offers().AddOffer(hour);
    EXPECT_TRUE(log.Has("Not enough gems issue!"));
    // Puts in exactly both prices: a balance of 0 at the end shows that the refused repeat of the
    // strong offer took nothing.
    Get<GameStats>().RegisterHardTransaction(hour.Price + strong.Price);
    Offers().AddOffer(hour);
    Offers().AddOffer(strong);
    Offers().AddOffer(strong);
    EXPECT_TRUE(log.Has("This offer is already activated!"));
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), 0);
    // 1.5 times 2; had the repeat counted, it would be 6.
    EXPECT_EQ(Boost(), 3);
    // The double offer lasts 30 minutes and is over, the other has 60 - 31 = 29 left.
    process->clock.Shift(31min);
    Pass(1.1);
    EXPECT_EQ(Boost(), 1.5f);
    EXPECT_NEAR(Offers().GetOfferRemainingDuration(hour), 29 * 60, 3);
    process->clock.TimeScale = 0; // an ad
    // 31 minutes ahead and 32 back puts the clock about a minute before the purchase. The check
    // must also work while TimeScale is 0.
    process->clock.Shift(-32min);
    Pass(1.1);
    EXPECT_EQ(Boost(), 1) << "a clock that was set back ends them";
    EXPECT_EQ(Prefs().GetString("SOC_SavedOffers"), R"({"List":[]})");
}

TEST_F(ShopOffers, WonWhileTheyRunTheyStayAsTheyAreAndGoOnInTheNextPark) {
    AllProfitMultiplierReward reward;
    reward._source = AllProfitMultiplierRewardSource::season_event_shop;
    const LogLines log;
    // The second round wins the same offer while it runs: the boost stays at 2 instead of 4, yet
    // the reward is reported again.
    for (const bool runs : {false, true}) {
        EXPECT_EQ(log.Has("This offer is already activated!"), false);
        reward.ApplyImmediate(Get<RewardEvents>(), {});
        EXPECT_EQ(log.Has("This offer is already activated!"), runs);
        EXPECT_EQ(Boost(), 2);
        EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"reward"}),
                  std::vector<std::string>{"reward season_event_shop_mult_2 season_event_shop_mult_2 "
                                           "all_profit_multiplier 1 all_profit_multiplier -1"});
    }
    Offers().OnLevelUpped();
    // A repeated call must not overwrite the saved offer, though the boost is already off.
    Offers().OnLevelUpped();
    EXPECT_EQ(Boost(), 1);
    process->clock.Shift(20min);
    ShopOfferController next; // of the next park, or after a restart
    scene->container.Inject(next);
    // The 20 minutes between the parks count too: 30 - 20 = 10 are left.
    EXPECT_NEAR(next.GetOfferRemainingDuration(Offer(2)), 10 * 60, 1);
    EXPECT_EQ(Boost(), 2);
}

} // namespace
