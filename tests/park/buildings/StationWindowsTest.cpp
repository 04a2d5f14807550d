#include <gtest/gtest.h>

#include "economy/buying/HoldableBuyButton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/skins/BuildingSkinCard.h"
#include "park/skins/SkinController.h"
#include "park/skins/UIBuildingSkinsWindow.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

struct StationWindowsTest : testing::Test, TestPark {
    MUI& ui = scene->container.Get<MUI>();
};

TEST_F(StationWindowsTest, LevelsAreSoldUpToTheTopOfTheZoneAndStarsAreCelebrated) {
    LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
    level->_levelProgression = progression;
    BuildingInfo& slide = Build({.type = StationType::Slide, .level = 9});
    for (const int top : {12, 40}) {
        auto& zone = progression._buildingUnlockDatas.emplace_back();
        zone.MaxLevel = top;
        zone.LevelProgressionBuildingInfos = {slide.Owner().Add<LevelProgressionBuildingInfo>()};
        progression._levelStarsDatas.push_back({top - 12});
    }
    Open();
    Pass(0.1);
    BuildingComponent& building = *slide.BuildingComponent;
    int stars = 0;
    building.EventStarReceived.Subscribe([&] { ++stars; }).ForGood();
    auto& window = ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
    window.Init(building, slide.Owner(), Alignment::TopCenter);
    stats.Money.Set(1e6);
    window.OpenByFade();
    Pass(0.5);

    EXPECT_FALSE(window._closedProgress->IsActive()); // this zone allows the next star

    const Button& upgrade = window._upgradeButton->Button();
    const auto press = [&upgrade] { upgrade.PointerDown.Raise(), upgrade.PointerUp.Raise(); };
    press();
    EXPECT_EQ(building.CurrentLvl(), 10);
    EXPECT_EQ(stars, 1);
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), 1);
    EXPECT_TRUE(window._bonusPopup->Owner().IsActive());
    const float wholeWay = window._closedProgress->Owner().Parent()->Find<Rect>()->Size().x;
    EXPECT_NEAR(window._closedProgress->Size().x / wholeWay, (25 - 12) / 15.f, 1e-4f);
    press();
    press();
    const double money = stats.Money.Get();
    press();
    EXPECT_EQ(building.CurrentLvl(), 12);
    EXPECT_EQ(stats.Money.Get(), money);
    EXPECT_EQ(stars, 1);
    EXPECT_FALSE(window._upgradeButton->IsActive());
    EXPECT_TRUE(window._moreToCome->IsActive());
}

TEST_F(StationWindowsTest, OnlyAFreeLookOrTheOneThatIsThereCanBeTakenWithoutAnAd) {
    Build({.type = StationType::Reception});
    Open();
    std::vector<SkinData> looks(3);
    looks[0].IsFree = true;
    for (SkinData& look : looks) look.Preview.name = "slide/WholeSplash";
    auto& window = ui.GetWindow<UIBuildingSkinsWindow>();
    const auto isFree = [&](std::size_t look) {
        window._cards[look]->_button->Click();
        EXPECT_NE(window._applyButton->IsActive(), window._getButton->IsActive());
        return window._applyButton->IsActive();
    };
    const auto show = [&] {
        window.OpenByFade();
        Pass(2);
    };
    window.InitFirstTime(looks, StationType::Slide); // the first slide of all may be special
    show();
    EXPECT_TRUE(isFree(1));
    EXPECT_FALSE(isFree(2));
    EXPECT_TRUE(isFree(0));
    window.Close();

    window.InitFirstTime(looks, StationType::Bar);
    show();
    EXPECT_FALSE(isFree(1));
    window._getButton->LockButtons(); // the ad for this look is about to begin
    EXPECT_FALSE(isFree(0));
    window.Close();

    window.InitSecondTime(looks, 1);
    show();
    EXPECT_FALSE(isFree(2));
    EXPECT_TRUE(isFree(1));
    int applied = -1;
    window.EventApplied.Subscribe([&](int look) { applied = look; }).ForGood();
    window._applyButton->Click();
    EXPECT_EQ(applied, 1);
}

TEST_F(StationWindowsTest, AFingerThatIsStillBusyWithTheParkChoosesNoLook) {
    Build({.type = StationType::Reception});
    Open();
    auto& window = ui.GetWindow<UIBuildingSkinsWindow>();
    window.InitFirstTime(std::vector<SkinData>(3, {.Preview = {"slide/WholeSplash"}, .IsFree = true}), StationType::Bar);
    int applied = -1;
    window.EventApplied.Subscribe([&](int look) { applied = look; }).ForGood();
    window.OpenByFade();
    for (int taps = 0; taps < 8; ++taps) {
        Pass(0.1);
        window._applyButton->Click();
    }
    EXPECT_EQ(applied, -1);
    Pass(0.5);
    window._applyButton->Click();
    EXPECT_EQ(applied, BuildingSkinsConfig::Proposed);
}

} // namespace
