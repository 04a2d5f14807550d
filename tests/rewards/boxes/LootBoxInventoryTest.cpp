#include "rewards/boxes/LootBoxInventory.h"

#include <gtest/gtest.h>

#include "rewards/boxes/LootBoxConfig.h"
#include "support/LogLines.h"
#include "support/SavedGame.h"

namespace {

constexpr auto Main = "Pref_Loot_Box_Inventory_new_since_2_24";
constexpr auto Kept = "Pref_Loot_Box_Temporary_Inventory_new_since_2_24";

struct LootBoxInventoryTest : testing::Test, SavedGame {
    LootBoxConfig config{process->templates};
    LootBoxDataToOpen small{&config.Box(LootBoxType::small), LootBoxSource::stars_level, false};
    LootBoxDataToOpen big{&config.Box(LootBoxType::big), LootBoxSource::IAP, true};

    static std::string Types(LootBoxInventory& boxes) { // in order; empties it
        std::string all;
        while (!boxes.IsEmpty())
            all += boxes.TakeFirstLootBox().LootBoxData->_lootBoxType == LootBoxType::big ? 'B' : 's';
        return all;
    }
};

TEST_F(LootBoxInventoryTest, BoxesOfTheOldestSavesAreSmallOnes) {
    Prefs().SetString("Pref_Loot_Box_Inventory", R"({"Data":[{"LootBoxKey":"a","InventoryKey":1,"LootBoxSource":1},)"
                                                 R"({"LootBoxKey":"b","InventoryKey":2,"LootBoxSource":2}]})");
    Prefs().SetString("Pref_Loot_Box_Temporary_Inventory", "");
    const LootBoxInventory boxes(config, Prefs());
    EXPECT_EQ(Prefs().GetString(Main), R"([{"Id":"small_box","LootBoxSource":1,"IsIAP":false},)"
                                       R"({"Id":"small_box","LootBoxSource":2,"IsIAP":false}])");
    for (const char* old : {"Pref_Loot_Box_Inventory", "Pref_Loot_Box_Temporary_Inventory",
                            "Pref_Loot_Box_Inventory_new", "Pref_Loot_Box_Temporary_Inventory_new"})
        EXPECT_FALSE(Prefs().HasKey(old)) << old;
}

TEST_F(LootBoxInventoryTest, NewOnesComeWhereTheyShould) {
    const std::pair<int, const char*> places[] = {{-1, "Bsssss"}, {-2, "sBssss"}, {0, "sBssss"},
                                                  {2, "sssBss"},  {4, "sssssB"},  {7, "sssssB"}};
    for (const auto& [after, order] : places) {
        LootBoxInventory boxes(config, Prefs());
        boxes.AddNew(small, 5, AdditionType::ToTheEnd);
        boxes.InsertNew(big, 1, after);
        EXPECT_EQ(Types(boxes), order) << after;
        EXPECT_FALSE(Prefs().HasKey(Main));
    }
    EXPECT_EQ(Prefs().GetInt("Pref_Loot_Box_Index_In_Inventory"), 36);
}

TEST_F(LootBoxInventoryTest, OneThatWasAboutToOpenIsTheFirstAtTheNextStart) {
    LootBoxInventory before(config, Prefs());
    before.AddNew(small, 2, AdditionType::ToTheEnd);
    before.KeepUntilOpened(small);
    before.KeepUntilOpened(big);
    before.ForgetKept(small);
    EXPECT_EQ(before.LootBoxAmount(), 2);
    { const LootBoxInventory endedAtOnce(config, Prefs()); }
    LootBoxInventory after(config, Prefs());
    EXPECT_FALSE(Prefs().HasKey(Kept));
    EXPECT_EQ(Types(after), "Bss");
}

TEST_F(LootBoxInventoryTest, WhatCantBeReadHarmsOnlyItself) {
    const LogLines log;
    Prefs().SetString(Main, R"([{"Id":"of_tomorrow","LootBoxSource":1,"IsIAP":false},)"
                            R"(5,{"Id":"big_box","LootBoxSource":9,"IsIAP":true}])");
    Prefs().SetString(Kept, "no list");
    LootBoxInventory boxes(config, Prefs());
    EXPECT_EQ(Types(boxes), "B");
    EXPECT_EQ(Prefs().GetString(Main), R"([{"Id":"of_tomorrow","LootBoxSource":1,"IsIAP":false}])");
}

} // namespace
