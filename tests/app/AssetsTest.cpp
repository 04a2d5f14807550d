/*
 * Checks the game's content files with the checker that the game code offers. The first test
 * expects no complaint about the real assets. The second copies them, plants many mistakes at
 * once, runs the checker a single time over the copy and looks for a message about each mistake.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "app/AllContent.h"
#include "app/game/Game.h"
#include "engine/content/Json.h"
#include "support/PassingFolder.h"

// Later parks that can't begin, texts that nobody wrote, templates that nobody can read ...
TEST(Assets, HaveNoMistakes) { EXPECT_THAT(MistakesInContent(), testing::IsEmpty()); }

// What would be seen only once a player opens the window, buys or is given it.
TEST(Assets, EachMistakeIsToldWithItsPlace) {
    // The mistakes go into a copy, so the real assets stay as they are.
    const PassingFolder folder;
    std::filesystem::copy(AssetsFolder(), folder.path, std::filesystem::copy_options::recursive);
    struct Mistake {
        // The first place in file that reads right is replaced by wrong; isTold is a part of the
        // message that must follow.
        const char *file, *right, *wrong, *isTold;
    };
    // Some rows put something in front of a value instead of replacing it: "Price": 5 would become
    // -5, and an "_offer" of 1 would become 91. Rows that share a file are applied one after the
    // other, so an earlier one must leave the text that a later one looks for.
    const std::vector<Mistake> mistakes = {
        {"config/skins/Slide.json", "slide/WholeDuck", "slide/WholeDukc", "Slide.json:6: "},
        {"widgets/shop/AdCard.json", "\"icon\": \"Film\"", "\"icon\": \"Fillm\"", "/_ready/icon: "},
        {"config/products/Gems.json", "gems_small\"", "gems_smal\"", "no file of products has"},
        {"config/GemOffers.json", "\"Price\": ", "\"Price\": -", "/Price: "},
        {"config/LootBoxes.json", "\"Cost\": ", "\"Cost\": -", "/Cost: "},
        {"config/LootBoxes.json", "BlueprintLoot\", \"_rarity\": \"Epic", "BlueprintLoot\", \"_rarity\": \"Common",
         "forged"},
        {"config/products/Tickets.json", "\"_amount\": 25", "\"_amount\": 15", "is no better than what it is compared"},
        {"texts/de/Shop.json", "{0} Tickets", "8 Tickets", "{0} is the amount that it gives"},
        {"config/Assistant.json", "\"WorkTime\": 300", "\"WorkTime\": 600", "still says in 'de': Noch 5 Minuten"},
        {"config/GemOffers.json", "\"Multiplier\": 2,", "\"Multiplier\": 3,", "has no such Multiplier"},
        {"config/Remote.json", "OfflineIncome,WelcomeMessage", "OfflineIncome", "lacks WelcomeMessage"},
        {"shop/free/MoreGems.json", "\"_id\": 1", "\"_id\": 0", "another card in shop/free has it"},
        {"shop/boxes/BigBox.json", "\"_offer\": ", "\"_offer\": 9", "no such place in _purchaseInfos"},
        {"levels/second/Park.json", "\"BLIza\"", "\"BLNobody\"", "BLNobody"},
        {"config/upgrades/AquaResort.json", "\"12\"", "\"12K\"", "AquaResort.json:10: /_levelUpgrades/1: is cheaper"},
        {"config/quests/AquaResort.json", "aa17f04c-81f9-4715-8ca0-1e94aaecf795",
         "2ad0b9a7-1e1c-4471-99f7-e6201a6f133c", "AquaResort.json:17: /1/_prefsKey: another quest has"},
        {"config/tracks/BlastAwayBay.json", "\"_constantIndex\": 2", "\"_constantIndex\": 1",
         "BlastAwayBay.json:3: /_constantIndex: another track has 1"},
        {"animations/controllers/Person.json", "[\"Push\"], \"returns\"", "[\"Walk\"], \"returns\"", "'Walk' loops"},
        {"config/Perks.json", "\"Value\": 1.2,", "\"Value\": 1e300,", "is too large"},
        {"config/DailyRewards.json", "\"_amount\": ", "\"_amount\": -", "/_amount: "},
        {"config/quests/AquaResort.json", "AddEmployeeQuest", "NewQuest", "unknown kind 'NewQuest'"},
        {"config/candyshop/Quests.json", "CandyShopUnlockQuest", "SweetQuest", "unknown kind 'SweetQuest'"},
        {"config/upgrades/SweetBay.json", "UnlockNewSection", "NewUpgrade",
         "unknown kind 'NewUpgrade': there is AccelerateCustomersMotion, "},
        {"config/outfits/Sailor.json", "AllProfitBuff", "NewBuff", "unknown kind 'NewBuff'"},
    };
    for (const Mistake& mistake : mistakes) {
        std::string text = ReadFile(folder.path / mistake.file);
        const auto place = text.find(mistake.right);
        // Fails with the text that was sought if the assets have changed, since a row that alters
        // nothing would prove nothing.
        ASSERT_NE(place, text.npos) << mistake.right;
        text.replace(place, std::string_view(mistake.right).size(), mistake.wrong);
        // The temporary stream closes here, so the next row for this file reads the change.
        std::ofstream(folder.path / mistake.file) << text;
    }
    // A missing file can't be written as a row, so it is planted here and has its own check at the
    // end.
    std::filesystem::remove(folder.path / "config/products/PiggyBank.json");

    // All mistakes are there together, so none may keep the checker from reaching the others.
    const std::vector<std::string> told = MistakesToRead(folder.path);
    // Other messages may be there as well; it is enough that one contains the text.
    for (const Mistake& mistake : mistakes) EXPECT_THAT(told, testing::Contains(testing::HasSubstr(mistake.isTold)));
    EXPECT_THAT(told, testing::Contains(testing::HasSubstr("piggy_bank_standard")));
}
