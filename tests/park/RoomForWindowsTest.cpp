#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "economy/buying/BuyButton.h"
#include "engine/widgets/Button.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUnlockWindow.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/SaveStore.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"

namespace {

TEST(RoomForWindows, TheParkMovesBackUnlessSomethingWasBuilt) {
    const PassingFolder folder;
    {
        SaveStore store(folder.path, false);
        PrefsManager(store).SetInt(PrefKeys::GameStartIsEnded, 1);
    }
    Game game({.profile = folder.path, .seed = 1, .clock = WallClock{}});
    game.BeginInPark();
    const auto wait = [&](double seconds) {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game.Step();
    };
    Container& park = SensiblePlayer::FindPark(game)->container;
    BuildingComponent& tubes =
        *park.Get<MGame>().CurrentLevel.Get()->Buildings.at(StationType::Tubes)->BuildingComponent;
    CameraMover& mover = park.Get<MCamera>().CameraMover();
    game.process.container.Get<LevelStats>().Money.Set(1e9);
    wait(3);
    mover.MoveTarget({0, 0, 100}); // the tubes are at the foot of the screen then
    wait(1);
    const Vec3 before = mover.Target();
    const auto isMoved = [&] { return glm::distance(mover.Target(), before) > 1; };

    tubes.ForceOpenPopup();
    wait(1);
    ASSERT_TRUE(isMoved());
    park.Get<MUI>().PooledUI().CloseWindows<UIBuildingUnlockWindow>();
    wait(1);
    EXPECT_FALSE(isMoved());

    tubes.ForceOpenPopup();
    wait(1);
    for (const auto* window : park.Get<MUI>().PooledUI().GetAllPooledWindow<UIBuildingUnlockWindow>())
        if (window->IsOpened.Get()) window->_unlockButton->_button->Click();
    wait(1);
    EXPECT_GT(tubes.CurrentLvl(), 0);
    EXPECT_TRUE(isMoved());
}

} // namespace
