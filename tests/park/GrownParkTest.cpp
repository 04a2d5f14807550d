/*
 * Sets up the whole park from a saved game, raises its buildings to level 100 and checks it as a
 * whole. One test asks the navigation mesh for ways from the spawn point to the places where
 * people go or stand. The other runs the game for fifteen minutes and counts the visitors served
 * per building.
 */
#include <gtest/gtest.h>

#include "app/AllKinds.h"
#include "core/audio/AddAudio.h"
#include "economy/AddEconomy.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Navigation.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/game/MGame.h"
#include "park/game/ParkScene.h"
#include "park/levels/Level.h"
#include "park/queues/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "support/SavedGame.h"
#include "ui/base/AddInterface.h"

namespace {

// The real one, grown up.
struct GrownParkTest : testing::Test {
    SavedGame game;
    Scene* scene = nullptr;
    Level* level = nullptr;

    GrownParkTest() {
        Process& process = *game.process;
        AddAllKinds(process.kinds);
        AddInterface(process);
        AddAudio(process);
        AddEconomy(process);
        // A fixed seed makes the random draws repeat from run to run.
        process.random.Seed(1);
        game.Prefs().SetInt(PrefKeys::GameStartIsEnded, 1);
        scene = &process.scenes.Add("Main");
        AddPark(process, *scene);
        level = scene->container.Get<MGame>().CurrentLevel.Get();
        game.Run(0.1);
        // The loop ends only if each Upgrade brings the level closer to 100.
        for (const auto& [type, building] : level->Buildings)
            while (building->BuildingComponent->CurrentLvl() < 100) building->BuildingComponent->Upgrade();
    }
};

TEST_F(GrownParkTest, EveryPointCanBeWalkedTo) {
    const NavMesh& mesh = *scene->container.Get<Navigation>().Mesh();
    std::vector<Vec3> way;
    const auto check = [&](const std::string& what, Vec3 place) {
        mesh.FindWay(level->SpawnPoint->Position(), place, way);
        // A way may end a little beside the place, up to 0.9 on the flat, but an empty way fails.
        EXPECT_TRUE(!way.empty() && FlatDistance(way.back(), place) < 0.9f) << what;
    };
    for (const auto& exit : level->ExitPoints) check("exit", exit->Position());
    for (const auto& [type, building] : level->Buildings) {
        const std::string name = building->Owner().name;
        for (const StationInfo* station : building->Stations) {
            check(name + " visitor " + station->Owner().name, station->VisitorPoint->Position());
            check(name + " employee " + station->Owner().name, station->EmployeePoint->Position());
        }
        const QueueInfo& queue = *building->Stations.front()->QueueInfo;
        check(name + " stand-by", queue.PreWaitPoint->Position());
        // Walks the queue path in steps of one waiting place: a length of 5 and a distance of 2
        // give 0, 2 and 4. The distance has to be above zero or the loop would not end.
        for (float place = 0; place < queue.QueuePath->Length(); place += queue.QueueDistance)
            check(name + " queue at " + std::to_string(place), queue.QueuePath->AtDistance(place).point);
    }
}

TEST_F(GrownParkTest, NobodyWaitsForEver) {
    LevelStats& stats = game.Get<LevelStats>();
    stats.VisitorAmount.Set(40);
    stats.EmployeeAmount.Set(8);
    for (EmployeeInfo* hired : game.process->infos.OfType<EmployeeInfo>())
        hired->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
    std::map<std::string, int> served;
    Subscriptions watching;
    for (const auto& [type, building] : level->Buildings)
        for (const StationInfo* station : building->Stations)
            watching.Add(
                station->VisitorServed.Subscribe([&count = served[building->Owner().name]](VisitorInfo*) { ++count; }));
    // The first five minutes are not judged, since people still have to spread through the park.
    game.Run(300);
    for (int minutes = 0; minutes < 10; minutes += 5) {
        // Each of the two rounds starts from zero, so a building that gets stuck later cannot live
        // off its earlier visitors.
        for (auto& [name, count] : served) count = 0;
        game.Run(300);
        for (const auto& [name, count] : served) EXPECT_GT(count, 5) << name;
    }
}

} // namespace
