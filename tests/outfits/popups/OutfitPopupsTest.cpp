/*
 * Clicks through the popups of the outfits window in a running park: the card of a piece,
 * upgrading, the bonus after it and forging. Pieces are given straight to the inventory, their
 * cards are ticked on the window's pages, and a test compares what a popup announces with what the
 * inventory holds afterwards. Time passes only through Pass and Until, so fades and jumps need
 * them before they can be seen. One test also looks at each write to the save while a button is
 * clicked.
 */
#include <gmock/gmock.h>

#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "outfits/cards/UIOutfitForgeCard.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/BuffsDescriptionSetter.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/popups/UIOutfitsExtraLevelsPopup.h"
#include "outfits/popups/UIOutfitsForgePopup.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "support/EachWrite.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/elements/ToggleUIElement.h"

using enum OutfitBodyPart;
using enum OutfitSet;

namespace {

struct OutfitPopups : testing::Test, TestPark {
    // The order of these members matters: upgrading and bonus are taken from window, which must be
    // bound before them.
    UIOutfitsPopup& window = scene->container.Get<MUI>().GetWindow<UIOutfitsPopup>();
    MInventory& inventory = Get<MInventory>();
    OutfitsConfig& pieces = Get<OutfitsConfig>();
    UIOutfitsUpgradePopup& upgrading = *window._upgradePopup;
    UIOutfitsExtraLevelsPopup& bonus = *window._extraLevelsPopup;

