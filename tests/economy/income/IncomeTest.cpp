#include <gtest/gtest.h>

#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/IncomeBoostSource.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "meta/cards/MetaBuffStats.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/buildings/BuildingComponent.h"
#include "support/TestPark.h"

namespace {

struct IncomeTest : testing::Test, TestPark {
    double money = 0, seconds = 0; // of the service at the bar

    // A visitor comes, pays nothing at the entrance, and once at the bar, the third building of the park.
    void ServeOne(int barLevel, float visitorMultiplier = 1) {
        Build({.type = StationType::Reception, .at = {0, 0, -20}, .earns = false});
        const BuildingInfo& bar = Build({.type = StationType::Bar, .level = barLevel});
        Open();
        AwaitVisitor().IncomeMultiplier = visitorMultiplier;
        bool isOver = false;
        double began = 0;
        Subscriptions watching;
        watching.Add(bar.Stations[0]->VisitorServingStarted.Subscribe([&](VisitorInfo*) { began = Now(); }));
        watching.Add(bar.Stations[0]->VisitorServed.Subscribe([&](VisitorInfo*) { isOver = true; }));
        ASSERT_GE(Until([&] { return isOver; }), 0) << "nobody was served";
        seconds = Now() - began;
        money = stats.Money.Get();
    }
};

struct IncomeCase {
    int level;
    float visitorMultiplier;
    double money;
};
struct IncomeCases : IncomeTest, testing::WithParamInterface<IncomeCase> {};

TEST_P(IncomeCases, AServicePaysExactly) {
    ServeOne(GetParam().level, GetParam().visitorMultiplier);
    EXPECT_EQ(money, GetParam().money);
    EXPECT_NEAR(seconds, 4, Step);
}
INSTANTIATE_TEST_SUITE_P(, IncomeCases,
                         testing::Values(IncomeCase{6, 1, 11264}, IncomeCase{10, 1, 30720}, IncomeCase{25, 1, 204800},
                                         IncomeCase{6, 1.5, 16896}));

TEST_F(IncomeTest, TheGameSpeedShortensTheServiceAndLeavesTheMoney) {
    Get<MSpeed>().BoosterBoost.Set(2);
    ServeOne(6);
    EXPECT_EQ(money, 11264);
    EXPECT_NEAR(seconds, 2, Step);
}

TEST_F(IncomeTest, WhoIsLuckyTwiceStillPaysDouble) {
    Get<GlobalBuffStats>().DoubleIncomeProbabilityBuff.Set(1);
    Get<MetaBuffStats>().TripleIncomeProbability = 100;
    process->random.Script("TripleIncome", {0.5});
    ServeOne(6);
    EXPECT_EQ(money, 22528);
    EXPECT_EQ(process->random.Value("TripleIncome"), 0.5) << "the second draw was made";
}

TEST_F(IncomeTest, BoostsMultiplyEachOther) {
    MIncome& income = scene->container.Get<MIncome>();
    const Reactive<float>& multiplier = Get<IncomeBoosts>().IncomeMultiplier();
    income.SetAdBoost(true);
    EXPECT_EQ(multiplier.Get(), 2);
    Get<GlobalBuffStats>().AdCoefficientBuff.Set(1.5f); // while it runs
    EXPECT_EQ(multiplier.Get(), 3);
    income.SetShopBoost(2, true);
    income.SetShopBoost(5, true);
    EXPECT_EQ(multiplier.Get(), 30);
    income.SetShopBoost(2, false);
    income.SetAdBoost(false);
    EXPECT_EQ(multiplier.Get(), 5);
    income.ActivatePermanentX2Boost();
    EXPECT_EQ(multiplier.Get(), 10);
    EXPECT_EQ(Get<MIncomeBoostSources>().BoostSources().size(), 1u);
    for (int i = 0; i < 2; ++i) {
        income.SetShopBoost(5, false); // told once too often
        EXPECT_EQ(multiplier.Get(), 2);
    }
}

TEST_F(IncomeTest, WhatIsWornAndUpgradedMultipliesThatAgain) {
    MIncome& income = scene->container.Get<MIncome>();
    Get<GlobalBuffStats>().AdCoefficientBuff.Set(1.5f);
    income.SetAdBoost(true);
    income.SetShopBoost(2, true);
    income.ActivatePermanentX2Boost();
    EXPECT_EQ(Get<IncomeBoosts>().IncomeMultiplier().Get(), 12);
    stats.Station(StationType::Tubes).ProfitMultiplier.Set(2);
    stats.AllProfitMultiplier.Set(1.5f);
    Get<OutfitBuffStats>().AllProfitMultiplier.Set(1.1f);
    Get<MetaBuffStats>().CurrentProfitBuff.Set(25);
    EXPECT_FLOAT_EQ(income.GetIncomeMultiplier(StationType::Tubes), 49.5f);
}

TEST_F(IncomeTest, PerSecondAServiceWithoutALengthCountsAsFiveSeconds) {
    for (auto& upgrades : config._buildingsUpgradesConfig)
        if (upgrades.StationType == StationType::Reception) upgrades.Config._processingDuration = 0;
    Build({.type = StationType::Bar, .level = 10}); // 30720 in 4 seconds
    Build({.type = StationType::Slide, .level = 0});
    const BuildingInfo& reception = Build({.type = StationType::Reception, .level = 3});
    Open();
    stats.Station(StationType::Bar).ProfitMultiplier.Set(2);
    Get<MSpeed>().BoosterBoost.Set(2);
    const double instant = reception.BuildingComponent->CurrentIncome();
    EXPECT_GT(instant, 0);
    EXPECT_NEAR(scene->container.Get<MIncome>().GetIncomePerSecond(), 30720 * 2 / 2 + instant / 5, 0.01);
}

TEST_F(IncomeTest, IncomeAndPriceOfTheThirdBuilding) {
    BuildingInfo& bar = Build({.type = StationType::Bar, .level = 0});
    Build({.type = StationType::Reception});
    Open();
    struct Level {
        int level;
        double income, price;
    };
    for (const Level& expected :
         {Level{0, 0, 9600}, {1, 4976.64, 3888}, {9, 14336, 20800}, {10, 30720, 25600}, {25, 204800, 382400}}) {
        stats.Station(StationType::Bar).UpgradedLevelNumber.Set(expected.level);
        EXPECT_NEAR(bar.BuildingComponent->CurrentIncome(), expected.income, 0.01) << "level " << expected.level;
        EXPECT_NEAR(bar.BuildingComponent->NextUpgradeCost(), expected.price, 0.01) << "level " << expected.level;
    }
}

} // namespace
