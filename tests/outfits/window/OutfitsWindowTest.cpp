/*
 * Drives the outfits window itself in a running park: its pages and their order, the panel of
 * sets, the worn slots, the player's name, the button that opens it and the two lessons. Pieces
 * and plans enter through the inventory, and the tests read the cards, labels and buttons that
 * follow from them. Several tests give something both before and after the window is shown, since
 * building a page and adding to it must lead to the same result. The lessons share the fixture and
 * go through the window by taps alone, so that they notice what is locked.
 */
#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "core/texts/Texts.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextField.h"
#include "engine/world/Application.h"
#include "monetisation/offers/items/ItemsOfferPopup.h"
#include "outfits/cards/UIOutfitsBlueprintCard.h"
#include "outfits/cards/UIOutfitsLockedCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "outfits/window/PlayerName.h"
#include "outfits/window/UIOutfitsButton.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "outfits/window/UIOutfitsSetsPanel.h"
#include "outfits/window/UIOutfitsSetsPanelItem.h"
#include "outfits/window/UIOutfitsSlotsController.h"
#include "park/screen/BottomGameScreenPanel.h"
#include "park/screen/FootButton.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "support/Reports.h"
#include "support/TestPark.h"
#include "tutorials/park/PuttingOnOutfitTutorial.h"
#include "tutorials/park/UpgradeOutfitTutorial.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/screen/ScreenButton.h"

using enum OutfitBodyPart;
using enum OutfitSet;
using testing::ElementsAre;

namespace {

// Unlike in the tests of the popups, the numbers of the config are left as they are, so the tests
// here rarely rely on exact experience.
struct OutfitsWindow : testing::Test, TestPark {
    MUI& ui = scene->container.Get<MUI>();
    // Bound in this order because each is reached through the one before: ui, window, pages.
    UIOutfitsPopup& window = ui.GetWindow<UIOutfitsPopup>();
    UIOutfitsPagesController& pages = window.PagesController();
    MInventory& inventory = Get<MInventory>();
    const OutfitsConfig& pieces = Get<OutfitsConfig>();

