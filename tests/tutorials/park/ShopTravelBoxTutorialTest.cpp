#include "tutorials/park/ShopTravelBoxTutorial.h"

#include "candyshop/shop/CandyShopCards.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/travelbox/TravelBox.h"
#include "rewards/travelbox/window/TravelBoxButton.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

struct ShopTravelBoxTutorialTest : testing::Test, TestPark {
    const MUI& ui = scene->container.Get<MUI>();
    ShopWindow& shop = ui.GetWindow<ShopWindow>();

    // 0, 5, 12 and 20 stars open the zones; the buildings have 13.
    ShopTravelBoxTutorialTest() {
        auto& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        const std::tuple<StationType, int, int> zones[] = {{StationType::Reception, 75, 0},
                                                           {StationType::Slide, 75, 5},
                                                           {StationType::Bar, 99, 12},
                                                           {StationType::Yoga, 10, 20}};
        for (const auto& [type, builtLevel, stars] : zones) {
            auto& zone = progression._buildingUnlockDatas.emplace_back();
            zone.MaxLevel = 100;
            zone.LevelProgressionBuildingInfos = {
                Build({.type = type, .level = builtLevel}).Owner().Add<LevelProgressionBuildingInfo>()};
            progression._levelStarsDatas.push_back({stars});
        }
        Open();
    }
};

TEST_F(ShopTravelBoxTutorialTest, NobodyLeavesTheShopBeforeTheFirstBox) {
    ASSERT_GE(Until([this] { return ui.GetWindow<FadeScreen>().IsOpened.Get(); }, 5), 0);
    ui.GetWindow<GameScreen>().Button("Shop").Click();
    ASSERT_GE(Until([this] { return shop.IsOpened.Get(); }, 2), 0);
    Pass(0.5);
    shop.CloseButton().Click();
    Pass(0.5);
    EXPECT_TRUE(shop.IsOpened.Get());
    Button& box = shop.Owner().FindBelow<TravelBoxButton>()->RewardedButton().Button();
    EXPECT_TRUE(box.IsUsable());
    const Vec2 place = box.Owner().Find<Rect>()->MiddleOnScreen();
    for (const auto& card : shop.Owner().FindBelow<CandyShopEventShopPanel>()->_cards->Children())
        card->SetActive(true); // its event begins at this moment
    Pass(0.1);
    EXPECT_LT(glm::distance(box.Owner().Find<Rect>()->MiddleOnScreen(), place), 1);
    box.Click();
    EXPECT_TRUE(scene->container.Get<TravelBox>().BoughtOnce());
    EXPECT_TRUE(shop.CloseButton().IsUsable());
    const auto tap = [this] {
        ui.GetWindow<LootBoxScreen>()._button->Click();
        return scene->container.Get<LootBoxOpener>().IsFree();
    };
    EXPECT_GE(Until(tap, 60), 0);
    Pass(0.1);
    EXPECT_FALSE(scene->container.Get<QueuedEventsController>().IsCurrentEventGlobal());
}
