#include "rewards/boxes/opening/LootBoxOpener.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "economy/boosters/MBoosters.h"
#include "economy/boosters/window/BoosterUIPopupView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/noads/NoAdsPurchaseScreen.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/shop/boxes/ShopBoxes.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "rewards/boxes/window/LootBoxInfoPopup.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"
#include "rewards/boxes/window/OpenLootBoxButton.h"
#include "rewards/outfits/OutfitReward.h"
#include "rewards/travelbox/TravelBox.h"
#include "settings/SettingsPopup.h"
#include "support/EachWrite.h"
#include "support/Reports.h"
#include "support/TestPark.h"
#include "tutorials/park/LootBoxTutorial.h"
#include "tutorials/park/PuttingOnOutfitTutorial.h"
#include "tutorials/park/UpgradeOutfitTutorial.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

namespace {

struct Owned { // by whoever goes on with these saves
    int boxes, pieces, boosters;
    explicit Owned(const PrefsManager& prefs)
        : boxes(Count(prefs, "Pref_Loot_Box_Inventory_new_since_2_24", "\"Id\"") +
                Count(prefs, "Pref_Loot_Box_Temporary_Inventory_new_since_2_24", "\"Id\"")),
          pieces(Count(prefs, "InventoryItems", "\"SetId\"")),
          boosters(Count(prefs, "BoostersSave", "\"Amount\":1")) {}

private:
    static int Count(const PrefsManager& prefs, const char* key, std::string_view what) {
        const std::string text = prefs.GetString(key);
        int found = 0;
        for (auto at = text.find(what); at != std::string::npos; at = text.find(what, at + 1)) ++found;
        return found;
    }
};

struct LootBoxOpening : testing::Test, TestPark {
    Container& services = scene->container;
    const MUI& ui = services.Get<MUI>();
    LootBoxInventory& boxes = services.Get<LootBoxInventory>();
    LootBoxOpener& opener = services.Get<LootBoxOpener>();
    LootBoxUIMediator& mediator = services.Get<LootBoxUIMediator>();
    QueuedEventsController& queue = services.Get<QueuedEventsController>();
    LootBoxScreen& screen = ui.GetWindow<LootBoxScreen>();
    MInventory& outfits = Get<MInventory>();
    RewardEvents& events = Get<RewardEvents>();