    MInventory::Item Give(OutfitSet set, OutfitBodyPart part) {
        return inventory.AddNewItem(pieces.GetItem(set, part));
    }
    void GiveSet(OutfitSet set) {
        for (const auto part : {Head, Body, Legs}) Give(set, part);
    }
    void Show() {
        Open();
        window.ContinueOpenByFade();
        Pass(1);
    }
    // The page must have a button, for the result is used without a check.
    PageButton& Tab(PageContentType page) {
        return *std::ranges::find(pages.PageButtons(), page, &PageButton::ContentType);
    }
    void Select(PageContentType page) {
        Tab(page).Button->Click();
        Pass(0.5);
    }
    // Reads the children of the page in their order on screen. A child without a piece's card is
    // taken for a plan, so the names show where plans lie but not which they are.
    std::vector<std::string> HatsInOrder() { // as they lie on their page
        std::vector<std::string> names;
        for (const auto& card : Tab(PageContentType::HeadItems).UnlockedContentParent->Children()) {
            const auto* hat = card->Find<UIOutfitsItemCard>();
            names.push_back(hat ? hat->Config()->SetPartID() : "plan");
        }
        return names;
    }
    // Takes the first set whose hat has a blueprint, so the tests don't depend on which sets can
    // be forged. Throwing tells a config without any apart from a failure of the window.
    const ItemBlueprintConfig& AnyPlan() const { // for a hat
        for (const OutfitSet set : pieces.Sets())
            if (const auto* plan = pieces.GetBlueprint(set, Head)) return *plan;
        throw std::logic_error("no hat can be forged");
    }
    // The panel is found only if it lies below the window, and the set must have an entry in it.
    const UIOutfitsSetsPanelItem& Entry(OutfitSet set) {
        const auto& entries = window.Owner().FindBelow<UIOutfitsSetsPanel>()->Items();
        return **std::ranges::find(entries, set, &UIOutfitsSetsPanelItem::Set);
    }
};

// Two pieces are there when the window opens, the rest come while it is shown. Once taken off, the
// PoolBoy hat loses its place at the front and goes behind the BeachBoy one.
TEST_F(OutfitsWindow, WornHatsComeFirstThenPlansThenTheRarest) {
    Give(BeachBoy, Head);
    const auto worn = Give(PoolBoy, Head);
    inventory.ApplyItem(worn);
    Show();
    Give(Shark, Head);
    inventory.AddBlueprint(AnyPlan());
    Give(Diver, Head);
    EXPECT_THAT(HatsInOrder(), ElementsAre("PoolBoyHead", "plan", "SharkHead", "DiverHead", "BeachBoyHead"));
    inventory.RemoveAppliedItem(worn);
    EXPECT_THAT(HatsInOrder(), ElementsAre("plan", "SharkHead", "DiverHead", "BeachBoyHead", "PoolBoyHead"));
}

// Plans lie two by two, 140 apart and 170 below each other, in a cell 280 wide. The fifth starts
// the next cell at 280 and has it to itself, as the piece after it begins at 560.
TEST_F(OutfitsWindow, FourPlansTakeTheRoomOfOnePiece) {
    Show();
    for (int i = 0; i < 5; ++i) inventory.AddBlueprint(AnyPlan());
    Give(Diver, Head);
    Pass(0.1);
    std::vector<Vec2> corners; // upper left ones, from the first
    for (const auto& card : Tab(PageContentType::HeadItems).UnlockedContentParent->Children()) {
        const auto* rect = card->Find<Rect>();
        // Half a width to the left and half a height up from the middle. Cards of different size
        // can be compared by this corner, but not by their middle.
        corners.push_back(rect->AnchoredPosition() + rect->Size() * Vec2(-0.5f, 0.5f));
    }
    // first is a copy on purpose: the loop also changes the first corner, and a reference to it
    // would be 0 from then on, leaving the others where they were.
    for (const Vec2 first = corners.at(0); Vec2 & corner : corners) corner -= first;
    EXPECT_THAT(corners,
                ElementsAre(Vec2(0), Vec2(140, 0), Vec2(0, -170), Vec2(140, -170), Vec2(280, 0), Vec2(560, 0)));
}

// The hats leave their page for the panel of sets and come back. One is put on before and another
// arrives meanwhile, and both must be in their right place on return.
TEST_F(OutfitsWindow, HatsKeepTheirOrderOverALookAtTheSets) {
    for (const OutfitSet set : {Shark, Diver, BeachBoy}) Give(set, Head);
    const auto worn = Give(PoolBoy, Head);
    inventory.AddBlueprint(AnyPlan());
    Show();
    inventory.ApplyItem(worn);
    Select(PageContentType::Sets);
    Give(Sailor, Head);
    Select(PageContentType::HeadItems);
    EXPECT_THAT(HatsInOrder(),
                ElementsAre("PoolBoyHead", "plan", "SharkHead", "DiverHead", "SailorHead", "BeachBoyHead"));
}

TEST_F(OutfitsWindow, APieceThatComesDuringALookAtTheSetsIsShownThere) {
    Show();
    Select(PageContentType::Sets);
    // Asks the entry again each time, because the card in it may have been exchanged. Without a
    // piece there is still a card, whose item is null.
    const auto shown = [&] { return Entry(Diver)._parents.at(Head)->FindBelow<UIOutfitsItemCard>()->Item(); };
    const auto hat = Give(Diver, Head);
    Pass(0.1);
    EXPECT_EQ(shown(), hat);
    EXPECT_EQ(Entry(Diver)._setProgressLabel->Text(), "1/3");
    inventory.TakeBack(hat);
    Pass(0.1);
    EXPECT_EQ(shown(), nullptr);
}

// A locked card stands for a piece that the player doesn't own. It must go with the first copy and
// return only with the loss of the last, so giving back one of two changes nothing.
TEST_F(OutfitsWindow, APieceIsToBeFoundUntilThereIsACopyAndAgainAfterTheLast) {
    Show();
    const auto isToBeFound = [&] {
        return std::ranges::any_of(pages.LockedCards().at(Head), [](const auto* card) { return card->Set() == Diver; });
    };
    EXPECT_TRUE(isToBeFound());
    const auto first = Give(Diver, Head), second = Give(Diver, Head);
    EXPECT_FALSE(isToBeFound());
    inventory.TakeBack(first);
    EXPECT_FALSE(isToBeFound());
    inventory.TakeBack(second);
    EXPECT_TRUE(isToBeFound());
    EXPECT_THAT(HatsInOrder(), ElementsAre());
}

TEST_F(OutfitsWindow, ACopyFromTheCloudTakesThePlaceOfAllCards) {
    const auto worn = Give(Diver, Head);
    inventory.ApplyItem(worn);
    inventory.AddBlueprint(AnyPlan());
    Show();
    // The inventory reads everything again, so the cards at hand belong to items of before. Were
    // they kept, each hat and plan would be listed twice and the slots would hold more than one
    // piece.
    Get<CloudBootstrapPart>().CloudGameReload.Raise();
    Pass(0.1);
    EXPECT_THAT(HatsInOrder(), ElementsAre("DiverHead", "plan"));
    EXPECT_EQ(window._slotsController->Items().size(), 1);
}

TEST_F(OutfitsWindow, ATabCallsWhileSomethingNewWaitsThere) {
    Show();
    const auto top = Give(Diver, Body);
    // The button keeps the opposite: Viewed is false as long as something new waits.
    const auto calls = [&] { return !Tab(PageContentType::BodyItems).Viewed->Get(); };
    EXPECT_TRUE(calls());
    Select(PageContentType::BodyItems);
    EXPECT_FALSE(calls());
    // Opening a page silences its tab just while it is shown. The mark is gone for good once the
    // piece itself is viewed.
    Select(PageContentType::HeadItems);
    EXPECT_TRUE(calls()) << "nobody looked at it";
    top->Data.Viewed.Set(true);
    EXPECT_FALSE(calls());

    const auto setsCall = [&] { return !Tab(PageContentType::Sets).Viewed->Get(); };
    // The top was given above, so the hat makes two of three and only the legs complete the set.
    Give(Diver, Head);
    EXPECT_FALSE(setsCall());
    Give(Diver, Legs);
    EXPECT_TRUE(setsCall()) << "it completes the set";
}

TEST_F(OutfitsWindow, AWholeSetPaysOnceAndIsThenPutOnAsOne) {
    GiveSet(Diver);
    const auto better = Give(Diver, Legs);
    // Makes the second pair of legs the better one, so that taking simply the first copy would be
    // noticed.
    better->Data.Experience.Set(1000);
    Show();
    Select(PageContentType::Sets);
    const UIOutfitsSetsPanelItem &diver = Entry(Diver), &shark = Entry(Shark);
    EXPECT_EQ(shark._setProgressLabel->Text(), "0/3");
    EXPECT_FALSE(shark._rewardButton->IsUsable());
    EXPECT_TRUE(diver.IsRewardAvailable.Get());

    const int before = Get<GameStats>().HardBalance().Get();
    EXPECT_EQ(diver._setProgressLabel->Text(), "3/3");
    // Empties the reports so far, so that just those of the two clicks are compared.
    TakeReports(Get<MAnalytics>());
    diver._rewardButton->Click();
    // The second click on purpose: one report and one payment must come of both.
    diver._rewardButton->Click();
    EXPECT_THAT(TakeReports(Get<MAnalytics>(), {"set_interaction"}), ElementsAre("set_interaction collected Diver"));
    EXPECT_EQ(Prefs().GetString("GrantedSets"), R"({"List":[2]})");
    const int gems = static_cast<int>(pieces.GetSetReward(OutfitRarity::Rare).Amount());
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), before + gems);
    EXPECT_FALSE(diver.IsRewardAvailable.Get());
    // The rewards are asked as well as the panel, since the button alone could merely look used
    // up.
    EXPECT_FALSE(Get<OutfitSetRewards>().CanClaim(Diver));

    diver._useBtn->Click();
    EXPECT_TRUE(better->Data.Applied) << "the best copy of each piece";
    EXPECT_EQ(inventory.AppliedItems().Count(), 3);
    // With the whole set on there is nothing left to do for the button; taking one piece off makes
    // it usable again.
    EXPECT_FALSE(diver._useBtn->IsUsable());
    const UIOutfitsSlotsController& slots = *window._slotsController;
    EXPECT_TRUE(slots._setPanel->Owner().IsActive());
    EXPECT_EQ(slots._allProfitText->Text(), "+20%");
    inventory.RemoveAppliedItem(better);
    EXPECT_FALSE(slots._setPanel->Owner().IsActive());
    EXPECT_TRUE(diver._useBtn->IsUsable());
}

