#include <gtest/gtest.h>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/SaveStore.h"
#include "support/PassingFolder.h"
#include "view/camera/MCamera.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace {

struct TouchedBuildings : testing::TestWithParam<int> {
    PassingFolder folder;
    std::unique_ptr<Game> game;
    Container* park = nullptr;

    void Begin() {
        game.reset();
        game = std::make_unique<Game>(GameOptions{.profile = folder.path, .seed = 1, .clock = WallClock{}});
        game->BeginInPark();
        park = &SensiblePlayer::FindPark(*game)->container;
    }
    void BeginWithAllBuilt() {
        {
            SaveStore store(folder.path, false);
            PrefsManager prefs(store);
            prefs.SetInt(PrefKeys::GameStartIsEnded, 1);
            prefs.SetInt(PrefKeys::LevelNumber, GetParam());
        }
        Begin();
        for (const auto& [type, station] : park->Get<LevelStats>().UpgradedStationStats.Get())
            station->UpgradedLevelNumber.Set(100);
        Begin();
        for (int i = 0; i < 3 * Clock::StepsPerSecond; ++i) game->Step();
    }
};

// What stands in front may cover some spots of a building; a third of them always stays free.
TEST_P(TouchedBuildings, AreThoseThatThePlayerSees) {
    BeginWithAllBuilt();
    const MCamera& camera = park->Get<MCamera>();
    for (const auto& [type, building] : park->Get<MGame>().LevelNow().Buildings) {
        int spots = 0, touched = 0;
        for (const StationInfo* spot : building->Stations) {
            if (!spot->IsUnlocked.Get()) continue;
            const Object& shown = spot->Owner();
            const Vec2 place = camera.WorldCamera().WorldToScreen(shown.ToWorld(BoundsOf(shown).Centre()));
            ++spots;
            if (camera.MouseClickableRaycaster().TouchedAt(place) == &building->Owner()) ++touched;
        }
        EXPECT_GE(touched * 3, spots) << building->Owner().name;
    }
}
INSTANTIATE_TEST_SUITE_P(, TouchedBuildings, testing::Range(0, 5));

} // namespace
