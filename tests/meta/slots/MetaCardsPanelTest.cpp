/*
 * Drives the card places on the upgrade screen in a running park and reads the result from labels,
 * buttons and saved keys. A card put into a place through the inventory gives its power and income
 * to the panel's labels, and that power opens upgrade records which are saved as a list of flags.
 * Open must run before a test looks at what the panel shows. A second park.Start carries the
 * changed saves and level number into a new park.
 */
#include "meta/slots/MetaCardsPanel.h"

#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "meta/StreetPark.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/slots/AssetsPopup.h"
#include "meta/slots/MetaCardSlot.h"
#include "park/levels/MGame.h"
#include "support/Reports.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct MetaCardsPanelTest : StreetPark {
    MetaCardsPanelTest() {
        Get<PrefsManager>().SetInt("Tutor_Using_Meta_Card_Ended", 1); // its lesson would hold the places
        // The start comes after the key is set, so that the park finds the lesson done when it is
        // built.
        park.Start();
    }
    LevelUpgradeScreen& Upgrades() { return Get<MUI>().GetWindow<LevelUpgradeScreen>(); }
    MetaCardsPanel& Panel() { return *Upgrades().Owner().FindBelow<MetaCardsPanel>(); }
    std::string Opened() { return Get<PrefsManager>().GetString("LevelRecordUnlocker_DataKey"); }
    std::string Shown() { return Panel()._powerLabel->Text() + " " + Panel()._incomeLabel->Text(); }
    void Open() {
        park.Run(1);
        Get<QueuedEventsController>().AbandonAllEvents(); // much is new in such a park
        Get<MUI>().ShowWindowByFade<LevelUpgradeScreen>();
        park.Run(2);
    }
    void BuyWhatNeedsNoPower() { // so that what does is in sight
        // This is a reference to the living list, so front() names another upgrade after each
        // purchase. With money out of the way, the loop stops at the first upgrade that is refused
        // for another reason.
        const auto& offered = Get<MLevelUpgrades>().LevelUpgradeSaveLoader().UncompletedUpgrades;
        Get<LevelStats>().Money.Set(1e99);
        while (Get<MLevelUpgrades>().Buy(*offered.front())) continue;
    }
    void RaiseIdea() { // to 125
        // The coins are the limit here: the loop upgrades until the inventory refuses.
        Get<GameStats>().InvestCoins.Set(250);
        while (Get<MetaInventory>().Upgrade(Idea())) continue;
    }
};

TEST_F(MetaCardsPanelTest, AnIdeaAtWorkOpensUpgradesBeforeThePlayersEyes) {
    RaiseIdea();
    BuyWhatNeedsNoPower();
    Open();
    EXPECT_EQ(Shown(), "0/360 +0%");
    Get<MetaInventory>().PutIntoSlot(Idea(), 1);
    // No step runs between the change and this look, so the labels must follow the inventory at
    // once. The saved records get 0.1 s.
    EXPECT_EQ(Shown(), "125/360 +2%");
    park.Run(0.1);
    // A power of 125 is enough for the first of the three records and too little for the other
    // two. Taking the card out must close the first one again.
    EXPECT_EQ(Opened(), R"({"RecordsData":[true,false,false]})");
    Get<MetaInventory>().TakeOutOfSlot(Idea());
    park.Run(0.1);
    EXPECT_EQ(Opened(), R"({"RecordsData":[false,false,false]})");
}

TEST_F(MetaCardsPanelTest, AnIdeaThatIsPutBackAtOnceKeepsItsSize) {
    Open();
    const Object& card = Panel().Slots().front()->_cardView->Owner();
    const Vec3 size = card.LocalScale();
    // The second round begins 0.1 s after the first, when a movement of the card may still be
    // under way. A card that took its size of that moment for its full size would end up smaller
    // or larger.
    for (int i = 0; i < 2; ++i) {
        Get<MetaInventory>().TakeOutOfSlot(Idea());
        Get<MetaInventory>().PutIntoSlot(Idea(), 1);
        park.Run(0.1);
    }
    park.Run(1);
    EXPECT_EQ(card.LocalScale(), size);
}

TEST_F(MetaCardsPanelTest, APlaceSaysWhatItNeeds) {
    Get<GameStats>().SetLevelNumber(1);
    park.Start(); // without a Big Fish this park counts as the first
    Open();
    EXPECT_EQ(Panel().Slots()[1]->_lockedLabel->Text(), "Park 3");
    // With the fish and level number 2 the place must open in the panel that is already on the
    // screen. Level numbers count from zero, so 2 is the "Park 3" of the label.
    Get<IdleRunningProgress>().IncreaseLevel();
    Get<GameStats>().SetLevelNumber(2);
    Get<MetaInventory>().PutIntoSlot(Idea(), 1);
    Panel().Slots()[1]->_button->Click();
    EXPECT_TRUE(Panel().AssetsPopup().Owner().IsActive());
    EXPECT_TRUE(Panel().AssetsPopup()._none->IsActive()) << "the only idea has its place";
}

TEST_F(MetaCardsPanelTest, TheFirstPlaceOpensWithTheFourthStarLevel) {
    Get<PrefsManager>().DeleteKey("CardWarmTowels");
    park.Start();
    // The stat counts from zero and the label from one: 2 is still the third level, and 3 is the
    // "Star level 4" that the place asks for.
    Get<LevelStats>().StarsLevel.Set(2);
    Open();
    const MetaCardSlot& first = *Panel().Slots().front();
    first._button->Click();
    EXPECT_EQ(first._lockedLabel->Text(), "Star level 4");
    EXPECT_FALSE(Panel().AssetsPopup().Owner().IsActive());
    Get<LevelStats>().StarsLevel.Set(3);
    first._button->Click();
    EXPECT_TRUE(Panel().AssetsPopup().Owner().IsActive());
}

TEST_F(MetaCardsPanelTest, TheNextParkBeginsWithFreePlacesAndOneMore) {
    RaiseIdea();
    Get<MetaInventory>().PutIntoSlot(Idea(), 1);
    Get<IdleRunningProgress>().IncreaseLevel(); // a Big Fish is won
    // Throws away what was reported so far, so that the next look finds just what the end of the
    // park causes.
    TakeReports(Get<MAnalytics>());
    Get<GameStats>().SetLevelNumber(1);
    Get<MGame>().LevelUpped.Raise();
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"cards_interaction"}),
              std::vector<std::string>{"cards_interaction remove CardWarmTowels Common 4 1 125"});
    park.Start();
    // Zero stands for no place. Places are numbered from 1 in the inventory, while Slots() is
    // indexed from 0.
    EXPECT_EQ(Idea().AssignedSlot.Get(), 0);
    EXPECT_FALSE(Get<PrefsManager>().HasKey("MetaSlotIsEnded_1"));
    Open();
    EXPECT_TRUE(Get<PrefsManager>().HasKey("MetaSlotIsEnded_1")) << "it was seen to open";
    EXPECT_EQ(Shown(), "0/1240 +0%");
    EXPECT_TRUE(Panel().Slots()[1]->IsUnlocked());
    EXPECT_FALSE(Panel().Slots()[2]->IsUnlocked());
}

} // namespace
