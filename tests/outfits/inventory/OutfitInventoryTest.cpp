/*
 * Checks the inventory together with the buffs, the upgrade table and the save, without any
 * window. The fixture fills a process with services, puts round numbers into the config and has
 * the inventory read its save; the tests then give, wear, upgrade or forge pieces and compare
 * income, items and stored text. Raising CloudGameReload is how a test makes the inventory read
 * its save again. A new piece has 10 experience here, on which the expected levels build.
 */
#include <gtest/gtest.h>

#include <set>

#include "analytics/MAnalytics.h"
#include "economy/income/IncomeBoostSource.h"
#include "engine/content/Services.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "start/process/AddInterface.h"
#include "support/Reports.h"
#include "support/SavedGame.h"

namespace {

using enum OutfitSet;
using enum OutfitBodyPart;

// SavedGame supplies the process, its save folder and the restart, so a test can go on in a second
// run over the same files.
struct OutfitInventoryTest : testing::Test, SavedGame {
    // Pointers and not references, because Load looks both up again after StartAfterKill.
    MInventory* inventory = nullptr;
    OutfitsConfig* config = nullptr;

    OutfitInventoryTest() { Load(); }

    // Where every rarity rises in the same round numbers.
    void Load() {
        // The order counts: services are registered before they are asked for, and the config gets
        // its numbers before the raise, so that the pieces are read under them.
        AddInterface(*process);
        MakeServices(process->container, "config/Services");
        inventory = &Get<MInventory>();
        config = &Get<OutfitsConfig>();
        for (auto& [rarity, experience] : config->_upgradesConfig._startExperience) experience = 10;
        for (auto& [rarity, buff] : config->_upgradesConfig._buffCoefficients) buff = {0.1f, 0.5f, 1, 5};
        Get<CloudBootstrapPart>().CloudGameReload.Raise();
    }
    MInventory::Item Give(OutfitSet set, OutfitBodyPart part) {
        return inventory->AddNewItem(config->GetItem(set, part));
    }
    // The result keeps the order Head, Body, Legs, so worn[2] is the pair of legs. emplace_back
    // returns the element just stored, thus the handle that is applied is the one the caller gets.
    std::vector<MInventory::Item> Wear(OutfitSet set) {
        std::vector<MInventory::Item> worn;
        for (const OutfitBodyPart part : {Head, Body, Legs}) inventory->ApplyItem(worn.emplace_back(Give(set, part)));
        return worn;
    }
    float Income() { return Get<OutfitBuffStats>().AllProfitMultiplier.Get(); }
    std::size_t ListedBoosts() { return Get<MIncomeBoostSources>().BoostSources().size(); }
    // The raise reads what the key holds at that moment, so the text has to be stored first.
    // Whatever the inventory held before is replaced by it.
    void SaveInventory(const std::string& items) {
        Prefs().SetString("InventoryItems", items);
        Get<CloudBootstrapPart>().CloudGameReload.Raise();
    }