// Both copies are worn in turn, so whichever the entry showed first, it has to change at least
// once.
TEST_F(OutfitsWindow, ASetShowsTheCopyThatIsWornInPlaceOfTheOther) {
    const MInventory::Item copies[] = {Give(Diver, Head), Give(Diver, Head)};
    Show();
    Select(PageContentType::Sets);
    for (const auto& worn : copies) {
        inventory.ApplyItem(worn);
        // Raised by hand, as the popup was never open; the entry has to follow when upgrading is
        // over.
        window.UpgradePopup().Closed.Raise();
        const auto shown = Entry(Diver)._parents.at(Head)->FindAllBelow<UIOutfitsItemCard>();
        // One card, or the copy shown before would still lie under the new one.
        ASSERT_EQ(shown.size(), 1);
        EXPECT_EQ(shown.front()->Item(), worn);
    }
}

TEST_F(OutfitsWindow, WhoHasNoNameIsAPlayerWithANumber) {
    // Fixes the random draw: 0 gives the number 1, and 0.5 further below gives 5000.
    process->random.Script("PlayerName", {0});
    Show();
    EXPECT_EQ(Prefs().GetString("PlayerName"), "Player 1");
    Button& name = *window._slotsController->Owner().FindPath("Name")->Find<Button>();
    process->application.Typed.Raise("x");
    EXPECT_EQ(Prefs().GetString("PlayerName"), "Player 1") << "nobody asked to type";
    const auto type = [&](const char* typed) { process->application.Typed.Raise(typed); };
    // Real touches and not Click, since the second tap of a double click mustn't end the typing
    // that the first began.
    for (const TouchPhase phase : {TouchPhase::Down, TouchPhase::Up, TouchPhase::Down, TouchPhase::Up}) {
        process->touches.Add({0, phase, name.Owner().Find<Rect>()->MiddleOnScreen()}); // a double click
        Pass(Step);
    }
    // Deletes the 1 alone, so the name is edited from its end and not cleared when typing begins.
    type("\b");
    type("2");
    EXPECT_EQ(Prefs().GetString("PlayerName"), "Player 2") << "what was there can be mended";
    type("\n");
    type("3");
    EXPECT_EQ(Prefs().GetString("PlayerName"), "Player 2") << "it was confirmed";
    name.Click();
    type("😊");
    type("é水");
    EXPECT_EQ(Prefs().GetString("PlayerName"), "Player 2é") << "the font has no other letter of these";
    // size() counts bytes, and é takes two in UTF-8: 10 bytes for 9 letters. Stopping above 1
    // gives the 9 deletions needed, provided that each removes a whole letter and not a byte.
    for (std::size_t i = std::string("Player 2é").size(); i > 1; --i) type("\b");
    name.Click();
    EXPECT_EQ(Prefs().GetString("PlayerName"), "");
    EXPECT_EQ(window._playerNameInput->Text(), "");
    // An empty name lasts until the window is shown again, which then draws a new number.
    window.Close();
    process->random.Script("PlayerName", {0.5});
    Show();
    EXPECT_EQ(Prefs().GetString("PlayerName"), "Player 5000");
    process->texts.SetLanguage("de");
    // The word for player was put into the name when it was saved, so another language doesn't
    // translate it.
    EXPECT_EQ(LoadPlayerName(Prefs(), process->texts, process->random), "Player 5000") << "as it is saved";
}