    // With 10 experience at the start, level 2 needs 21.89 and level 3 needs 35.05; level 1 gives
    // 5% and level 2 gives 7%.
    OutfitPopups() {
        for (auto& [rarity, experience] : pieces._upgradesConfig._startExperience) experience = 10;
        for (auto& [rarity, buff] : pieces._upgradesConfig._buffCoefficients) buff = {0.1f, 0.5f, 1, 5};
    }
    MInventory::Item Give(OutfitSet set, OutfitBodyPart part = Head) {
        return inventory.AddNewItem(pieces.GetItem(set, part));
    }
    void Show() {
        Open();
        ShowWindow();
    }
    // Apart from Show, so that a test can change something between the opening of the park and
    // that of the window. The fade needs its second before cards can be clicked.
    void ShowWindow() {
        window.ContinueOpenByFade();
        Pass(1);
    }
    void ShowUpgrading(const MInventory::Item& item) {
        upgrading.SetItem(item);
        upgrading.Open();
        Pass(1);
    }
    // Looks only at the page of the item's body part. The item must have a card there, as the
    // result of the search is used at once; the two stars go through the iterator and the pointer
    // it holds.
    UIOutfitsItemCard& CardOf(const MInventory::Item& item) {
        const auto& cards = window.PagesController().UnlockedCards().at(item->BodyPart());
        return **std::ranges::find(cards, item, &UIOutfitsItemCard::Item);
    }
    // The same click opens the popup of a piece on the plain page and ticks or unticks it while
    // upgrading is open.
    void Tick(const MInventory::Item& item) { CardOf(item).CardButton().Click(); }
    std::string ExtraLevel() { return upgrading.Owner().FindPath("Body/Piece/Level/More")->Find<Label>()->Text(); }
    std::string ExtraIncome() { return upgrading.Owner().FindPath("Body/Piece/Income/More")->Find<Label>()->Text(); }
};

TEST_F(OutfitPopups, APieceIsPutOnTakenOffAndGivesWhatItSays) {
    const auto hat = Give(Diver);
    Show();
    CardOf(hat).CardButton().Click();
    UIOutfitsCardPopup& popup = window.CardPopup();
    Pass(1);
    EXPECT_EQ(popup._allProfitLabel->Text(), "+5%");
    EXPECT_EQ(popup._buffsLabels[0]->Text(), "You serve 5% of guests instantly");
    // A single piece of level 1 has one buff besides income, so the second label is hidden and not
    // just empty.
    EXPECT_FALSE(popup._buffsLabels[1]->Owner().IsActiveItself());
    MInventory::Item applied;
    const Subscription listening = popup.Applied.Subscribe([&](const auto& item) { applied = item; });
    popup.UseBtn().Click();
    EXPECT_EQ(applied, hat);
    EXPECT_TRUE(hat->Data.Applied);
    Pass(1);
    EXPECT_FALSE(popup.Owner().IsActive());

    // For a worn piece the same popup offers taking off in place of putting on.
    CardOf(hat).CardButton().Click();
    EXPECT_FALSE(popup.UseBtn().Owner().IsActive());
    popup._removeBtn->Click();
    EXPECT_FALSE(hat->Data.Applied);
}

// The hat has 10 experience. With the first piece it would have 20, which is no new level; with
// the second 30, past the 21.89 of level 2.
TEST_F(OutfitPopups, SalvagingSaysBeforehandWhatItBrings) {
    const auto hat = Give(Diver), first = Give(Diver), second = Give(BeachBoy);
    Give(BeachBoy, Body);
    inventory.ApplyItem(hat);
    Show();
    ShowUpgrading(hat);
    EXPECT_FALSE(upgrading._upgradeButton->_isInteractable);
    Tick(first);
    EXPECT_EQ(ExtraLevel(), "");
    EXPECT_TRUE(upgrading._upgradeButton->_isInteractable) << "it comes closer";
    EXPECT_EQ(upgrading._upgradeButton->Owner().Find<Panel>()->_tone, Tone::White) << "but that is no upgrade";
    // Counted from the level reached: 10 gained of the 11.89 still needed, shown as 12.
    EXPECT_THAT(upgrading._upgradeText->Text(), testing::EndsWith("10/12"));
    Tick(second);
    EXPECT_EQ(upgrading._upgradeButton->Owner().Find<Panel>()->_tone, Tone::Green);
    EXPECT_EQ(upgrading._upgradeText->Text(), "To level 2");
    EXPECT_EQ(ExtraLevel(), "+1");
    // From the 5% of level 1 to the 7% of level 2.
    EXPECT_EQ(ExtraIncome(), "+2%");
    // Unticking takes the promise back, and the third click ticks the piece again for the upgrade.
    Tick(second);
    EXPECT_EQ(ExtraLevel(), "");
    Tick(second);
    upgrading._upgradeButton->Click();
    EXPECT_EQ(hat->Data.Level.Get(), 2);
    // The hat and the top are left. The top doesn't count as salvage for a hat, which is why the
    // popup says below that there is nothing.
    EXPECT_EQ(inventory.Items().Count(), 2u);
    // Until gives a negative number if the condition isn't met in time. The label must grow and
    // later be back at exactly 1, or it would end up larger after each upgrade.
    EXPECT_GE(Until([&] { return upgrading._levelLabel->Owner().LocalScale().x > 1.05f; }, 3), 0) << "it jumps";
    Pass(3);
    EXPECT_EQ(upgrading._levelLabel->Owner().LocalScale(), Vec3(1));
    EXPECT_EQ(upgrading._levelLabel->Text(), "Level 2");
    EXPECT_TRUE(upgrading._nothingToSalvage->IsActive());
    upgrading.Close();
    Pass(1);
    EXPECT_FALSE(upgrading.Owner().IsActive());
}

// With the switch on, one piece of each set is held back: the Shark of level 4 for its level, the
// worn Diver for being worn. The Sailor being upgraded doesn't stand for its own set, so its twin
// is held back too.
TEST_F(OutfitPopups, TheBestOfEachSetIsKeptOnceThePlayerWantsIt) {
    const auto hat = Give(Sailor), twin = Give(Sailor), worn = Give(Diver), spare = Give(Diver), best = Give(Shark),
               other = Give(Shark);
    best->Data.Level.Set(4);
    inventory.ApplyItem(worn);
    Show();
    ShowUpgrading(hat);
    // Ticked before the switch is turned, to see that a piece which becomes kept also loses its
    // tick.
    Tick(best);
    EXPECT_TRUE(upgrading._upgradeButton->_isInteractable);
    upgrading._switchButton->SetValue(true);
    EXPECT_FALSE(upgrading._upgradeButton->_isInteractable) << "it isn't ticked any more";
    EXPECT_FALSE(CardOf(best).CardButton()._isInteractable);
    EXPECT_TRUE(CardOf(other).CardButton()._isInteractable);
    EXPECT_TRUE(CardOf(spare).CardButton()._isInteractable) << "the worn one is kept";
    EXPECT_FALSE(CardOf(twin).CardButton()._isInteractable) << "a second one of the piece that gets better";
    upgrading.Close();
    EXPECT_TRUE(CardOf(best).CardButton()._isInteractable) << "back on its page";
}

// Each round salvages two copies of 10: 30, 50, then 70. The ad counts the last two again and
// makes it 90, not the copies of all three rounds.
TEST_F(OutfitPopups, AfterEveryThirdUpgradeAnAdCountsThePiecesOnceMore) {
    const auto hat = Give(Diver);
    inventory.ApplyItem(hat);
    // A count left by an earlier run mustn't bring the bonus sooner: it still has to wait for the
    // third upgrade.
    Prefs().SetInt("UOUP_ExtraCounter", 3); // before the last start
    Show();
    for (int i = 1; i <= 3; ++i) {
        const auto first = Give(Diver), second = Give(Diver);
        ShowUpgrading(hat);
        Tick(first);
        Tick(second);
        upgrading._upgradeButton->Click();
        EXPECT_EQ(bonus.Owner().IsActive(), i == 3);
        // After the third upgrade the bonus lies on top, so upgrading stays open beneath it and
        // shows the new level at the end.
        if (i < 3) upgrading.Close();
        Pass(1);
    }
    EXPECT_EQ(hat->Data.Experience.Get(), 70);
    EXPECT_FALSE(bonus._noThanksFader->_isInteractable);
    EXPECT_EQ(bonus._extraLevelOnButton->Text(), "+1 Lv.");
    // A free button rewards at once, without an ad to play.
    bonus._upgradeButton->SetFree(true);
    bonus._upgradeButton->Button().Click();
    EXPECT_EQ(hat->Data.Experience.Get(), 90);
    Pass(3);
    EXPECT_FALSE(bonus.Owner().IsActive());
    EXPECT_EQ(upgrading._levelLabel->Text(), "Level " + std::to_string(hat->Data.Level.Get()));
}

TEST_F(OutfitPopups, OrAnAdBringsTwiceTheLevelsAtOnce) {
    Open();
    // Set once the park is open but before the window is shown, so that the window already finds
    // it.
    SetRemote("type_level_bonus", "1");
    const auto hat = Give(Diver), first = Give(Diver), second = Give(Diver);
    inventory.ApplyItem(hat);
    ShowWindow();
    ShowUpgrading(hat);
    UIRewardedButton& extra = *upgrading._getExtraButton;
    Tick(first);
    EXPECT_FALSE(extra.Owner().IsActive()) << "no level is gained yet";
    Tick(second);
    EXPECT_TRUE(extra.Owner().IsActive());
    extra.SetFree(true);
    extra.Button().Click();
    EXPECT_EQ(hat->Data.Level.Get(), 3);
    // Two copies make 30 and one level; the ad makes it two levels. The experience is then what
    // level 3 needs, and not 10 + 2 * 20 = 50, which would be level 4.
    EXPECT_NEAR(hat->Data.Experience.Get(), 35.0528f, 1e-4);
    Pass(2);
    EXPECT_TRUE(upgrading._closeButtons[0]->_isInteractable) << "it was locked while the ad ran";
}

// The plan asks for two Shark hats and a Historical one. With one of each, two of its three cards
// are complete, as a single Shark mustn't count for both places.
TEST_F(OutfitPopups, APlanNeedsEveryCopyThatItNames) {
    const auto* plan = pieces.GetBlueprint(Pirate, Head); // two of its pieces are the same
    const auto blueprint = inventory.AddBlueprint(*plan);
    Give(Shark);
    Give(Historical);
    Show();
    UIOutfitsForgePopup& popup = *window._forgePopup;
    popup.Open(blueprint);
    int there = 0;
    for (const auto& card : popup._forgeCards) there += card->_completedImage->IsActive();
    EXPECT_EQ(there, 2);
    EXPECT_FALSE(popup._forgeButton->_isInteractable);
    // Comes while the popup is open, which has to notice it: the click below works without opening
    // it again.
    Give(Shark); // it was paid, and is approved only now
    popup._forgeButton->Click();
    ASSERT_EQ(inventory.Items().Count(), 1u);
    EXPECT_EQ(inventory.Items()[0]->SetPartID(), "PirateHead");
}

// Compares the save after each write with the one before. Both actions must go from the old state
// to the new in one step; a third state would mean that a kill in between loses pieces or doubles
// them.
TEST_F(OutfitPopups, KilledAtAnyMomentThePlayerHasThePiecesOrWhatTheyBecame) {
    struct Owned { // by whoever goes on with these saves
        int pieces = 0, plans = 0;
        bool isBetter = false;
        // Each record has one SetId, so counting the key counts the records without reading the
        // list as the game does.
        explicit Owned(const PrefsManager& saved) : plans(Count(saved.GetString("BlueprintsKey"), "\"SetId\"")) {
            const std::string items = saved.GetString("InventoryItems");
            pieces = Count(items, "\"SetId\"");
            // 30 is the hat after two copies of 10, so this tells an upgraded hat from one that
            // has merely lost its copies.
            isBetter = items.find(R"("Experience":{"Value":30})") != std::string::npos;
        }
        static int Count(const std::string& text, std::string_view what) {
            int found = 0;
            for (auto at = text.find(what); at != std::string::npos; at = text.find(what, at + 1)) ++found;
            return found;
        }
        // The comparison by members also yields the != that is used to tell states apart.
        auto operator<=>(const Owned&) const = default;
    };
    std::vector<Owned> states;
    const auto killWithin = [&](const std::function<void()>& act) {
        const EachWrite writes(profile);
        states = {Owned(Prefs())};
        act();
        EXPECT_GE(writes.Look([&](const PrefsManager& saved) {
            // Only a change is noted, so writes that leave pieces and plans alone don't count.
            // Unlike a set, the list would also show a return to an earlier state.
            if (const Owned owned(saved); states.back() != owned) states.push_back(owned);
        }),
                  1);
    };
    const auto hat = Give(Diver), first = Give(Diver), second = Give(Diver);
    inventory.ApplyItem(hat);
    Show();
    ShowUpgrading(hat);
    Tick(first);
    Tick(second);
    killWithin([&] { upgrading._upgradeButton->Click(); });
    ASSERT_EQ(states.size(), 2u) << "upgrade";
    EXPECT_EQ(states[0].pieces, 3);
    EXPECT_EQ(states[1].pieces, 1);
    EXPECT_TRUE(states[1].isBetter);
    upgrading.Close();
    Pass(1);

    const auto plan = inventory.AddBlueprint(*pieces.GetBlueprint(Pirate, Head));
    for (const OutfitSet set : {Shark, Shark, Historical}) Give(set);
    // Index 0 is the upgraded hat, so this puts on the first Shark, which forging will use up.
    inventory.ApplyItem(inventory.Items()[1]);
    window._forgePopup->Open(plan);
    killWithin([&] { window._forgePopup->_forgeButton->Click(); });
    ASSERT_EQ(states.size(), 2u) << "forging";
    EXPECT_EQ(states[0].pieces, 4);
    EXPECT_EQ(states[0].plans, 1);
    // Hat and three ingredients before, hat and Pirate hat after.
    EXPECT_EQ(states[1].pieces, 2);
    EXPECT_EQ(states[1].plans, 0);
}

// The pieces are never put on: the sum is worked out from the list that is passed in. At level 1
// it is 3 * 5 + 7.5 for the set = 22.5, at level 4 it is 3 * 12 + 7.5 = 43.5, which the label
// rounds to 44.
TEST_F(OutfitPopups, TheListTellsTheIncomeInWholePercent) {
    std::vector<MInventory::Item> worn;
    for (const auto part : {Head, Body, Legs}) worn.push_back(Give(Shark, part));
    EXPECT_EQ(BuffsDescriptionSetter::GetAllProfitPercent(worn, pieces), 22.5f);
    for (const auto& piece : worn) piece->Data.Level.Set(4);
    EXPECT_EQ(BuffsDescriptionSetter::GetAllProfitPercent(worn, pieces), 43.5f);
    Label& all = *window.CardPopup()._allProfitLabel;
    BuffsDescriptionSetter::SetBuffsDescriptions(window.CardPopup()._buffsLabels, all, worn, pieces, process->texts);
    EXPECT_EQ(all.Text(), "+44% income");
}

} // namespace
