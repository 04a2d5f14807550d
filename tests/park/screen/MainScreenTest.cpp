#include <gtest/gtest.h>

#include <algorithm>

#include "economy/income/IncomeBoostSource.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/money/MoneyUI.h"
#include "economy/money/MoneyUIInfoPanel.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/screen/BottomGameScreenPanel.h"
#include "park/screen/GameScreen.h"
#include "progression/stars/LevelProgressBar.h"
#include "support/LogLines.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct MainScreen : testing::Test, TestPark {
    MUI& ui = scene->container.Get<MUI>();
    GameScreen& screen = ui.GetWindow<GameScreen>();
    LevelProgressBar& bar = screen.ProgressBar();

    // 0, 5, 12 and 20 stars open the zones; the buildings have 13.
    void OpenWithStars() {
        Prefs().SetInt("TBB_TotalWatched", 1); // the travel box is known
        LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        const std::pair<StationType, int> buildings[] = {
            {StationType::Reception, 75}, {StationType::Slide, 75}, {StationType::Bar, 99}, {StationType::Yoga, 10}};
        const int stars[] = {0, 5, 12, 20};
        for (std::size_t i = 0; i < 4; ++i) {
            BuildingInfo& building = Build({.type = buildings[i].first, .level = buildings[i].second});
            auto& zone = progression._buildingUnlockDatas.emplace_back();
            zone.MaxLevel = 100;
            zone.LevelProgressionBuildingInfos = {building.Owner().Add<LevelProgressionBuildingInfo>()};
            progression._levelStarsDatas.push_back({stars[i]});
        }
        Open();
        Pass(0.1);
    }
};

TEST_F(MainScreen, ShowsMoneyAndHowManyTimesAsMuchComesIn) {
    stats.Money.Set(1234.9);
    const auto& money = *screen._moneyUI;
    EXPECT_EQ(money.Label().Text(), "1.23K");
    const Object& badge = *money._multiplier->Owner().Parent();
    EXPECT_FALSE(badge.IsActive());
    Get<IncomeBoosts>().AdBoost.Set(2);
    EXPECT_TRUE(badge.IsActive());
    EXPECT_EQ(money._multiplier->Text(), "x2");
    Get<IncomeBoosts>().AdBoost.Set(1.01f);
    EXPECT_FALSE(badge.IsActive());
}

TEST_F(MainScreen, MoneyCountsToItsNewAmountForWhoLooks) {
    Open();
    const Label& amount = screen._moneyUI->Label();
    const auto seen = [&] {
        process->sights.Look();
        return amount.Text();
    };
    stats.Money.Set(100);
    seen();
    stats.Money.Set(900);
    EXPECT_EQ(amount.Text(), "900");
    Pass(0.1);
    const int between = std::stoi(seen());
    EXPECT_GT(between, 100);
    EXPECT_LT(between, 900);
    Pass(0.3);
    EXPECT_EQ(seen(), "900");
    stats.Money.Set(40);
    EXPECT_EQ(seen(), "40") << "what is spent is gone at once";
    Pass(1);
    stats.Money.Set(70);
    EXPECT_EQ(seen(), "70") << "who looked away sees what is there now";
}

TEST_F(MainScreen, ATouchOnTheMoneyListsTheBoostsAndTheNextOneClosesTheList) {
    Open();
    Pass(0.1);
    auto& sources = Get<MIncomeBoostSources>();
    const auto boost = [&](float multiplier, IncomeBoostSource::BoostType type) {
        auto source = std::make_shared<IncomeBoostSource>();
        source->Type = type;
        source->Description = "Ad Boost";
        source->Multiplier.Set(multiplier);
        if (multiplier > 2) source->Duration = [] { return 65.f; };
        sources.BoostSourceRegistered.Raise(source);
        return source;
    };
    const auto lasting = boost(2, IncomeBoostSource::BoostType::PermanentBoost);
    auto& panel = *screen._moneyUI->_infoPanel;
    const auto texts = [&] {
        std::vector<std::string> shown;
        for (const Label* label : panel._previewParent->FindAllBelow<Label>())
            if (label->IsActive()) shown.push_back(label->Text());
        return shown;
    };
    screen._moneyUI->_infoPanelButton->Click();
    const auto brief = boost(3, IncomeBoostSource::BoostType::ShopBoost);
    Pass(0.5);
    EXPECT_EQ(texts(), (std::vector<std::string>{"x2 boost", "01:05", "x3", "x2 boost", "x2"}));
    brief->Multiplier.Set(1);
    sources.BoostSourceDisposed.Raise(lasting);
    EXPECT_TRUE(texts().empty());
    boost(2, IncomeBoostSource::BoostType::PermanentBoost); // in the row that is free again
    EXPECT_EQ(texts(), (std::vector<std::string>{"x2 boost", "x2"}));

    for (const TouchPhase phase : {TouchPhase::Down, TouchPhase::Up}) {
        process->touches.Add({0, phase, process->screen.Size.Get() * 0.5f});
        Pass(Step);
    }
    Pass(0.5);
    EXPECT_FALSE(panel.Owner().IsActive());
}