    // What a kill at this moment leaves: the pieces, then the blueprints.
    std::string SavedNow() {
        // What hasn't reached the disk yet is missing from the copy, just as it would be after a
        // kill, and the second store works on files of its own. The folder is declared first and
        // therefore outlives the store that uses it.
        const PassingFolder copy;
        std::filesystem::copy(profile, copy.path, std::filesystem::copy_options::recursive);
        SaveStore store(copy.path, false);
        const PrefsManager prefs(store);
        return prefs.GetString("InventoryItems") + prefs.GetString("BlueprintsKey");
    }
    // Everything that may be found saved while this runs.
    std::set<std::string> SavedWithin(const std::function<void()>& act) {
        // A set holds equal states once, so its size tells how many different saves a kill could
        // meet. The states before and after act are both in it; a size of 2 thus means that no
        // signal in between saw a third.
        std::set<std::string> found{SavedNow()};
        Subscriptions watching;
        const auto look = [&](auto&&...) { found.insert(SavedNow()); };
        watching.Add(inventory->Items().Added.Subscribe(look));
        watching.Add(inventory->Items().Removed.Subscribe(look));
        watching.Add(inventory->Blueprints().Removed.Subscribe(look));
        watching.Add(inventory->AppliedItems().Removed.Subscribe(look));
        watching.Add(inventory->ItemWasUpgraded.Subscribe(look));
        act();
        found.insert(SavedNow());
        return found;
    }
};

// The record names its set and body part, while the lists of granted items and sets hold numbers:
// 2 for Diver, 0 for Head.
TEST_F(OutfitInventoryTest, IsSavedAsPlayersFilesHaveIt) {
    Give(Diver, Head);
    const std::string record = R"({"SetId":"Diver","BodyPartId":"Head","Level":{"Value":1},"Experience":{"Value":10},)"
                               R"("Viewed":{"Value":false},"Applied":false,"FirstTimeApplied":true})";
    EXPECT_EQ(Prefs().GetString("InventoryItems"), "[" + record + "]");
    EXPECT_EQ(Prefs().GetString("m_inventory_granted_items"), R"({"List":[{"Set":2,"BodyPart":0}]})");
    EXPECT_TRUE(Give(Diver, Head)->Data.Viewed.Get()) << "the player knows it";
    inventory->GrantedSets.Add(Diver);
    EXPECT_EQ(Prefs().GetString("GrantedSets"), R"({"List":[2]})");
    // Nothing is saved by hand after this, so the change itself has to reach the disk before
    // StartAfterKill.
    inventory->Items()[0]->Data.Viewed.Set(true);
    StartAfterKill();
    Load();
    ASSERT_EQ(inventory->Items().Count(), 2u);
    EXPECT_TRUE(inventory->Items()[0]->Data.Viewed.Get());
    EXPECT_TRUE(inventory->GrantedSets.Contains(Diver));
}

// Each piece of level 1 adds 0.05 and the whole set another 0.05: 1 + 3 * 0.05 + 0.05 = 1.2.
// Without the legs their share and the bonus are gone, which leaves 1.1. With legs of another set
// three pieces count but no bonus, so 1.15.
TEST_F(OutfitInventoryTest, AWholeSetPaysMore) {
    const auto worn = Wear(Diver);
    EXPECT_NEAR(Income(), 1.2f, 1e-5);
    EXPECT_EQ(ListedBoosts(), 4u);
    inventory->RemoveAppliedItem(worn[2]);
    EXPECT_NEAR(Income(), 1.1f, 1e-5);
    inventory->ApplyItem(Give(Shark, Legs)); // of another set, and another rarity
    EXPECT_NEAR(Income(), 1.15f, 1e-5);
    inventory->ApplyItem(worn[2]); // in its place
    EXPECT_NEAR(Income(), 1.2f, 1e-5);
    EXPECT_EQ(ListedBoosts(), 4u);
}

// Ten reloads put three pieces on each time, hence 30 reports. Were the buffs of the round before
// left in place, income would climb with every reload instead of staying at 1.2.
TEST_F(OutfitInventoryTest, WornPiecesCountOnceHoweverOftenTheCloudBringsThemBack) {
    Wear(Diver);
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"clothes_interaction"}).size(), 3u);
    for (int i = 0; i < 10; ++i) Get<CloudBootstrapPart>().CloudGameReload.Raise();
    EXPECT_NEAR(Income(), 1.2f, 1e-5);
    EXPECT_EQ(ListedBoosts(), 4u);
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"clothes_interaction"}).size(), 30u) << "put on each time";
    inventory->RemoveAppliedItem(inventory->WornItems()[0]);
    EXPECT_NEAR(Income(), 1.1f, 1e-5);
}

