#include "monetisation/gemoffers/ShopOfferController.h"

#include <gtest/gtest.h>

#include "economy/income/IncomeBoosts.h"
#include "engine/scene/Object.h"
#include "monetisation/gemoffers/AllProfitMultiplierReward.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "support/LogLines.h"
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
    Get<GameStats>().RegisterHardTransaction(hour.Price + strong.Price);
    Offers().AddOffer(hour);
    Offers().AddOffer(strong);
    Offers().AddOffer(strong);
    EXPECT_TRUE(log.Has("This offer is already activated!"));
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), 0);
    EXPECT_EQ(Boost(), 3);
    process->clock.Shift(31min);
    Pass(1.1);
    EXPECT_EQ(Boost(), 1.5f);
    EXPECT_NEAR(Offers().GetOfferRemainingDuration(hour), 29 * 60, 3);
    process->clock.TimeScale = 0; // an ad
    process->clock.Shift(-32min);
    Pass(1.1);
    EXPECT_EQ(Boost(), 1) << "a clock that was set back ends them";
}

TEST_F(ShopOffers, GoOnInTheNextParkAndAfterARestart) {
    AllProfitMultiplierReward reward;
    reward._source = AllProfitMultiplierRewardSource::season_event_shop;
    reward.ApplyImmediate(Get<RewardEvents>(), {});
    EXPECT_EQ(Boost(), 2);
    Offers().OnLevelUpped();
    Offers().OnLevelUpped();
    EXPECT_EQ(Boost(), 1);
    EXPECT_NE(Prefs().GetString("SOC_SavedOffers").find("\"Multiplier\":2"), std::string::npos);
}

} // namespace
