#include "rewards/Reward.h"

#include <gtest/gtest.h>

#include "config/prices/Prices.h"
#include "core/pool/MPool.h"
#include "economy/boosters/MBoosters.h"
#include "engine/widgets/Rect.h"
#include "park/levels/RunningLevel.h"
#include "rewards/SimpleRewardIcon.h"
#include "rewards/boosters/BoosterReward.h"
#include "rewards/boosters/BoosterRewardProvider.h"
#include "support/LogLines.h"
#include "support/TestPark.h"

namespace {

struct Rewards : testing::Test, TestPark {
    RewardEvents& events = Get<RewardEvents>();
    BoosterBase& accelerators = Get<MBoosters>().GetBooster(BoosterType::TimeAccelerator);
};

TEST_F(Rewards, ABoosterIsInStockHoweverItIsGiven) {
    const BoosterReward reward(1.5, BoosterType::TimeAccelerator);
    reward.Apply(events, scene->Root(), {});
    EXPECT_EQ(accelerators.Amount(), 2);
    reward.ApplyImmediate(events, {.multiplier = 3});
    EXPECT_EQ(accelerators.Amount(), 6);

    scene->container.Get<BoosterRewardProvider>().Unsubscribe(); // another scene is in front
    const LogLines log;
    reward.Apply(events, scene->Root(), {});
    EXPECT_EQ(accelerators.Amount(), 6);
    EXPECT_EQ(log.Text(), "");
}

TEST_F(Rewards, WorthAsMuchAsUpgradesItsMoneyIsShownInThreeDigits) {
    const auto& running = scene->container.Get<RunningLevel>();
    const IPriceConfig& prices = running.Balance().GetValueConfig(StationType::Bar).PriceValueConfig();
    const double two = prices.GetUpgradePrice(2, 1, 0) + prices.GetUpgradePrice(2, 2, 0);
    const double worth = ICalculatableReward::CalculateReward(StationType::Bar, config, 1, 2, running.Balance(), 0);
    EXPECT_EQ(worth, std::stod(fmt::format("{:.2e}", worth)));
    EXPECT_NEAR(worth, two, two * 0.005);
}

TEST_F(Rewards, EachHasItsPictureAndCanBeCopied) {
    Open();
    Object& place = scene->Root().AddChild("Place");
    const MoneyReward money(5);
    const GemsReward gems(2.9, GemRewardSource::level_quest);
    const TicketsReward tickets(1, GemRewardSource::shop);
    const BoosterReward coupon(2, BoosterType::DiscountCoupon);
    for (const Reward* reward : std::initializer_list<const Reward*>{&money, &gems, &tickets, &coupon}) {
        SimpleRewardIcon& icon =
            SimpleRewardIcon::Get(*reward, scene->container.Get<MPool>(), process->templates, place);
        EXPECT_EQ(icon.Reward(), reward);
        EXPECT_EQ(&icon.MainRect().Owner(), &icon.Owner());
        icon.ReturnToPool();
        const std::unique_ptr<Reward> copy = reward->Copy(3);
        EXPECT_EQ(copy->Amount(), 3);
        EXPECT_EQ(copy->Source(), reward->Source());
        EXPECT_EQ(copy->Preview(), reward->Preview());
    }
}

TEST_F(Rewards, APictureThatFlewAcrossTheScreenIsInItsPlaceForTheNext) {
    Open();
    const BoosterReward reward(1, BoosterType::TimeAccelerator);
    const auto take = [&]() -> SimpleRewardIcon& {
        return SimpleRewardIcon::Get(reward, scene->container.Get<MPool>(), process->templates, scene->Root());
    };
    SimpleRewardIcon& flying = take();
    flying.MainRect().SetAnchoredPosition({-300, -900});
    flying.ReturnToPool();
    SimpleRewardIcon& next = take();
    ASSERT_EQ(&next, &flying);
    EXPECT_EQ(next.MainRect().AnchoredPosition(), Vec2(0));
}

} // namespace
