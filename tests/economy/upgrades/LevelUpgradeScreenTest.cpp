#include "economy/upgrades/LevelUpgradeScreen.h"

#include <gtest/gtest.h>

#include "economy/buying/BuyButton.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeMenuButton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/screen/GameScreen.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/screen/ScreenButton.h"

namespace {

struct LevelUpgradeScreenTest : testing::Test, TestPark {
    MUI& ui = scene->container.Get<MUI>();
    LevelUpgradeScreen& screen = ui.GetWindow<LevelUpgradeScreen>();
    const std::vector<BaseLevelUpgrade*>& left =
        scene->container.Get<MLevelUpgrades>().LevelUpgradeSaveLoader().UncompletedUpgrades;

    const SpammedTip* ShownTip() const {
        const auto tips = ui.Owner().FindAllBelow<SpammedTip>();
        const auto tip = std::ranges::find_if(tips, [](const SpammedTip* each) { return each->IsActive(); });
        return tip == tips.end() ? nullptr : *tip;
    }
    void BuyFirst() { screen.Records().front()->BuyButton().Button().Click(); }
    void Show() {
        ui.ShowWindowByFade<LevelUpgradeScreen>();
        Pass(1);
    }
};

TEST_F(LevelUpgradeScreenTest, TheFirstVisitLeadsToTheFirstPurchase) {
    Build({.type = StationType::Reception});
    Open();
    Show();
    EXPECT_GE(stats.Money.Get(), screen.Records().front()->BuyButton().Cost());
    screen.CloseByButton();
    Pass(1);
    EXPECT_TRUE(screen.IsOpened.Get());
    BuyFirst();
    screen.Owner().FindNamed("Veil")->Find<Button>()->Click();
    Pass(1);
    EXPECT_TRUE(screen.IsOpened.Get()) << "the arrow shows the way out";
    screen.CloseByButton();
    Pass(1);
    EXPECT_FALSE(screen.IsOpened.Get());
}

TEST_F(LevelUpgradeScreenTest, ThirtyAreShownAndTheNextFollows) {
    Build({.type = StationType::Reception});
    Open();
    ASSERT_GT(left.size(), 31u);
    for (const auto& [type, station] : stats.UpgradedStationStats.Get()) station->UpgradedLevelNumber.Set(1);
    stats.Money.Set(1e40);
    Show();
    EXPECT_EQ(screen.Records().size(), 30u);
    const BaseLevelUpgrade* next = left[30];
    BuyFirst();
    EXPECT_EQ(screen.Records().size(), 30u);
    EXPECT_EQ(screen.Records().back()->BaseLevelUpgrade, next);
    while (!left.empty()) BuyFirst();
    EXPECT_TRUE(screen.Records().empty());
    EXPECT_TRUE(screen._maxUpgradeLabel->IsActive());
    EXPECT_TRUE(screen._whatIsLeft->Text().starts_with("Tap buildings"));
    screen.Close();
    for (const StationType type : config._stationSequence)
        stats.Station(type).UpgradedLevelNumber.Set(stats.BuildingMaxLevel.Get());
    Show();
    EXPECT_FALSE(screen._whatIsLeft->Text().starts_with("Tap buildings"));
}

TEST_F(LevelUpgradeScreenTest, WhatIsForAStationCanBeBoughtBeforeThatIsBuiltAndSaysSo) {
    Build({.type = StationType::Reception});
    Open();
    auto& upgrades = scene->container.Get<MLevelUpgrades>();
    const auto isForSlide = [&] {
        const auto* first = dynamic_cast<const StationUpgrade*>(left.front());
        return first && first->StationType() == StationType::Slide;
    };
    stats.Money.Set(1e40);
    while (!isForSlide()) upgrades.Buy(*left.front());
    const std::size_t all = left.size();
    UpgradedStationStat& slide = stats.Station(StationType::Slide);
    const auto& marker = ui.GetWindow<GameScreen>().Button("Upgrades").Owner().Find<UpgradeMenuButton>()->_marker;
    for (const bool isBuilt : {true, false}) {
        slide.UpgradedLevelNumber.Set(isBuilt);
        stats.Money.Notify(left.front()->Cost()); // not enough for the next one
        EXPECT_TRUE(marker->IsActiveItself());
        Show();
        EXPECT_EQ(screen.Records().front()->_topLabel->Text().ends_with("once it opens"), !isBuilt);
        if (!isBuilt) BuyFirst();
        screen.Close();
    }
    EXPECT_EQ(stats.Money.Get(), 0);
    EXPECT_EQ(left.size(), all - 1);
    EXPECT_GT(slide.ProfitMultiplier.Get() * slide.SpeedMultiplier.Get(), 1);
}

TEST_F(LevelUpgradeScreenTest, TheNextOneStandsThereAtOnceAndWhatIsTooDearSaysNothing) {
    Build({.type = StationType::Reception});
    Open();
    stats.Money.Set(1e40);
    Show();
    const Vec2 place = screen.Records().front()->BuyButton().Button().Owner().Find<Rect>()->MiddleOnScreen();
    const auto tap = [&] {
        for (const TouchPhase phase : {TouchPhase::Down, TouchPhase::Up}) {
            process->touches.Add({0, phase, place});
            Pass(0.1);
        }
    };
    const std::size_t all = left.size();
    tap();
    tap();
    EXPECT_EQ(left.size(), all - 2);
    stats.Money.Set(0);
    tap();
    EXPECT_EQ(left.size(), all - 2);
    EXPECT_FALSE(ShownTip());
}

} // namespace