TEST_F(MainScreen, EachBoostThatComesPutsTheListInOrder) {
    Open();
    Pass(0.1);
    auto& sources = Get<MIncomeBoostSources>();
    const auto boost = [&](float multiplier) {
        auto source = std::make_shared<IncomeBoostSource>();
        source->Description = "Permanent Boost";
        source->Multiplier.Set(multiplier);
        sources.BoostSourceRegistered.Raise(source);
        return source;
    };
    screen._moneyUI->_infoPanelButton->Click();
    const auto strengths = [&] {
        std::string shown;
        for (const Label* label : screen._moneyUI->_infoPanel->_previewParent->FindAllBelow<Label>())
            if (label->Text().starts_with('x')) shown += label->Text();
        return shown;
    };
    const auto growing = boost(2);
    boost(3);
    growing->Multiplier.Set(5);
    EXPECT_EQ(strengths(), "x3x5");
    boost(4);
    EXPECT_EQ(strengths(), "x5x4x3");

    const LogLines log;
    sources.BoostSourceDisposed.Raise(std::make_shared<IncomeBoostSource>());
    EXPECT_TRUE(log.Has("isn't on the list"));
}

TEST_F(MainScreen, AStarFliesIntoTheBarOfTheStarLevel) {
    Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>().Activate(); // else it is offered with this star
    OpenWithStars();
    EXPECT_EQ(bar._progressLabel->Text(), "1/8");
    EXPECT_EQ(bar._levelLabel->Text(), "3");
    Pass(0.7); // the park has greeted

    BuildingComponent& snacks = *level->Buildings.at(StationType::Bar)->BuildingComponent;
    snacks.Upgrade();
    snacks.EventStarReceived.Raise();
    const auto& queue = scene->container.Get<QueuedEventsController>();
    EXPECT_EQ(queue.CurrentEventType().name, "StarFlightAnimation");
    Pass(0.5);
    EXPECT_EQ(bar._progressLabel->Text(), "1/8") << "it is still on its way";
    Pass(2);
    EXPECT_EQ(bar._progressLabel->Text(), "2/8");
    EXPECT_EQ(bar._nextZoneLabel->Text(), "4");
    EXPECT_FALSE(queue.HasCurrentEvent());

    snacks._triggerStarEvent = false;
    snacks.EventStarReceived.Raise();
    EXPECT_FALSE(queue.HasCurrentEvent());
}

TEST_F(MainScreen, ClosedWhileAStarFliesItHoldsNobodyUp) {
    OpenWithStars();
    level->Buildings.at(StationType::Bar)->BuildingComponent->EventStarReceived.Raise();
    Pass(0.5);
    ui.CloseWindow<GameScreen>();
    EXPECT_FALSE(scene->container.Get<QueuedEventsController>().HasCurrentEvent());
    Pass(2);
}

TEST_F(MainScreen, TheFootComesWithTheSecondBuildingOfTheFirstPark) {
    const auto& foot = screen.BottomGameScreenPanel();
    EXPECT_FALSE(foot.IsShown.Get());
    EXPECT_EQ(foot._fader->_alpha, 0);
    Build({.type = StationType::Reception});
    Build({.type = StationType::Slide});
    Open();
    Pass(0.6);
    EXPECT_TRUE(foot.IsShown.Get());
    EXPECT_EQ(foot._fader->_alpha, 1);
}

} // namespace
