/*
 * Opens the upgrade window and the skins window of a building and checks what they show, sell and
 * allow. AddZones gives the level its unlock zones and has to run before the park opens. The
 * upgrade window is taken from the pool, tied to its building by Init and then opened, while the
 * skins window is a single one that is initialised anew for each situation. Most checks wait a
 * little after opening, so that the window has settled.
 */
#include <gtest/gtest.h>

#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "economy/buying/HoldableBuyButton.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "meta/cards/MetaBuffStats.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/selfservice/LimitedUsesStationInfo.h"
#include "park/skins/SkinController.h"
#include "park/skins/window/BuildingSkinCard.h"
#include "park/skins/window/UIBuildingSkinsWindow.h"
#include "park/sunbeds/SunbedStationInfo.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/input/UIClickableZone.h"

namespace {

struct StationWindowsTest : testing::Test, TestPark {
    MUI& ui = scene->container.Get<MUI>();

    // Each top makes a zone that holds this one building up to that level, with a star entry at
    // the same index. The entries are top - 12, so {12, 40} gives 0 and 28. The tops have to be
    // passed in rising order.
    void AddZones(BuildingInfo& building, std::initializer_list<int> tops) {
        LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        for (const int top : tops) {
            auto& zone = progression._buildingUnlockDatas.emplace_back();
            zone.MaxLevel = top;
            zone.LevelProgressionBuildingInfos = {building.Owner().Add<LevelProgressionBuildingInfo>()};
            progression._levelStarsDatas.push_back({top - 12});
        }
    }
};

TEST_F(StationWindowsTest, LevelsAreSoldUpToTheTopOfTheZoneAndStarsAreCelebrated) {
    BuildingInfo& slide = Build({.type = StationType::Slide, .level = 9});
    AddZones(slide, {12, 40});
    Open();
    Pass(0.1);
    BuildingComponent& building = *slide.BuildingComponent;
    int stars = 0;
    building.EventStarReceived.Subscribe([&] { ++stars; }).ForGood();
    auto& window = ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
    window.Init(building, slide.Owner(), Alignment::TopCenter);
    // More than the upgrades cost, so that a refused press further down can't be due to a lack of
    // money.
    stats.Money.Set(1e6);
    window.OpenByFade();
    Pass(0.5);

    // At level 9 the next star comes at 10, below the top of 12, so no part of the bar is closed.
    EXPECT_FALSE(window._closedProgress->IsActive()); // this zone allows the next star

    const Button& upgrade = window._upgradeButton->Button();
    const auto press = [&upgrade] { upgrade.PointerDown.Raise(), upgrade.PointerUp.Raise(); };
    press();
    EXPECT_EQ(building.CurrentLvl(), 10);
    EXPECT_EQ(stars, 1);
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), 1);
    EXPECT_TRUE(window._bonusPopup->Owner().IsActive());
    const float wholeWay = window._closedProgress->Owner().Parent()->Find<Rect>()->Size().x;
    // After the star at 10 the next one is at 25, which makes the bar 15 levels long. The zone
    // ends at 12, so 25 - 12 = 13 of the 15 are closed, about 0.867 of the width.
    EXPECT_NEAR(window._closedProgress->Size().x / wholeWay, (25 - 12) / 15.f, 1e-4f);
    // Two presses lead from 10 to the top at 12. The one after them must change neither the level
    // nor the money.
    press();
    press();
    const double money = stats.Money.Get();
    press();
    EXPECT_EQ(building.CurrentLvl(), 12);
    EXPECT_EQ(stats.Money.Get(), money);
    EXPECT_EQ(stars, 1);
    EXPECT_FALSE(window._upgradeButton->IsActive());
    EXPECT_TRUE(window._moreToCome->IsActive());
    EXPECT_EQ(window._moreToCome->Text(), Get<Texts>().Get("MoreAtStarLevel", 2));
}

