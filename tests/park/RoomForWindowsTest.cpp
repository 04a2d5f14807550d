#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "economy/buying/BuyButton.h"
#include "engine/widgets/Button.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingUI.h"
#include "park/buildings/buying/UIBuildingUnlockWindow.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/SaveStore.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

namespace {

struct RoomForWindows : testing::Test {
    PassingFolder folder;
    std::unique_ptr<Game> game;
    Container* park = nullptr;

    RoomForWindows() {
        {
            SaveStore store(folder.path, false);
            PrefsManager(store).SetInt(PrefKeys::GameStartIsEnded, 1);
        }
        game = std::make_unique<Game>(GameOptions{.profile = folder.path, .seed = 1, .clock = WallClock{}});
        game->BeginInPark();
        park = &SensiblePlayer::FindPark(*game)->container;
        game->process.container.Get<LevelStats>().Money.Set(1e9);
        Wait(3);
    }
    void Wait(double seconds) {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game->Step();
    }
    CameraMover& Mover() { return park->Get<MCamera>().CameraMover(); }
    BuildingComponent& Tubes() {
        return *park->Get<MGame>().CurrentLevel.Get()->Buildings.at(StationType::Tubes)->BuildingComponent;
    }
    void CloseItsWindow() { park->Get<MUI>().PooledUI().CloseWindows<UIBuildingUnlockWindow>(); }
};

TEST_F(RoomForWindows, TheParkMovesBackUnlessSomethingWasBuilt) {
    Mover().MoveTarget({0, 0, 100}); // the tubes are at the foot of the screen then
    Wait(1);
    const Vec3 before = Mover().Target();
    const auto isMoved = [&] { return glm::distance(Mover().Target(), before) > 1; };

    Tubes().ForceOpenPopup();
    Wait(1);
    ASSERT_TRUE(isMoved());
    CloseItsWindow();
    Wait(1);
    EXPECT_FALSE(isMoved());

    Tubes().ForceOpenPopup();
    Wait(1);
    for (const auto* window : park->Get<MUI>().PooledUI().GetAllPooledWindow<UIBuildingUnlockWindow>())
        if (window->IsOpened.Get()) window->_unlockButton->_button->Click();
    Wait(1);
    EXPECT_GT(Tubes().CurrentLvl(), 0);
    EXPECT_TRUE(isMoved());
}

TEST_F(RoomForWindows, APressOnAnotherBuildingLeadsStraightFromOneWindowToTheOther) {
    Mover().MoveTarget({0, 0, 100});
    Wait(1);
    Tubes().ForceOpenPopup(); // the park moves, and would move back under the finger
    Wait(1);
    const Vec2 place = game->process.sights.PlaceOf("Slide");
    game->process.touches.Add({0, TouchPhase::Down, place});
    Wait(0.4);
    game->process.touches.Add({0, TouchPhase::Up, place});
    Wait(1);
    const auto& buildings = park->Get<MGame>().CurrentLevel.Get()->Buildings;
    const BuildingComponent& slide = *buildings.at(StationType::Slide)->BuildingComponent;
    EXPECT_TRUE((slide.CurrentLvl() > 0 ? slide.UpgradeUI : slide.UnlockUI)->Popup->IsOpened.Get());
}

TEST_F(RoomForWindows, ASizeThatThePlayerChoseStaysWhenAZoneOpens) {
    MCamera& camera = park->Get<MCamera>();
    camera.ZoomModule().Turn(3);
    const float chosen = camera.ZoomModule().TargetFOV();
    const auto& zones = park->Get<MGame>().CurrentLevel.Get()->LevelProgression()->_buildingUnlockDatas;
    camera.InitializeCameraMover(*zones.at(1).CameraMovementBoundaries);
    EXPECT_EQ(camera.ZoomModule().TargetFOV(), chosen);
}

TEST_F(RoomForWindows, WhereAQuestLedThePlayerTheParkGoesBackToWhatWasSeenBefore) {
    const CameraZoomModule& zoom = park->Get<MCamera>().ZoomModule();
    const Vec3 before = Mover().Target();
    const float size = zoom.TargetFOV();

    park->Get<MCamera>().QuestCameraMover().ZoomQuestCamera(
        {Tubes().Owner().Position(), 0.4f, [&] { Tubes().ForceOpenPopup(); }});
    Wait(1);
    ASSERT_GT(glm::distance(Mover().Target(), before), 1);
    ASSERT_LT(zoom.TargetFOV(), size - 1);
    CloseItsWindow();
    Wait(1);
    EXPECT_LT(glm::distance(Mover().Target(), before), 0.1f);
    EXPECT_NEAR(zoom.TargetFOV(), size, 0.1f);
}

} // namespace