// Levels count from 0: the value 2 is the third level, the 3 that the tip names. At 1 the button
// is still closed, and the new piece mustn't call until it opens.
TEST_F(OutfitsWindow, ItsButtonOpensWithTheThirdStarLevelAndCallsForNewPieces) {
    const GameScreen& screen = ui.GetWindow<GameScreen>();
    const ScreenButton& button = screen.Button("Outfits");
    const auto& outfits = *button.Owner().Find<UIOutfitsButton>();
    stats.StarsLevel.Set(1);
    Open();
    screen.SetButtonsState(true);
    Pass(0.1);
    const auto piece = Give(Diver, Head);
    EXPECT_FALSE(outfits._view->IsOpen());
    EXPECT_FALSE(outfits._marker->IsActiveItself());
    EXPECT_EQ(outfits.Label(), Get<Texts>().Get("StarLevelTip", 3, Get<Texts>().Get("OutfitsPlace")));
    stats.StarsLevel.Set(2);
    EXPECT_TRUE(outfits._view->IsOpen());
    EXPECT_TRUE(outfits._marker->IsActiveItself());
}

// As a new player goes through them: with what the first boxes bring.
struct OutfitTutorials : OutfitsWindow {
    // Bound after the members of OutfitsWindow, from which it takes ui.
    const GameScreen& screen = ui.GetWindow<GameScreen>();