TEST_F(StationWindowsTest, AFingerThatRestsOnTheParkClosesNothingUntilItMoves) {
    BuildingInfo& slide = Build({.type = StationType::Slide});
    AddZones(slide, {12});
    Open();
    Pass(0.1);
    auto& window = ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
    window.Init(*slide.BuildingComponent, slide.Owner(), Alignment::TopCenter);
    auto& zone = scene->container.Get<UIClickableZone>();
    // Hands one touch to the zone and, unless the finger is lifted, also reports a camera move.
    // The camera therefore speaks up even for a finger that rests, and the window must not close
    // on that alone. The half second afterwards gives a closing window its time.
    const auto touch = [&](TouchPhase phase, float y) {
        zone.Take({{{1, phase, {300, y}}}});
        if (phase != TouchPhase::Up) scene->container.Get<MCamera>().CameraMover().EventPointerMoved.Raise();
        Pass(0.5);
    };
    // The finger is down before the window opens, so this touch doesn't count as one outside it.
    touch(TouchPhase::Down, 500);
    window.OpenByFade();
    touch(TouchPhase::Move, 503); // it trembles
    EXPECT_TRUE(window.IsOpened.Get());
    // Now 60 away from where the finger went down, against 3 before.
    touch(TouchPhase::Move, 560);
    EXPECT_FALSE(window.IsOpened.Get()) << "a drag";
    touch(TouchPhase::Up, 560);

    window.OpenByFade();
    // This time the window is open already when the finger comes down, so it closes without any
    // movement.
    touch(TouchPhase::Down, 560);
    EXPECT_FALSE(window.IsOpened.Get()) << "a new touch";
}

TEST_F(StationWindowsTest, ItShowsWhatTheParkItselfMakesOfTheIncome) {
    BuildingInfo& slide = Build({.type = StationType::Slide, .level = 5});
    AddZones(slide, {12, 40});
    Open();
    Pass(0.1);
    const BuildingComponent& building = *slide.BuildingComponent;
    auto& window = ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
    window.Init(*slide.BuildingComponent, slide.Owner(), Alignment::TopCenter);
    stats.Money.Set(0);
    window.OpenByFade();
    Pass(0.5);

    // Formats an amount the way the label does, so the comparison is between texts and not between
    // numbers.
    const auto inWords = [](double amount) {
        return DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(amount));
    };
    const double own = building.CurrentIncome();
    EXPECT_EQ(window._income->Text(), inWords(own));
    // Only this factor belongs to the park itself. The other three make 2 * 1.5 * 1.5 = 4.5, as a
    // buff of 50 means half as much again.
    stats.AllProfitMultiplier.Set(3);
    Get<IncomeBoosts>().ShopBoost.Set(2);
    Get<OutfitBuffStats>().AllProfitMultiplier.Set(1.5f);
    Get<MetaBuffStats>().CurrentProfitBuff.Set(50);
    // Raised after the multipliers are set, so that the window reads the new values.
    scene->container.Get<MLevelUpgrades>().UpgradesListUpdated.Raise();
    Pass(1);
    EXPECT_EQ(window._income->Text(), inWords(own * 3)) << "the park's own, without boosts, clothes and ideas";
    // What is really earned includes them all: own * 3 * 4.5, or 13.5 times the income at the
    // start.
    EXPECT_EQ(scene->container.Get<MIncome>().IncomeOf(building), own * 3 * 4.5);

    // A copy, since the label changes as soon as the boost is set, without any time passing in
    // between.
    const std::string takes = window._processingDuration->Text();
    Get<MSpeed>().BoosterBoost.Set(2);
    EXPECT_NE(window._processingDuration->Text(), takes);
    Get<MSpeed>().BoosterBoost.Set(1);
    EXPECT_EQ(window._processingDuration->Text(), takes);
}

TEST_F(StationWindowsTest, WhereGuestsServeThemselvesItShowsTheirStay) {
    BuildingInfo& sunbeds = Build({.type = StationType::Sunbeds, .isServed = false, .spot = [](StationInfo& spot) {
                                       spot.Owner().Add<LimitedUsesStationInfo>();
                                       spot.Owner().Add<SunbedStationInfo>().VisitorProcessingDuration = 5;
                                   }});
    AddZones(sunbeds, {12});
    // Neither this nor the boost below may shorten the stay shown: 5 / 1.5 would be about 3.3 s
    // and 5 / 2 would be 2.5 s.
    stats.Station(StationType::Sunbeds).SpeedMultiplier.Set(1.5f);
    Open();
    Pass(0.1);
    auto& window = ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
    window.Init(*sunbeds.BuildingComponent, sunbeds.Owner(), Alignment::TopCenter);
    window.OpenByFade();
    EXPECT_EQ(window._processingDuration->Text(), "5 s");
    Get<MSpeed>().BoosterBoost.Set(2);
    EXPECT_EQ(window._processingDuration->Text(), "5 s");
}