    LootBoxOpening() {
        Prefs().SetInt("LootBoxReplacementAmount_small_RegularOrAd", 1000); // from now on chance decides
        services.Get<PuttingOnOutfitTutorial>().Dispose();                  // another story
        services.Get<UpgradeOutfitTutorial>().Dispose();
        Open();
        Until([this] { return Now() > 0.1 && !queue.HasCurrentEvent(); }); // the player was greeted
    }
    void Own(int amount, LootBoxType type, LootBoxSource source = LootBoxSource::stars_level) {
        boxes.AddNew({&services.Get<LootBoxConfig>().Box(type), source, source == LootBoxSource::IAP}, amount,
                     AdditionType::ToTheEnd);
    }
    void TapUntil(const std::function<bool()>& holds) { // a hasty finger
        const auto tap = [&] {
            if (!holds()) screen._button->Click();
            return holds();
        };
        ASSERT_GE(Until(tap, 60), 0);
    }
    void TapThroughAll() {
        TapUntil([this] {
            screen._collectButton->Click();
            return opener.IsFree() && !queue.IsHeld();
        });
    }
    void AwaitOffer() {
        TapUntil([this] { return screen._collectButton->Owner().IsActiveItself(); });
    }
};

TEST_F(LootBoxOpening, KilledAtAnyMomentThePlayerHasTheBoxOrWhatWasInIt) {
    const EachWrite writes(profile);
    ChestReward(3, LootBoxType::small, LootBoxSource::daily_reward).Apply(events, {}, {});
    TapThroughAll();
    EXPECT_EQ(outfits.Items().Count(), 9u);
    int given = 0;
    writes.Look([&](const PrefsManager& saved) {
        const Owned owned(saved);
        if (given == 0 && owned.boxes == 0) return; // not yet
        ++given;
        EXPECT_EQ(3 * owned.boxes + owned.pieces, 9) << owned.boxes << " boxes";
    });
    EXPECT_GE(given, 4);
}

TEST_F(LootBoxOpening, BoxesThatAreGivenOpenOneAfterTheOther) {
    bool isDone = false;
    const auto done = [&] { isDone = true; };
    TakeReports(Get<MAnalytics>());
    ChestReward(3, LootBoxType::small, LootBoxSource::daily_reward).Apply(events, done, {});
    const std::string got = "chest_interaction get small daily_reward";
    const std::vector<std::string> reports = TakeReports(Get<MAnalytics>());
    EXPECT_EQ(std::vector(reports.begin(), reports.begin() + 4),
              (std::vector{got, got, got, std::string("reward daily_reward daily_reward chest 3 small -1")}));
    const auto opened = std::ranges::find(reports, "chest_interaction open small daily_reward");
    ASSERT_NE(opened, reports.end());
    EXPECT_TRUE(std::prev(opened)->starts_with("window_opened")) << *std::prev(opened);
    const std::string box = R"({"Id":"small_box","LootBoxSource":6,"IsIAP":false})";
    EXPECT_EQ(Prefs().GetString("Pref_Loot_Box_Inventory_new_since_2_24"), "[" + box + "," + box + "]");
    EXPECT_TRUE(queue.HasCurrentEvent());
    EXPECT_EQ(boxes.LootBoxAmount(), 2) << "the third one is on the screen";
    EXPECT_EQ(boxes.LastLootBoxIndex(), 3);
    TapUntil([this] { return boxes.IsEmpty(); });
    ChestReward(1, LootBoxType::big, LootBoxSource::daily_reward).Apply(events, {}, {}); // joins them
    EXPECT_FALSE(isDone);
    TapThroughAll();
    EXPECT_EQ(outfits.Items().Count(), 13u);
    EXPECT_TRUE(isDone);
    EXPECT_FALSE(queue.HasCurrentEvent());
}

TEST_F(LootBoxOpening, BoxesThatWaitOpenWhenThePlayerWants) {
    NonReactiveChestReward(2, LootBoxType::small, LootBoxSource::level_up).Apply(events, scene->Root(), {});
    Pass(1);
    EXPECT_EQ(boxes.LootBoxAmount(), 2);
    EXPECT_FALSE(screen.IsOpened.Get());
    mediator.OpenBoxes();
    TapThroughAll();
    EXPECT_EQ(outfits.Items().Count(), 6u);
    mediator.OpenBoxes(); // there is none any more
    EXPECT_FALSE(queue.HasCurrentEvent());
}

TEST_F(LootBoxOpening, WhateverComesTogetherIsSeenOneAfterTheOther) {
    std::vector<LootBoxType> seen;
    screen.BoxAppeared.Subscribe([&](LootBoxType type) { seen.push_back(type); }).ForGood();
    const auto& clothes = ui.GetWindow<OutfitsLootScreen>();
    RandomOutfitReward().Apply(events, scene->Root(), {});
    ChestReward(1, LootBoxType::small, LootBoxSource::IAP).Apply(events, {}, {});
    services.Get<ShopBoxes>().GiveForAd(services.Get<LootBoxConfig>().Box(LootBoxType::big), LootBoxSource::ad_reward);
    services.Get<TravelBox>().GiveReward();
    Pass(1);
    EXPECT_TRUE(clothes.IsOpened.Get() && seen.empty());
    TapUntil([&] {
        clothes._clickable->Click();
        return !clothes.IsOpened.Get();
    });
    TapThroughAll();
    EXPECT_EQ(seen, (std::vector{LootBoxType::small, LootBoxType::big, LootBoxType::travel}));
}

TEST_F(LootBoxOpening, NothingNewTakesTheScreenUntilAllWasSeen) {
    const Window &thanks = ui.GetWindow<NoAdsPurchaseScreen>(), &wardrobe = ui.GetWindow<UIOutfitsPopup>();
    ui.GetWindow<SettingsPopup>().Open();
    ChestReward(1, LootBoxType::small, LootBoxSource::IAP).Apply(events, {}, {});
    Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activate();
    ui.GetWindow<UIOutfitsPopup>().Open(); // waits for the settings
    ui.GetWindow<SettingsPopup>().Close();
    TapUntil([&] { return thanks.IsOpened.Get(); });
    EXPECT_FALSE(wardrobe.IsOpened.Get());
    EXPECT_GE(Until([&] { return wardrobe.IsOpened.Get(); }, 20), 1);
    EXPECT_FALSE(thanks.IsOpened.Get());
}

TEST_F(LootBoxOpening, NothingOpensWhereThePlayerIsNot) {
    ui.Owner().SetActive(false); // on Wharf Street
    RandomOutfitReward().Apply(events, scene->Root(), {});
    ChestReward(1, LootBoxType::small, LootBoxSource::IAP).Apply(events, {}, {});
    Pass(1);
    EXPECT_EQ(outfits.Items().Count(), 1u) << "the box is still closed";
    ui.Owner().SetActive(true);
    EXPECT_GE(Until([this] { return ui.GetWindow<OutfitsLootScreen>().IsOpened.Get(); }, 1), 0);
    ui.GetWindow<OutfitsLootScreen>().Close();
    TapThroughAll();
    EXPECT_EQ(outfits.Items().Count(), 4u);
}

TEST_F(LootBoxOpening, EachBoxAndEachThingWaitsForItsTap) {
    Own(2, LootBoxType::small);
    mediator.OpenBoxes();
    for (const int left : {1, 0}) {
        Pass(10);
        EXPECT_EQ(screen._progress->Text(), "0/3") << "closed";
        for (const char* shown : {"1/3", "2/3", "3/3"}) {
            screen._button->Click();
            Pass(10);
            EXPECT_EQ(screen._progress->Text(), shown);
        }
        screen._button->Click();
        Pass(10);
        EXPECT_EQ(boxes.LootBoxAmount(), left) << "all of it is looked at";
        screen._button->Click();
    }
    Pass(1);
    EXPECT_EQ(outfits.Items().Count(), 6u);
    EXPECT_TRUE(opener.IsFree());
}

TEST_F(LootBoxOpening, ATapWhileSomethingMovesOnlyMakesItHurry) {
    process->random.Script("LootBox", std::deque<double>(6, 0.)); // all common
    const auto rest = [this](bool hurries) {                      // the seconds until a tap counts again
        const double began = Now();
        while (screen.IsMoving()) {
            if (hurries) screen._button->Click();
            process->scenes.Step();
        }
        return Now() - began;
    };
    std::map<bool, double> seconds;
    for (const bool hurries : {false, true}) {
        Own(1, LootBoxType::small);
        mediator.OpenBoxes();
        rest(false);
        screen._button->Click();
        seconds[hurries] = rest(hurries);
        EXPECT_EQ(screen._progress->Text(), "1/3");
        TapThroughAll();
    }
    EXPECT_NEAR(seconds[true], seconds[false] / 2, 0.1);
}

TEST_F(LootBoxOpening, AnotherBoxTakesBackExactlyWhatThisOneGave) {
    Prefs().SetInt("LBS_ReplaceIndex", 2); // the third box may be opened again
    const MInventory::Item old = outfits.AddNewItem(*outfits.GetItemByRarity(OutfitRarity::Epic));
    Own(1, LootBoxType::small);
    mediator.OpenBoxes();
    AwaitOffer();
    const MInventory::Item other = outfits.AddNewItem(*outfits.GetItemByRarity(OutfitRarity::Epic));
    const EachWrite writes(profile);
    for (const char* left : {"Swaps left: 3", "Swaps left: 2", "Swaps left: 1"}) {
        AwaitOffer();
        EXPECT_EQ(screen._replacesLeft->Text(), left);
        const std::vector<MInventory::Item> before = outfits.Items().Items();
        screen._replaceButton->SetFree(true);
        screen._replaceButton->Button().Click();
        for (const MInventory::Item& item : before)
            EXPECT_EQ(outfits.Items().Contains(item), item == old || item == other);
    }
    TapThroughAll();
    EXPECT_EQ(outfits.Items().Count(), 5u);
    EXPECT_EQ(Prefs().GetInt("LBS_ReplaceIndex"), 3);
    EXPECT_GE(writes.Look([&](const PrefsManager& saved) {
        const Owned owned(saved);
        EXPECT_EQ(3 * owned.boxes + owned.pieces, 5) << owned.boxes << " boxes";
    }),
              6);
}

TEST_F(LootBoxOpening, ABoosterMakesASmallBoxABigOne) {
    Get<MBoosters>().AddBooster(BoosterType::BoxUpgrader, 1);
    Own(2, LootBoxType::small);
    mediator.OpenBoxes();
    Pass(2);
    const EachWrite writes(profile);
    screen._boosterView->_activateButton->Click();
    EXPECT_EQ(outfits.Items().Count(), 4u);
    TapThroughAll();
    EXPECT_EQ(outfits.Items().Count(), 7u);
    std::vector<std::array<int, 3>> states;
    writes.Look([&](const PrefsManager& saved) {
        const Owned owned(saved);
        const std::array<int, 3> state{owned.boosters, owned.boxes, owned.pieces};
        if (states.empty() || states.back() != state) states.push_back(state);
    });
    EXPECT_EQ(states, (std::vector<std::array<int, 3>>{{0, 2, 0}, {0, 1, 4}, {0, 0, 7}}));
}

TEST_F(LootBoxOpening, TheFirstBigBoxThatWasPaidEndsWithAnEpicPiece) {
    process->random.Script("LootBox", std::deque<double>(8, 0.)); // all common
    Own(2, LootBoxType::big, LootBoxSource::IAP);
    mediator.OpenBoxes();
    TapThroughAll();
    EXPECT_TRUE(Prefs().HasKey("EpicCardChanger_CardWasChanged"));
    std::string rarities;
    for (const auto& item : outfits.Items()) rarities += item->Rarity() == OutfitRarity::Epic ? 'E' : 'c';
    EXPECT_EQ(rarities, "cccEcccc");
}

TEST_F(LootBoxOpening, TheFirstOnesBringWhatOutfitsAreExplainedWith) {
    Prefs().DeleteKey("LootBoxReplacementAmount_small_RegularOrAd");
    const auto owned = [this](OutfitBodyPart part, OutfitRarity rarity) {
        return std::ranges::count_if(
            outfits.Items(), [=](const auto& item) { return item->BodyPart() == part && item->Rarity() <= rarity; });
    };
    Own(1, LootBoxType::small);
    mediator.OpenBoxes();
    TapThroughAll();
    EXPECT_GE(owned(OutfitBodyPart::Head, OutfitRarity::Mythical), 1);
    EXPECT_GE(owned(OutfitBodyPart::Body, OutfitRarity::Mythical), 1);
    Own(1, LootBoxType::small);
    mediator.OpenBoxes();
    TapThroughAll();
    EXPECT_GE(owned(OutfitBodyPart::Body, OutfitRarity::Common), 2) << "one to spare";
    EXPECT_EQ(Prefs().GetInt("LootBoxReplacementAmount_small_RegularOrAd"), 2);
}

TEST_F(LootBoxOpening, APieceWithoutABoxIsShownOnceTheScreenIsFree) {
    auto& loot = ui.GetWindow<OutfitsLootScreen>();
    Own(1, LootBoxType::small);
    mediator.OpenBoxes();
    RandomOutfitReward reward;
    reward._amount = 3;
    TakeReports(Get<MAnalytics>());
    reward.Apply(events, scene->Root(), {});
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"reward"}),
              std::vector{"reward none none clothes 3 " + outfits.Items().Items().back()->SetPartID() + " -1"});
    EXPECT_EQ(outfits.Items().Count(), 4u) << "one, however large the amount";
    reward.Apply(events, scene->Root(), {});
    EXPECT_FALSE(loot.IsOpened.Get());
    TapUntil([&] { return loot.IsOpened.Get(); });
    EXPECT_EQ(loot._itemsParent->Owner().Children().size(), 2u) << "both that were won meanwhile";
    EXPECT_GE(Until(
                  [&] {
                      loot._clickable->Click();
                      return !loot.IsOpened.Get();
                  },
                  5),
              1);
    reward._showScreen = false;
    reward.Apply(events, scene->Root(), {});
    EXPECT_EQ(outfits.Items().Count(), 6u);
    EXPECT_FALSE(queue.HasCurrentEvent());
}

