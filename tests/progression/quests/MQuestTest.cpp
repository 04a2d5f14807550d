/*
 * Checks how a set of quests begins, goes on from its saves and credits what can no longer be
 * done. Start and GoOn build quests by hand, put them into an MQuest under the key "Quests" and
 * enable it; game events then drive the progress. Starting again within one test stands for a
 * later start of the game, because the records in Prefs outlive the MQuest. The last test covers
 * the text of a progress by itself.
 */
#include "progression/quests/MQuest.h"

#include <gtest/gtest.h>

#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "progression/quests/kinds/BuildingQuests.h"
#include "progression/quests/kinds/OutfitQuests.h"
#include "progression/quests/kinds/ParkQuests.h"
#include "progression/quests/kinds/PeopleQuests.h"
#include "progression/quests/kinds/SpendingQuests.h"
#include "saves/Records.h"
#include "support/TestPark.h"

namespace {

struct MQuestTest : testing::Test, TestPark {
    std::optional<MQuest> running;

    // Serve so many guests, once for each amount.
    template <class Kind = ServeVisitorQuest>
    void Start(const std::vector<double>& amounts, const std::function<void(std::type_identity_t<Kind>&)>& setUp = {}) {
        QuestList list;
        for (const double amount : amounts) {
            auto quest = std::make_unique<Kind>();
            quest->_requiredAmount = amount;
            // The key follows the place in the list, so the quest at the same place in a later
            // Start finds the record of the earlier one.
            quest->_prefsKey = "Quest" + std::to_string(list.size());
            quest->_reward = std::make_unique<MoneyReward>(1);
            if (setUp) setUp(*quest);
            list.push_back(std::move(quest));
        }
        // Emplace destroys the MQuest of an earlier Start before it makes the new one, so the two
        // never count the same event.
        running.emplace(scene->container, "Quests", std::move(list), "config/QuestDescriptions");
        running->Enable();
    }
    void Serve(int guests) {
        for (int i = 0; i < guests; ++i) game->VisitorServed.Raise();
    }
    // What is gained of it once it has begun with these saves: in a park, or in a challenge.
    template <class Kind>
    double GoOn(double required, double gained, bool isInPark = true) {
        QuestList list;
        auto quest = std::make_unique<Kind>();
        quest->_requiredAmount = required;
        quest->_prefsKey = "Old";
        quest->_reward = std::make_unique<MoneyReward>(1);
        list.push_back(std::move(quest));
        // Marks the set as begun before; without it the record written below would not be taken
        // up.
        Prefs().SetInt("Quests", 1);
        SaveRecord(Prefs(), "Old", SerializedQuestData{.GainedAmount = gained});
        running.emplace(scene->container, "Quests", std::move(list), "config/QuestDescriptions");
        running->Enable();
        // This is the step that credits what the park can't offer any more. A challenge leaves it
        // out, so the same quest may keep its old amount there.
        if (isInPark) At(0).CheckForImpossibility();
        return Gained(0);
    }
    Quest& At(std::size_t place) { return *running->CurrentQuests().at(place); }
    double Gained(std::size_t place) { return At(place).Progress().GainedAmount; }
};

TEST_F(MQuestTest, GoOnWhereTheyWere) {
    // Six guests leave 5 of 5, 6 of 10 and 6 of 6. The first is then paid, while the third is done
    // but unpaid. Both have to stay completed when the content later asks for 8 and 9; the second
    // goes on from 6.
    Start({5, 10, 6});
    Serve(6);
    At(0).GetReward();
    running.reset();
    Serve(1); // nobody counts now

    Start({8, 10, 9}); // content asks for more by now
    EXPECT_TRUE(At(0).IsCompleted() && At(0).WasRewardGot()) << "who was paid has done it";
    EXPECT_FALSE(At(0).IsStarted());
    EXPECT_TRUE(At(2).IsCompleted()) << "the reward was waiting";
    EXPECT_EQ(Gained(1), 6);
    Serve(1);
    EXPECT_EQ(Gained(1), 7);
}

TEST_F(MQuestTest, AnUnreadableRecordCostsOnlyItsOwnQuest) {
    Start({5, 5});
    Serve(2);
    running.reset();
    // A record cut off in the middle. Its quest begins at 0, and its neighbour keeps its 2.
    Prefs().SetString("Quest0", "{\"GainedAm");
    Start({5, 5});
    EXPECT_EQ(Gained(0), 0);
    EXPECT_EQ(Gained(1), 2);
}

TEST_F(MQuestTest, BeginAnewAfterTheirSavesWereCleared) {
    const auto withOldKey = [](Quest& quest) { quest._oldFormatPrefKey = "Old"; };
    Prefs().SetInt("Quests", 1);
    Prefs().SetString("Old", WriteRecord(SerializedQuestData{.GainedAmount = 3}));
    Start({5}, withOldKey);
    EXPECT_EQ(Gained(0), 3) << "an older version saved it";
    EXPECT_FALSE(Prefs().HasKey("Old"));

    // The old record is put back to see that ClearSaves covers it too. Two starts follow, since it
    // must not return at the later one either.
    Prefs().SetString("Old", WriteRecord(SerializedQuestData{.GainedAmount = 3}));
    running->ClearSaves();
    Start({5}, withOldKey);
    EXPECT_EQ(Gained(0), 0);
    Start({5}, withOldKey);
    EXPECT_EQ(Gained(0), 0) << "the old record came back";
}

TEST_F(MQuestTest, ADelayedOneCountsOnceThePlayerSeesIt) {
    Start<PushEmployeeQuest>({5}, [](PushEmployeeQuest& quest) { quest._startWhenVisible = true; });
    // Raised before the quest is started, so this push is not counted; the one after
    // StartDelayedQuest is.
    game->CharacterPushed.Raise();
    running->StartDelayedQuest(At(0));
    game->CharacterPushed.Raise();
    EXPECT_EQ(Gained(0), 1);
}

TEST_F(MQuestTest, WhatCanNoLongerBeDoneIsCredited) {
    auto& upgrades = scene->container.Get<LevelUpgradeSaveLoader>().UncompletedUpgrades;
    AddEmployeeUpgrade one, three;
    // Halves round to the even number, so 1.5 and 2.5 both hire 2 and four can still be hired. Of
    // 10 required, 6 are credited; a quest that has 7 already keeps them, and one that needs 3
    // gets nothing, as four are enough for it.
    one._providedValue = 1.5f;   // hires 2
    three._providedValue = 2.5f; // 2 as well
    upgrades = {&one, &three};
    EXPECT_EQ(GoOn<AddEmployeeQuest>(10, 3), 6);
    EXPECT_EQ(GoOn<AddEmployeeQuest>(10, 7), 7);
    EXPECT_EQ(GoOn<AddEmployeeQuest>(3, 0), 0);

    auto& perks = scene->container.Get<GlobalBuffMediator>();
    // Gives perks until five levels are left. Of 10 required, 5 can still be done, so 5 are
    // credited, and this kind is credited in a challenge too.
    for (const auto& perk : perks.Lists())
        while (!perk->IsMax() && perks.LevelsLeft() > 5) perks.GiveOneMore(*perk);
    EXPECT_EQ(GoOn<UpgradeGlobalBuffQuest>(10, 2, false), 5);

    EXPECT_EQ(GoOn<BuyLevelUpgradeQuest>(10, 0, false), 0) << "the next park has some";
    EXPECT_EQ(GoOn<BuyLevelUpgradeQuest>(10, 0), 8) << "two are left";
    Build({.type = StationType::Reception, .level = 10});
    Build({.type = StationType::Bar, .level = 75});
    Open();
    // Two of the three stations are built, so one unlocking is left and the other of the two
    // required is credited.
    config._stationSequence = {StationType::Reception, StationType::Bar, StationType::Yoga};
    EXPECT_EQ(GoOn<UnlockBuildingQuest>(2, 0), 1) << "only the yoga isn't built yet";
    EXPECT_EQ(GoOn<GetLevelStarsQuest>(8, 0), 3) << "four stars are left at the reception, one at the bar";
    EXPECT_EQ(GoOn<CompleteSetQuest>(1, 0), 1) << "no quest gives a piece, and luck may take weeks";
    auto& inventory = scene->container.Get<MInventory>();
    // Three pieces complete the set, so the quest can be done by taking its reward and nothing is
    // credited. Once the set is among the granted ones that way is closed, and the credit returns.
    for (const OutfitBodyPart part : {OutfitBodyPart::Head, OutfitBodyPart::Body, OutfitBodyPart::Legs})
        inventory.AddNewItem(Get<OutfitsConfig>().GetItem(OutfitSet::Diver, part));
    EXPECT_EQ(GoOn<CompleteSetQuest>(1, 0), 0) << "a reward waits";
    inventory.GrantedSets.Add(OutfitSet::Diver);
    EXPECT_EQ(GoOn<CompleteSetQuest>(1, 0), 1) << "it was taken elsewhere";
    GoOn<CompleteSetQuest>(1, 0, false);
    inventory.Salvaged.Raise(1);
    EXPECT_EQ(Gained(0), 0) << "a challenge asks for it, however long it takes";
}

TEST_F(MQuestTest, OneThatContentHasGotSinceBeginsAnew) {
    Start({2, 3});
    Serve(3);
    // The third has no record although the set as a whole was begun before, so it has to start
    // from 0 like a new one.
    Start({2, 3, 5});
    EXPECT_EQ(Gained(2), 0);
    EXPECT_TRUE(At(2).IsStarted());
}

TEST_F(MQuestTest, ProgressIsTheFullTruthBelowAThousand) {
    // The gained amount is cut to the required one, so 12 of 10 reads 10/10. From a thousand on it
    // is shortened, as 1234.5 to 1.23K, while a required 5000 stays in full. In the largest cases
    // aa stands for 1e15 and ab for 1e18: 6e17 is 600aa.
    const std::tuple<double, double, const char*> progress[] = {{3, 3, "3/3"},
                                                                {2.5, 10, "2.50/10"},
                                                                {1500.5, 2000, "1.5K/2000"},
                                                                {12, 10, "10/10"},
                                                                {1234.5, 5000, "1.23K/5000"},
                                                                {1500000, 1000000, "1000000/1000000"},
                                                                {0, 6e17, "0/600aa"},
                                                                {83.7e15, 1.2e18, "83.7aa/1.2ab"},
                                                                {9e17, 1.2e18, "900aa/1.2ab"}};
    for (const auto& [gained, required, text] : progress)
        EXPECT_EQ((SerializedQuestData{.RequiredAmount = required, .GainedAmount = gained}.Text()), text);
}

} // namespace
