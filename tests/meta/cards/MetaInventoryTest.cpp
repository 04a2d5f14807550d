#include "meta/cards/MetaInventory.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "meta/StreetGame.h"
#include "meta/cards/MetaBuffStats.h"
#include "support/EachWrite.h"
#include "support/Reports.h"

namespace {

struct MetaInventoryTest : testing::Test, StreetGame {
    std::string Saved(std::size_t which) { return Prefs().GetString(Config(which)._title); }
    void Raise(MetaCard& card, int levels) {
        for (int i = 0; i < levels; ++i) EXPECT_TRUE(Inventory().Upgrade(card));
    }
};

TEST_F(MetaInventoryTest, ACardIsSavedAsSoonAsItIsFound) {
    EXPECT_EQ(Inventory().Find(Config(0)), nullptr);
    int opened = 0;
    const Subscription listening = Inventory().NewCardOpened.Subscribe([&](const auto&) { ++opened; });
    Give(0);
    EXPECT_EQ(Saved(0), R"({"Id":"CardWarmTowels","Level":0,"Stars":0,"Duplicates":0,"AssignedSlot":0})");
    Give(0);
    EXPECT_EQ(Saved(0), R"({"Id":"CardWarmTowels","Level":0,"Stars":0,"Duplicates":1,"AssignedSlot":0})");
    EXPECT_EQ(opened, 1);
}

TEST_F(MetaInventoryTest, RaisedAndPutToWorkItHelpsThePark) {
    MetaCard& card = Give(0);
    Get<GameStats>().InvestCoins.Set(250);
    Raise(card, 3);
    EXPECT_FALSE(Inventory().Upgrade(card));
    EXPECT_EQ(Coins(), 10);
    EXPECT_EQ(card.Power(), 125);
    EXPECT_EQ(Inventory().CurrentPower().Get(), 0);
    EXPECT_FALSE(Inventory().PutIntoSlot(card, 2)) << "it opens in the second park";
    EXPECT_TRUE(Inventory().PutIntoSlot(card, 1));
    EXPECT_EQ(Inventory().CurrentPower().Get(), 125);
    EXPECT_EQ(Get<MetaBuffStats>().CurrentProfitBuff.Get(), 2);

    MetaCard& other = Give(1);
    TakeReports(Get<MAnalytics>());
    EXPECT_TRUE(Inventory().PutIntoSlot(other, 1));
    EXPECT_EQ(card.AssignedSlot.Get(), 0);
    Inventory().OnCoreLevelUpped();
    EXPECT_EQ(TakeReports(Get<MAnalytics>()),
              (std::vector<std::string>{"cards_interaction remove CardWarmTowels Common 4 1 125",
                                        "cards_interaction assignment CardSeasonTicket Common 1 1 50",
                                        "cards_interaction remove CardSeasonTicket Common 1 1 50"}));
    EXPECT_EQ(Inventory().CurrentPower().Get(), 0);
    EXPECT_EQ(Get<MetaBuffStats>().CurrentProfitBuff.Get(), 0);
}

TEST_F(MetaInventoryTest, CopiesMakeAStarAndRoomForMoreLevels) {
    MetaCard& card = Give(0);
    Get<GameStats>().InvestCoins.Set(1e6);
    Raise(card, 19);
    EXPECT_FALSE(Inventory().Upgrade(card));
    for (int i = 0; i < 2; ++i) Give(0);
    EXPECT_FALSE(Inventory().UpgradeStarLevel(card));
    Give(0);
    EXPECT_TRUE(Inventory().UpgradeAvailable().Get());
    EXPECT_TRUE(Inventory().UpgradeStarLevel(card));
    EXPECT_FALSE(Inventory().UpgradeAvailable().Get());
    EXPECT_EQ(Saved(0), R"({"Id":"CardWarmTowels","Level":19,"Stars":1,"Duplicates":0,"AssignedSlot":0})");
    Raise(card, 19);
    EXPECT_EQ(card.UpgradePrice(), 61440);
    Get<GameStats>().InvestCoins.Set(61400); // both are "61.4K"
    Raise(card, 1);
    EXPECT_EQ(card.Level(), 39);
    EXPECT_EQ(Coins(), 0);
}

TEST_F(MetaInventoryTest, AnAbilityWorksWhereverItsCardIs) {
    auto triple = std::make_unique<TripleIncomeBuff>();
    triple->upgradeValues = {12.5f, 20, 30};
    Get<MetaConfig>()._cards[0].Buff = std::move(triple);
    const MetaBuffStats& park = Get<MetaBuffStats>();
    process->random.Script("TripleIncome", {0, 0.125, 0.135});
    EXPECT_FALSE(park.DrawTripleIncome(process->random));
    Give(0);
    EXPECT_TRUE(park.DrawTripleIncome(process->random)); // 13 times in 100
    EXPECT_FALSE(park.DrawTripleIncome(process->random));
    Get<MetaBuffStats>().TripleIncomeProbability = 0; // as at the next start
    TakeCloudCopy();
    process->random.Script("TripleIncome", {0.125});
    EXPECT_TRUE(park.DrawTripleIncome(process->random)) << "and after the next start";
}

TEST_F(MetaInventoryTest, KilledAtAnyMomentALevelIsPaidAndThereOrNeither) {
    MetaCard& card = Give(0);
    Get<GameStats>().InvestCoins.Set(250);
    const EachWrite writes(profile);
    Inventory().Upgrade(card);
    EXPECT_EQ(writes.Look([&](const PrefsManager& killed) {
        EXPECT_EQ(killed.GetDouble(PrefKeys::InvestCoins), 190);
        EXPECT_NE(killed.GetString(Config(0)._title).find("\"Level\":1,"), std::string::npos);
    }),
              1);
}

TEST_F(MetaInventoryTest, ADamagedRecordCostsNoOther) {
    Prefs().SetString(Config(0)._title, "{\"Id\":");
    Prefs().SetString(Config(1)._title, R"({"Level":900,"Stars":7,"Duplicates":-3,"AssignedSlot":1})");
    Prefs().SetString(Config(2)._title, R"({"Id":"CardDuckRace","Level":4,"AssignedSlot":1})");
    StartAgain();
    ASSERT_EQ(Inventory().Cards().Count(), 2u);
    const MetaCard& card = *Inventory().Find(Config(1));
    EXPECT_EQ(card.Level(), 59);
    EXPECT_TRUE(card.AllMax());
    EXPECT_EQ(card.Duplicates(), 0);
    EXPECT_EQ(Inventory().CardIn(1).get(), &card);
    EXPECT_EQ(Inventory().Find(Config(2))->AssignedSlot.Get(), 0) << "two can't sit in one place";
}

TEST_F(MetaInventoryTest, ACopyFromTheCloudWithoutCardsHelpsNoPark) {
    Inventory().PutIntoSlot(Give(0), 1);
    Prefs().DeleteKey(Config(0)._title);
    TakeCloudCopy();
    EXPECT_TRUE(Inventory().Cards().Empty());
    EXPECT_EQ(Inventory().CurrentPower().Get(), 0);
    EXPECT_EQ(Get<MetaBuffStats>().CurrentProfitBuff.Get(), 0);
}

TEST_F(MetaInventoryTest, CopiesComeOfCardsThatCanStillHaveAStar) {
    MetaCard& first = Give(0);
    for (int i = 0; i < 8; ++i) Give(0);
    while (Inventory().UpgradeStarLevel(first)) continue;
    ASSERT_EQ(first.Stars(), 2);
    EXPECT_EQ(Inventory().GetRandomConfigFromFound(), &Config(0)) << "there is no other";
    Give(1);
    for (int i = 0; i < 20; ++i) EXPECT_EQ(Inventory().GetRandomConfigFromFound(), &Config(1));
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(Inventory().GetRandomConfigFromNotFound(), &Config(2)) << "others come later";
}

} // namespace
