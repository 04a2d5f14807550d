#include "rewards/travelbox/TravelBox.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "outfits/inventory/MInventory.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/travelbox/window/TravelBoxInfoElement.h"
#include "rewards/travelbox/window/TravelBoxInfoPopup.h"
#include "rewards/travelbox/window/TravelBoxLevelUpPopup.h"
#include "support/EachWrite.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

namespace {

using namespace std::chrono_literals;

struct TravelBoxTest : testing::Test, TestPark {
    Container& services = scene->container;
    MUI& ui = services.Get<MUI>();
    TravelBox& box = services.Get<TravelBox>();
    LootBoxScreen& screen = ui.GetWindow<LootBoxScreen>();
    MInventory& outfits = Get<MInventory>();

    TravelBoxTest() {
        Open();
        Pass(0.2);
        box.Load();
        box.Look();
    }
    void TapThrough() {
        const auto tap = [this] {
            screen._button->Click();
            return services.Get<LootBoxOpener>().IsFree();
        };
        ASSERT_GE(Until(tap, 60), 0);
        Pass(0.1);
    }
    void Take() {
        box.GiveReward();
        TapThrough();
    }
    void Wait(std::chrono::seconds time) {
        process->clock.Shift(time);
        box.Update();
    }
};

TEST_F(TravelBoxTest, OneADayIsFreeAndTheOthersComeInCycles) {
    EXPECT_EQ(box.State(), TravelBoxState::Free);
    Take();
    EXPECT_EQ(box.State(), TravelBoxState::AdsLeft);
    EXPECT_EQ(box.BoxesLeft(), 3) << "the free one doesn't count";
    EXPECT_TRUE(box.CanShowMainOffer.Get());
    for (const auto later : {5min, 5min, 10min}) {
        Wait(later);
        Take();
    }
    EXPECT_EQ(box.State(), TravelBoxState::Locked);
    EXPECT_NEAR(static_cast<double>(box.SecondsLeft()), 45 * 60, 60);
    Wait(46min);
    EXPECT_EQ(box.BoxesLeft(), 3);
    Wait(24h);
    EXPECT_EQ(box.State(), TravelBoxState::Free);
}

TEST_F(TravelBoxTest, AnAdOverMidnightLeavesTheNewDaysFreeOne) {
    Take();
    Wait(24h);
    ASSERT_EQ(box.State(), TravelBoxState::Free);
    box.GiveForAd();
    TapThrough();
    EXPECT_EQ(box.State(), TravelBoxState::Free);
    Take();
    EXPECT_EQ(box.BoxesLeft(), 2);
}

TEST_F(TravelBoxTest, AClockThatWasAYearAheadLocksNothing) {
    process->clock.Shift(24h * 365);
    box.Look();
    for (int boxes = 0; boxes < 4; ++boxes) Take();
    ASSERT_EQ(box.State(), TravelBoxState::Locked);
    Wait(-24h * 365);
    EXPECT_EQ(box.State(), TravelBoxState::Free);
    Take();
    EXPECT_EQ(box.BoxesLeft(), 3);
}

TEST_F(TravelBoxTest, TheNextLevelComesOnceTheBoxIsClosed) {
    Prefs().SetInt("TBB_TotalWatched", 4);
    box.Load();
    box.Look();
    box.GiveReward();
    EXPECT_EQ(box.CurrentLevel(), 0u);
    EXPECT_EQ(screen.Owner().FindBelow<TravelBoxInfoElement>()->_progressLabel->Text(), "4/5");
    TapThrough();
    EXPECT_EQ(box.CurrentLevel(), 1u);
    EXPECT_EQ(box.ProgressText(process->texts), "0/5");
    const auto& popup = ui.GetWindow<TravelBoxLevelUpPopup>();
    EXPECT_GE(Until([&] { return popup.IsOpened.Get(); }, 1), 0);
    EXPECT_GE(Until([&] { return !popup.IsOpened.Get(); }, 5), 0) << "it goes by itself";

    Prefs().SetInt("TBB_TotalWatched", 148);
    box.Load();
    EXPECT_TRUE(box.IsLastLevel());
    Take();
    EXPECT_EQ(Prefs().GetInt("TBB_TotalWatched"), 148);
}

TEST_F(TravelBoxTest, KilledAtAnyMomentThePlayerHasBothOfADoubledDay) {
    const auto count = [](const std::string& text, std::string_view what) {
        int found = 0;
        for (auto at = text.find(what); at != std::string::npos; at = text.find(what, at + 1)) ++found;
        return found;
    };
    const EachWrite writes(profile);
    box.GiveFromCalendar(2);
    TapThrough();
    Pass(0.2);
    TapThrough();
    EXPECT_EQ(outfits.Items().Count(), 4u) << "two boxes of two things";
    writes.Look([&](const PrefsManager& saved) {
        const int boxes = count(saved.GetString("Pref_Loot_Box_Temporary_Inventory_new_since_2_24"), "\"Id\"");
        const int pieces = count(saved.GetString("InventoryItems"), "\"SetId\"");
        if (saved.HasKey("TBB_TotalWatched"))
            EXPECT_EQ(2 * boxes + pieces, 4);
        else
            EXPECT_EQ(boxes + pieces, 0);
    });
}

TEST_F(TravelBoxTest, TheCalendarTakesNeitherTheFreeOneNorThoseForAnAd) {
    box.GiveFromCalendar(2);
    TapThrough();
    Pass(0.2);
    TapThrough();
    EXPECT_EQ(box.State(), TravelBoxState::Free);
    EXPECT_TRUE(Prefs().HasKey("TBB_CycleStart")) << "it counts from the first box, whoever gave it";
    Take();
    EXPECT_EQ(box.State(), TravelBoxState::AdsLeft);
    EXPECT_EQ(box.BoxesLeft(), 3);
}

TEST_F(TravelBoxTest, TheMainScreenOffersNoneForAnAdWhileOneIsFree) {
    Take();
    Take();
    ASSERT_TRUE(box.CanShowMainOffer.Get());
    process->clock.Shift(24h);
    Pass(0.1);
    EXPECT_FALSE(box.CanShowMainOffer.Get()) << "midnight has passed";
    Take();
    Take();
    process->clock.Shift(24h - 1min);
    box.Load(); // as at the next start
    EXPECT_FALSE(box.CanShowMainOffer.Get());
}

TEST_F(TravelBoxTest, UnsoundConfigurationsGiveNone) {
    for (const char* text : {"5,3,60", "five,3,60",
                             "5,0,60,5,3,60,8,3,90,10,3,120,12,3,120,15,4,180,18,4,180,20,4,240,25,4,240,30,5,240"}) {
        SetRemote("travel_box_config", text);
        EXPECT_FALSE(box.Load()) << text;
        box.GiveReward();
        EXPECT_FALSE(screen.IsOpened.Get());
    }
}

TEST_F(TravelBoxTest, TheListShowsAllLevelsEachTime) {
    auto& popup = ui.GetWindow<TravelBoxInfoPopup>();
    for (int i = 0; i < 2; ++i) {
        TravelBoxInfoPopup::Show(ui, box);
        Pass(0.5);
        EXPECT_EQ(popup._linesParent->Owner().Children().size(), TravelBox::Levels);
        popup.Close();
        Pass(0.1);
    }
}

} // namespace