    // The lessons wait for a box to be closed. No box is opened here, so its signal is raised by
    // hand; the offer is closed first, or it would lie over the buttons to be tapped.
    void CloseABox() {
        ui.CloseWindow<ItemsOfferPopup>(); // which follows a new piece
        ui.GetWindow<LootBoxScreen>().FinallyClosed.Raise();
        Pass(2);
    }
    void OpenWindow() {
        screen.Button("Outfits").Click();
        Pass(1.5);
    }
    // Checking before the click makes a button that a lesson has locked fail the test, as Click is
    // called on the button directly and not through a touch. The assertion leaves only this
    // function, so the test goes on after it.
    void Tap(const Button& button) {
        ASSERT_TRUE(button.IsUsable());
        const_cast<Button&>(button).Click();
        Pass(1);
    }
    // Takes the first card of the page. While this lesson runs, putting on must be the one way
    // forward, hence the check that upgrading is locked.
    void WearWhatIsShown(OutfitBodyPart part) {
        Tap(pages.UnlockedCards().at(part).front()->CardButton());
        EXPECT_FALSE(window.CardPopup().UpgradeBtn().IsUsable());
        Tap(window.CardPopup().UseBtn());
    }
    // The keys are removed before the lessons subscribe, so that both count as not yet taught.
    // Whatever a test wants to mark as done it must therefore set after this call.
    void Begin() {
        for (const char* lesson : {"Pref_Outfit_Tutorial_Ended", "pref_upgrade_outfit_tutorial"})
            Prefs().DeleteKey(lesson); // others aren't taught
        scene->container.Get<PuttingOnOutfitTutorial>().Subscribe();
        scene->container.Get<UpgradeOutfitTutorial>().Subscribe();
        stats.StarsLevel.Set(2);
        Open();
        screen.SetButtonsState(true);
        CanvasGroup& foot = *screen.BottomGameScreenPanel()._fader;
        // Opens the foot of the screen by hand, so that the button of the window can be tapped at
        // once.
        foot._isInteractable = foot._takesTouches = true;
        Pass(1);
    }
};