// Each piece salvaged here adds 10. One makes 10 + 10 = 20, short of the 21.89 that level 2 needs;
// two make 30, which is level 2 and still below the 35.05 of level 3. Level 2 gives 7%, hence
// 1.07.
TEST_F(OutfitInventoryTest, SalvagedCopiesRaiseALevel) {
    const auto item = Give(Diver, Head);
    inventory->ApplyItem(item);
    EXPECT_EQ(inventory->CalculateUpgradeOutcome(*item, {Give(Diver, Head)}).level, 1);
    // The copy made for the estimate is still there at index 1, because calculating uses nothing
    // up.
    const std::vector copies{inventory->Items()[1], Give(Shark, Head)};
    const auto found = SavedWithin([&] { inventory->UpgradeItem(item, copies); });
    EXPECT_EQ(found.size(), 2u) << "all copies and the old level, or none and the new one";
    EXPECT_EQ(item->Data.Level.Get(), 2);
    EXPECT_EQ(item->Data.Experience.Get(), 30);
    EXPECT_EQ(inventory->Items().Count(), 1u);
    EXPECT_NEAR(Income(), 1.07f, 1e-5);

    // The handles outlast the removal from the inventory, so their 20 can be added again: 30 + 20
    // = 50.
    inventory->UpgradeItemBonus(item, copies); // once more, for an ad
    EXPECT_EQ(item->Data.Level.Get(), 4);
    EXPECT_EQ(item->Data.Experience.Get(), 50);
    // With a level given, the experience becomes what that level needs instead of growing by the
    // copy's 10.
    inventory->UpgradeItem(item, {Give(Diver, Head)}, 7);
    EXPECT_EQ(item->Data.Experience.Get(), config->UpgradesConfig().GetRequiredExperience(7, OutfitRarity::Rare));
    // Both functions must agree at the boundary: the exact amount for level 7 already counts as 7,
    // not as 6.
    EXPECT_EQ(config->UpgradesConfig().GetLevel(item->Data.Experience.Get(), OutfitRarity::Rare), 7);
    inventory->RemoveAppliedItem(item);
    EXPECT_NEAR(Income(), 1, 1e-5);
}

// The steps widen: level 2 lies 11.89 above the starting 10, level 3 another 13.16 above that. The
// percentages gain 2, 2, 3 and then 5.
TEST_F(OutfitInventoryTest, EachLevelNeedsMoreAndGivesMore) {
    const OutfitsUpgradesConfig& levels = config->UpgradesConfig();
    EXPECT_FLOAT_EQ(levels.GetRequiredExperience(2, OutfitRarity::Rare), 21.892071f);
    EXPECT_FLOAT_EQ(levels.GetRequiredExperience(3, OutfitRarity::Rare), 35.05281f);
    static constexpr int Percents[] = {5, 7, 9, 12, 17};
    for (int level = 1; level <= 5; ++level)
        EXPECT_EQ(AllProfitBuff().GetCurrentPercentage(level, levels, OutfitRarity::Rare), Percents[level - 1])
            << level;
}

// Three Shark heads come together: one with 30 experience, a worn one and a spare one with 10
// each. The blueprint takes the two with 10 and leaves the best. Being worn protects nothing, and
// the forged head isn't put on instead, so income falls back to 1.
TEST_F(OutfitInventoryTest, ForgingUsesUpTheCheapestCopiesOrNothing) {
    ItemBlueprintConfig twoHeads{&config->GetItem(Pirate, Head),
                                 {&config->GetItem(Shark, Head), &config->GetItem(Shark, Head)}};
    const auto blueprint = inventory->AddBlueprint(twoHeads);
    const auto best = Give(Shark, Head);
    best->Data.Experience.Set(30);
    EXPECT_FALSE(inventory->ForgeItem(blueprint)) << "it needs two";
    EXPECT_EQ(inventory->Blueprints().Count(), 1u);
    EXPECT_EQ(inventory->Items().Count(), 1u);

    inventory->ApplyItem(Give(Shark, Head));
    Give(Shark, Head);
    const ItemBlueprintConfig oneHead{&config->GetItem(Pirate, Head), {&config->GetItem(Shark, Head)}};
    EXPECT_TRUE(inventory->UsedToForge(oneHead).front()->Data.Applied) << "of two alike, the older one";
    MInventory::Item shown;
    const Subscription listening = inventory->ItemForged.Subscribe([&](const auto& item) { shown = item; });
    const auto found = SavedWithin([&] { inventory->ForgeItem(blueprint); });
    EXPECT_EQ(found.size(), 2u) << "the pieces and the blueprint, or what is made of them";
    ASSERT_EQ(inventory->Items().Count(), 2u);
    EXPECT_EQ(inventory->Items()[0], best);
    EXPECT_EQ(inventory->Items()[1], shown);
    EXPECT_EQ(shown->SetPartID(), "PirateHead");
    EXPECT_EQ(inventory->AppliedItems().Count(), 0u);
    EXPECT_NEAR(Income(), 1, 1e-5);
}

