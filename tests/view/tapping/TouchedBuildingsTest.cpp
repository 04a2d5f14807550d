/*
 * Taps points of the screen and checks which object the camera's raycaster answers with. The tests
 * share one path: a place in the park is projected to the screen, or a grid is laid over the
 * screen, and the answer of TouchedAt is compared with the building or zone expected there. One
 * fixture starts real games from a profile folder that it prepares first, the other takes a park
 * that is already grown. Both run once for each level number from 0 to 4.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "engine/widgets/Interface.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/tips/TipsInfo.h"
#include "progression/zones/ClosedZone.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/SaveStore.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace {

struct TouchedBuildings : testing::TestWithParam<int> {
    PassingFolder folder;
    std::unique_ptr<Game> game;
    Container* park = nullptr;

    void Begin() {
        // The old game goes first. Assigning alone would build the new one while the old still
        // lived on the same folder.
        game.reset();
        game = std::make_unique<Game>(GameOptions{.profile = folder.path, .seed = 1, .clock = WallClock{}});
        game->BeginInPark();
        // Points into the game just made, so whatever was fetched through an earlier park is void
        // after each Begin.
        park = &SensiblePlayer::FindPark(*game)->container;
    }
    void BeginNew() {
        {
            // The block ends the store and the prefs before Begin makes a game on the same folder.
            SaveStore store(folder.path, false);
            PrefsManager prefs(store);
            prefs.SetInt(PrefKeys::GameStartIsEnded, 1);
            prefs.SetInt(PrefKeys::LevelNumber, GetParam());
        }
        Begin();
    }
    void BeginWithAllBuilt() {
        BeginNew();
        for (const auto& [type, station] : park->Get<LevelStats>().UpgradedStationStats.Get())
            station->UpgradedLevelNumber.Set(100);
        // The levels were raised in a game that ends here. Only what the profile folder holds of
        // them reaches the new one, which then runs for three seconds before a test looks at it.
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
            // Addresses are compared, so a building in front, or nothing at all, counts as not
            // touched.
            if (camera.MouseClickableRaycaster().TouchedAt(place) == &building->Owner()) ++touched;
        }
        // In whole numbers: of 7 spots 3 must answer, since 2 * 3 is less than 7. A building
        // without unlocked spots passes with 0 and 0.
        EXPECT_GE(touched * 3, spots) << building->Owner().name;
    }
}

// Some zones have lots on both sides of others, and open ground between them.
TEST_P(TouchedBuildings, AreStillToComeOnlyWhereTheirZoneIsSeen) {
    static constexpr int Rows = 20;
    BeginNew();
    const MCamera& camera = park->Get<MCamera>();
    int answers = 0;
    for (int i = 0; i < Rows * Rows; ++i) {
        // Aims at the middles of a 20 by 20 grid, from 0.025 to 0.975 of the width and height, so
        // no point lies on the edge of the screen.
        const Vec2 place = (Vec2(i % Rows, i / Rows) + 0.5f) / float(Rows) * game->process.screen.Size.Get();
        const Object* touched = camera.MouseClickableRaycaster().TouchedAt(place);
        const ClosedZone* zone = touched ? touched->Find<ClosedZone>() : nullptr;
        if (!zone) continue;
        ++answers;
        // An infinite distance means that the ray misses. The ray goes through the same point that
        // was tapped, and has to meet the parent of what answered.
        EXPECT_FALSE(std::isinf(DistanceTo(*touched->Parent(), camera.WorldCamera().ScreenToRay(place))))
            << "zone " << zone->_number << " at " << place.x << ", " << place.y;
    }
    // Without this the test would pass even if no zone ever answered. More than 20 of the 400
    // points must.
    EXPECT_GT(answers, Rows);
}
INSTANTIATE_TEST_SUITE_P(, TouchedBuildings, testing::Range(0, 5));

// At its busiest: all is built, guests and helpers are everywhere, and no jar is empty.
struct FullPark : testing::TestWithParam<int> {
    // Members are made in the order written here, and those below refer into this park, so it has
    // to stay first.
    GrownPark park{1, 30, GetParam()};
    const Level& level{park.CurrentLevel()};
    const MCamera& camera{level.In().container.Get<MCamera>()};
    Process& process{park.game->process};

    FullPark() {
        level.In().container.Get<MUI>().Owner().SetActive(false); // news would cover it
        park.Run(60);
        for (TipsInfo* jar : process.infos.OfType<TipsInfo>()) jar->Amount.Set(1e6);
    }

    // In the park, of all that no other building hides.
    Vec3 VisibleMiddle(const Object& building) const {
        static constexpr int Rows = 10;
        const Camera& eye = camera.WorldCamera();
        const Mesh::Box box = BoundsOf(building);
        Vec2 low(1e9f), high(-1e9f);
        for (int i = 0; i < 8; ++i) {
            // The bits of i choose low or high for x, y and z: 5 is 101 in binary, so x and z are
            // high and y is low.
            const Vec3 corner = glm::mix(box.low, box.high, Vec3(i & 1, i >> 1 & 1, i >> 2));
            const Vec2 place = eye.WorldToScreen(building.ToWorld(corner));
            low = glm::min(low, place);
            high = glm::max(high, place);
        }
        Vec3 sum(0);
        int seen = 0;
        for (int i = 0; i < Rows * Rows; ++i) {
            const Ray ray = eye.ScreenToRay(glm::mix(low, high, (Vec2(i % Rows, i / Rows) + 0.5f) / float(Rows)));
            const float distance = DistanceTo(building, ray);
            // The building is itself among those compared. The strict "less" keeps it from hiding
            // itself.
            if (std::isinf(distance) || std::ranges::any_of(level.Buildings, [&](const auto& other) {
                    return DistanceTo(other.second->Owner(), ray) < distance;
                }))
                continue;
            sum += ray.from + ray.direction * distance;
            ++seen;
        }
        return sum / static_cast<float>(seen);
    }
    bool IsTouched(const Object& building, Vec3 place) const {
        // The step comes between moving the camera and projecting the place, so finger belongs to
        // the view in which the tap is tried.
        camera.CameraMover().ForceIntoPosition(camera.QuestCameraMover().GetCameraTarget(place));
        park.game->Step();
        const Vec2 finger = camera.WorldCamera().WorldToScreen(place);
        // Widgets are asked first: one under the finger makes the tap a miss, whatever building
        // lies behind it.
        const Object* mark = process.container.Get<Interface>().TouchedAt(finger).object;
        return !mark && camera.MouseClickableRaycaster().TouchedAt(finger) == &building;
    }
};

TEST_P(FullPark, NineOfTenTapsOnTheMiddleOfABuildingReachIt) {
    // Found once, before the screen and the camera change. They are places in the park, not on the
    // screen, so they serve all three sizes.
    std::vector<std::pair<const Object*, Vec3>> middles;
    for (const auto& [type, building] : level.Buildings)
        middles.emplace_back(&building->Owner(), VisibleMiddle(building->Owner()));
    for (const Vec2 screen : {Vec2(1080, 2340), Vec2(1080, 1920), Vec2(1920, 1080)}) {
        process.screen.Size.Set(screen);
        std::map<std::string, int> missed;
        int taps = 0, misses = 0;
        for (int moment = 0; moment < 10; ++moment) {
            park.Run(5);
            for (const auto& [building, middle] : middles) {
                ++taps;
                if (!IsTouched(*building, middle)) ++misses, ++missed[building->name];
            }
        }
        // With 6 buildings there are 60 taps for a screen, and 6 may miss. The next check keeps
        // those misses from gathering on one building, which may fail at 5 of its 10 moments.
        EXPECT_LE(misses * 10, taps) << testing::PrintToString(missed) << " at " << screen.x << " x " << screen.y;
        for (const auto& [building, times] : missed) EXPECT_LE(times, 5) << building << " at " << screen.x;
    }
}
INSTANTIATE_TEST_SUITE_P(, FullPark, testing::Range(0, 5));

} // namespace