TEST_F(StationWindowsTest, ManyStarsComeInRowsAndAFullOneStaysUntilTheNextStar) {
    BuildingInfo& sweet = Build({.type = StationType::Slide, .level = 100});
    AddZones(sweet, {1000});
    Open();
    Pass(0.1);
    auto& window = ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
    const Color gold(1, 0.8f, 0.2f, 1), pink(1, 0.4f, 0.7f, 1);
    // Replaced before Init, so the window works with these two colours and the counts below can
    // tell them apart.
    window._eventStarConfigs = {{5, gold}, {13, pink}};
    window.Init(*sweet.BuildingComponent, sweet.Owner(), Alignment::TopCenter);
    // Counts only the stars that are switched on, because images of an earlier look may still be
    // there but inactive.
    const auto count = [&](Color tint) {
        return std::ranges::count_if(window._stars->Owner().FindAllBelow<Image>(),
                                     [&](const Image* star) { return star->IsActive() && star->_tint == tint; });
    };
    // The level changes while the window is closed, so what is counted is what opening makes of
    // it.
    const auto show = [&](int level) {
        window.Close();
        stats.Station(StationType::Slide).UpgradedLevelNumber.Set(level);
        window.OpenByFade();
        Pass(0.5);
    };
    show(100);
    EXPECT_EQ(count(gold), 5);
    EXPECT_EQ(count(pink), 0);
    show(200);
    // The pink row takes the place of the gold one instead of joining it.
    EXPECT_EQ(count(gold), 0);
    EXPECT_EQ(count(pink), 2);
}

TEST_F(StationWindowsTest, OnlyAFreeLookOrTheOneThatIsThereCanBeTakenWithoutAnAd) {
    Build({.type = StationType::Reception});
    Open();
    std::vector<SkinData> looks(3);
    looks[0].IsFree = true;
    for (SkinData& look : looks) look.Preview.name = "slide/WholeSplash";
    auto& window = ui.GetWindow<UIBuildingSkinsWindow>();
    // Clicks the card and tells whether it can be applied straight away. Exactly one of the two
    // buttons must be there. The click also changes the selection, so the order of the calls
    // matters to what follows.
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
    EXPECT_TRUE(window._cards[0]->Selected);
    EXPECT_FALSE(window._cards[0]->_button->IsUsable()) << "a tap on it makes no sound";
    // Look 1 isn't marked as free, yet it can be taken for a first slide. For the bar below, the
    // same look needs an ad.
    EXPECT_TRUE(isFree(1));
    EXPECT_FALSE(isFree(2));
    EXPECT_TRUE(isFree(0));
    window.Close();

    window.InitFirstTime(looks, StationType::Bar);
    show();
    EXPECT_FALSE(isFree(1));
    window._getButton->LockButtons(); // the ad for this look is about to begin
    // Look 0 is free, but with the buttons locked the click is ignored. Look 1 stays selected and
    // with it the button for the ad.
    EXPECT_FALSE(isFree(0));
    window.Close();

    // Look 1 is the one the building wears now, so it can be applied although it isn't free.
    window.InitSecondTime(looks, 1);
    show();
    EXPECT_FALSE(isFree(2));
    // Has to be the last card clicked before the apply button, which passes on whatever is
    // selected.
    EXPECT_TRUE(isFree(1));
    // No look has this index, so the check fails if the event isn't raised.
    int applied = -1;
    window.EventApplied.Subscribe([&](int look) { applied = look; }).ForGood();
    window._applyButton->Click();
    EXPECT_EQ(applied, 1);
}

} // namespace