// Goes through both lessons in order. The first needs a hat and a top, and locks all but the next
// step; the second starts with a spare top and must release its locks once the upgrade is made.
TEST_F(OutfitTutorials, AHatAndATopArePutOnThenASpareTopMakesItBetter) {
    Begin();
    const auto hat = Give(Diver, Head);
    CloseABox();
    OpenWindow();
    EXPECT_TRUE(Tab(PageContentType::Sets).Button->IsUsable()) << "a hat alone is too early";
    window.Close();

    const auto top = Give(BeachBoy, Body);
    CloseABox();
    OpenWindow();
    EXPECT_FALSE(Tab(PageContentType::Sets).Button->IsUsable());
    // The popup can't be closed yet, so the hat has to be put on.
    Tap(pages.UnlockedCards().at(Head).front()->CardButton());
    EXPECT_FALSE(window.CardPopup()._closeButtons.front()->IsUsable());
    WearWhatIsShown(Head);
    EXPECT_TRUE(hat->Data.Applied);
    Tap(*Tab(PageContentType::BodyItems).Button);
    WearWhatIsShown(Body);
    EXPECT_TRUE(top->Data.Applied);
    EXPECT_TRUE(window._closeButton->IsUsable());
    window.CloseByFade();
    Pass(1);

    // The second lesson also depends on this number, so it is set before the box is closed.
    Prefs().SetInt("Pref_Loot_Box_Index_In_Inventory", 2);
    const auto spare = Give(BeachBoy, Body);
    CloseABox();
    OpenWindow();
    // Nobody chose this page: the lesson opens it, as the spare piece is a top.
    EXPECT_EQ(pages.CurrentPage(), PageContentType::BodyItems);
    EXPECT_FALSE(window._closeButton->IsUsable());
    Tap(pages.UnlockedCards().at(Body).front()->CardButton());
    Tap(window.CardPopup().UpgradeBtn());
    EXPECT_FALSE(window.UpgradePopup()._closeButtons.front()->IsUsable());
    const UIOutfitsItemCard& spareCard = *window.UpgradePopup().GetCardForTutorial();
    // Ticked, the arrow must lie below the height of the upgrade button; unticked, it returns to
    // the card above. The third tap leaves the spare ticked for the upgrade.
    for (const bool isTicked : {true, false, true}) { // the arrow follows who changes his mind
        Tap(spareCard.CardButton());
        const float upgrade = window.UpgradePopup().UpgradeButtonRect().Owner().Position().y;
        EXPECT_EQ(window.Owner().FindBelow<UIArrow>()->Owner().Position().y < upgrade, isTicked);
    }
    Tap(*window.UpgradePopup()._upgradeButton);
    // The exact amount depends on the config, which this fixture doesn't change.
    EXPECT_GT(top->Data.Experience.Get(), 0);
    EXPECT_FALSE(inventory.Items().Contains(spare));
    EXPECT_TRUE(window.UpgradePopup()._closeButtons.front()->IsUsable());
    EXPECT_TRUE(window._closeButton->_isInteractable);
}

TEST_F(OutfitTutorials, WhoWearsTheSpareTopMeanwhileIsLetGo) {
    Begin();
    // Marks the first lesson as done, so that closing the box leads straight to the second.
    Prefs().SetInt("Pref_Outfit_Tutorial_Ended", 1);
    Prefs().SetInt("Pref_Loot_Box_Index_In_Inventory", 2);
    const auto top = Give(BeachBoy, Body), spare = Give(BeachBoy, Body);
    CloseABox();
    OpenWindow();
    Tap(pages.UnlockedCards().at(Body).front()->CardButton());
    // Set directly, since ApplyItem would take one top off for the other. With both worn no spare
    // is left to salvage, and a lesson that insisted on one would keep the popup locked forever.
    top->Data.Applied = spare->Data.Applied = true;
    Tap(window.CardPopup().UpgradeBtn());
    EXPECT_TRUE(window.UpgradePopup()._closeButtons.front()->IsUsable());
}

} // namespace
