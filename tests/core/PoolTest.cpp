/*
 * Takes coins from a pool and gives them back, by hand, by timeout or with their owner, and checks
 * the counts and who still holds them. The coin's template is a file written for the test, and
 * time runs in steps of a sixtieth of a second.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "core/Process.h"
#include "core/pool/MPool.h"

namespace {

struct Coin : PooledBehaviour {};
BOOST_DESCRIBE_STRUCT(Coin, (PooledBehaviour), ())

struct PoolTest : testing::Test {
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "pool-test";
    Process process{folder};
    Scene& scene = process.scenes.Add("Park");
    MPool& pool = scene.Root().AddChild("Pool").Add<MPool>();
    TemplateOf<Coin> coin;

    // The file and the kind must both be there before the template is fetched.
    PoolTest() {
        std::filesystem::create_directories(folder);
        std::ofstream(folder / "Coin.json") << R"({ "components": { "Coin": {} } })";
        process.kinds.Add<Coin>();
        coin.it = &process.templates.Get("Coin");
    }
    void Run(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) process.scenes.Step();
    }
};

TEST_F(PoolTest, PreparesWhatIsMissingOrAsManyMore) {
    Coin& first = pool.Get(coin);
    pool.Get(coin);
    pool.Get(coin);
    pool.Free(first);
    // Three coins exist, so with false two are made to reach 5 in total. The call without it adds
    // 5 more, which makes 10.
    pool.Prepare(coin, 5, false);
    EXPECT_EQ(pool.GetTotalCount(coin.it), 5);
    pool.Prepare(coin, 5);
    EXPECT_EQ(pool.GetTotalCount(coin.it), 10);
    EXPECT_EQ(&pool.Get(coin), &first); // the longest free one first
}

TEST_F(PoolTest, FreeingTwiceQueuesItOnce) {
    Coin& one = pool.Get(coin);
    EXPECT_TRUE(pool.TryFree(one));
    EXPECT_FALSE(pool.TryFree(one));
    EXPECT_EQ(pool.GetFreeCount(coin.it), 1);
}

TEST_F(PoolTest, AReturnedThingIsForgottenByWhoeverHeldIt) {
    const Ref<Coin> held = pool.Get(coin);
    pool.Free(*held);
    Coin& again = pool.Get(coin);
    EXPECT_TRUE(again.IsActive());
    // The same coin is in use again, but a reference from its earlier use must not follow it.
    EXPECT_FALSE(held);
}

TEST_F(PoolTest, WhatWentWithItsOwnerIsNoLongerCounted) {
    Object& owner = scene.Root().AddChild("Owner");
    pool.Get(coin, {.parent = &owner});
    owner.Destroy();
    Run(0.1);
    EXPECT_EQ(pool.GetTotalCount(coin.it), 0);
    // Must also cope when no coin is left.
    pool.FreeAll(*coin.it);
}

TEST_F(PoolTest, ReturnsByItselfAfterItsTimeOfGameTime) {
    Coin& one = pool.Get(coin);
    one.SetFreeTimeout(2);
    // Three seconds at a standstill don't count towards the two. Afterwards 1.9 is too short and
    // another 0.1 completes them.
    process.clock.TimeScale = 0;
    Run(3);
    process.clock.TimeScale = 1;
    Run(1.9);
    EXPECT_TRUE(one.IsActive());
    Run(0.1);
    EXPECT_FALSE(one.IsActive());
    pool.Get(coin); // a timer of before must not end this use
    Run(0.5);
    EXPECT_EQ(pool.GetFreeCount(coin.it), 0);
}

} // namespace
