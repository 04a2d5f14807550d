/*
 * Checks that the investor stays hidden until the first sweet has been bought, and that the offer
 * is then the calculated reward plus 600.
 */
#include "candyshop/investor/SEventInvestor.h"

#include <gtest/gtest.h>

#include "candyshop/SweetBay.h"
#include "core/stats/GameStats.h"
#include "monetisation/investor/InvestorRewardCalculator.h"

TEST(SEventInvestorTest, ComesWithTheFirstSweetAndAddsSomething) {
    SweetBay player;
    player.Get<GameStats>().SetLevelNumber(2); // he comes from the third park on
    player.GoThere();
    const InvestorInfo& investor = *player.Infos<InvestorInfo>().front();
    player.Pass(5);
    EXPECT_FALSE(investor._visual->IsActive());
    // Setting the level to 1 stands for buying the sweet, without any money being spent.
    player.Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(1);
    player.Pass(0.5);
    EXPECT_TRUE(investor._visual->IsActive());
    EXPECT_NEAR(player.Get<SInvestor>().Offered().money,
                player.Get<InvestorRewardCalculator>().CalculateInvestorReward() + 600, 0.01);
}
