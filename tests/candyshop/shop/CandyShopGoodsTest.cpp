/*
 * Checks that a booster is sold only for enough gems and up to its limit, and that the next event
 * lifts the limit again.
 */
#include "candyshop/shop/CandyShopGoods.h"

#include <gtest/gtest.h>

#include "candyshop/CandyShopPark.h"
#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"

TEST(CandyShopGoodsTest, ALimitedBoosterIsThereAgainInTheNextEvent) {
    CandyShopPark park;
    park.Begin(Difficulty::Normal);
    const auto& goods = park.The<CandyShopGoods>();
    auto& boosters = park.Get<MBoosters>();
    const BoosterBase& booster = boosters.GetBooster(BoosterType::GemMultiplier);
    const int price = booster.Config()._gemPrice, limit = booster.Config()._maxLimitAmount, before = booster.Amount();
    auto& gems = park.Get<GameStats>();
    // Registers the difference, so the balance becomes exactly the amount, whatever it was before.
    const auto grant = [&](int amount) { gems.RegisterHardTransaction(amount - gems.HardBalance().Get()); };

    grant(price - 1);
    EXPECT_FALSE(goods.BuyBooster(BoosterType::GemMultiplier));
    // One price more than the limit needs, so the last refusal can't be for lack of gems. That
    // price must still be there afterwards, and pays for the booster in the next event.
    grant(price * (limit + 1));
    for (int i = 0; i < limit; ++i) EXPECT_TRUE(goods.BuyBooster(BoosterType::GemMultiplier));
    EXPECT_FALSE(goods.BuyBooster(BoosterType::GemMultiplier)) << "sold out";
    EXPECT_EQ(gems.HardBalance().Get(), price);
    EXPECT_EQ(booster.Amount() - before, limit);

    park.Force(ChallengeEventState::Inactive);
    park.Begin(Difficulty::Normal);
    EXPECT_TRUE(goods.BuyBooster(BoosterType::GemMultiplier));
}