TEST_F(LootBoxOpening, PiecesThatComeTogetherWithoutABoxAreAllShown) {
    auto& loot = ui.GetWindow<OutfitsLootScreen>();
    RandomOutfitReward reward;
    for (int i = 0; i < 3; ++i) reward.Apply(events, scene->Root(), {});
    ASSERT_TRUE(loot.IsOpened.Get());
    EXPECT_EQ(loot._itemsParent->Owner().Children().size(), 3u);
}

TEST_F(LootBoxOpening, EachBoxTellsWhatCanBeInIt) {
    auto& info = ui.GetWindow<LootBoxInfoPopup>();
    for (const LootBoxData& box : services.Get<LootBoxConfig>()._lootBoxData) {
        mediator.ShowLootInfoBox(box);
        std::vector<std::string> told, chances;
        for (const int chance : box.ConvertToProbabilities()) chances.push_back(std::to_string(chance) + "%");
        for (const auto& card : info._previewsParent->Children())
            told.push_back(card->Find<LootUIPreview>()->_probabilityLabel->Text());
        EXPECT_EQ(told, chances);
        EXPECT_EQ(info._head->_color.bottom, box._color);
        mediator.ForceCloseInfoPopup();
        Until([&] { return !info.IsOpened.Get(); }, 2);
    }
}

TEST_F(LootBoxOpening, TheFirstOneThatWaitsIsShownToThePlayer) {
    Prefs().DeleteKey("Pref_loot_box_tutorial_ended");
    auto& lesson = services.Get<LootBoxTutorial>();
    ASSERT_TRUE(lesson.IsNotEnded());
    lesson.Subscribe();
    ui.GetWindow<GameScreen>().Open();
    Own(2, LootBoxType::small);
    ASSERT_GE(Until([this] { return Prefs().GetInt("SW_ChestsActivated") == 1; }, 2), 0);
    EXPECT_FALSE(lesson.IsNotEnded());
    auto& button = *ui.GetWindow<GameScreen>().Button("Boxes").Owner().Find<Button>();
    ASSERT_GE(Until([&] { return button.IsUsable(); }, 5), 0);
    button.Click();
    EXPECT_TRUE(screen.IsOpened.Get()) << "within the lesson";
    TapThroughAll();
    EXPECT_EQ(outfits.Items().Count(), 6u);
    EXPECT_FALSE(queue.HasCurrentEvent());
}

} // namespace