// This record has no Experience, only a level and what was gained within it. Reading makes a total
// of them: 35.0528 for level 3 plus 7 is 42.0528.
TEST_F(OutfitInventoryTest, EarlierVersionsCountedExperienceByLevel) {
    SaveInventory(R"([{"RawExperience":0,"SetId":"Diver","BodyPartId":"Head","Level":{"Value":3},)"
                  R"("GainedExperience":{"Value":7},"Viewed":{"Value":true},"Applied":true}])");
    ASSERT_EQ(inventory->WornItems().size(), 1u);
    EXPECT_EQ(inventory->WornItems()[0]->Data.Level.Get(), 3);
    EXPECT_NEAR(inventory->WornItems()[0]->Data.Experience.Get(), 42.0528f, 1e-4);
    EXPECT_FALSE(inventory->WornItems()[0]->Data.FirstTimeApplied);
}

TEST_F(OutfitInventoryTest, AnUnreadableRecordAffectsOnlyItself) {
    // The set's name holds an escaped quote, a brace and a comma, so looking for the next brace
    // would cut the record in the wrong place. The stray space and the 1e0 show whether its text
    // is kept letter for letter.
    const std::string ofNewerGame = R"({"SetId":"Moon \"}, man","BodyPartId":"Head", "Level":{"Value":1e0}})";
    SaveInventory(
        "[" + ofNewerGame + R"(,5,{"SetId":"Diver","BodyPartId":"Legs","Level":{"Value":2000000000},)" +
        R"("Experience":{"Value":1e300},"Applied":true},{"SetId":"Shark","BodyPartId":"Legs","Applied":true}])");
    ASSERT_EQ(inventory->Items().Count(), 2u);
    ASSERT_EQ(inventory->WornItems().size(), 1u) << "one pair of legs";
    // 1e300 is more than a float can hold, so the search for a level must end at some bound.
    EXPECT_LT(inventory->CalculateUpgradeOutcome(*inventory->Items()[0], {}).level, 1010);
    // Giving a piece makes the inventory write its list, and the entries that it couldn't read
    // must come along, here behind the others.
    Give(Diver, Head);
    const std::string saved = Prefs().GetString("InventoryItems");
    EXPECT_NE(saved.find(ofNewerGame + ",5]"), saved.npos) << saved;
    EXPECT_NE(saved.find("Shark"), saved.npos) << saved;
    SaveInventory("[{");
    EXPECT_TRUE(inventory->Items().Empty());
    EXPECT_NEAR(Income(), 1, 1e-5);
}

TEST_F(OutfitInventoryTest, OffersWhatThePlayerWouldLikeNext) {
    // No offer counts as Common, so the comparisons with Rare and Epic and the last one also fail
    // when nothing is offered.
    const auto offered = [this](const OutfitItemConfig* piece) {
        return piece ? config->GetRarity(piece->Set) : OutfitRarity::Common;
    };
    Give(BeachBoy, Head);
    EXPECT_EQ(offered(inventory->GetOfferItem()), OutfitRarity::Rare);
    Give(Diver, Head);
    EXPECT_EQ(inventory->GetOfferItem()->Set, Diver) << "its first set is begun";
    Give(Sailor, Head);
    EXPECT_EQ(offered(inventory->GetOfferItem()), OutfitRarity::Epic) << "two are";
    Give(Sailor, Legs);
    EXPECT_EQ(inventory->GetOfferItem(), &config->GetItem(Sailor, Body));
    for (const OutfitItemConfig* piece : config->GetAllItems()) inventory->AddNewItem(*piece);
    EXPECT_NE(offered(inventory->GetOfferItem()), OutfitRarity::Common) << "another copy";
}

} // namespace
