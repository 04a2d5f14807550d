/*
 * Opens the whole bay and checks its content against the navigation mesh and the config. From one
 * starting point a way is sought to each place where an employee may have to stand: first places,
 * worktops, counters and the machine. The numbers of buildings, worktops, counters and points are
 * compared as well, so that content and config cannot drift apart unnoticed.
 */
#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/stations/EventProductionStation.h"
#include "candyshop/stations/EventReceptionBuilding.h"
#include "config/GameConfig.h"
#include "core/stats/LevelStats.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Navigation.h"
#include "park/employees/EmployeeSpawnInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"

// What no type can say about the content of the bay, once all of it has opened.
TEST(SweetBayLevelTest, EmployeesCanWalkToAllTheirPlaces) {
    GrownPark park(1, 0, GrownPark::SweetBay);
    park.Run(30); // until the last counter has risen
    Process& process = park.game->process;
    auto& level = dynamic_cast<CandyEventLevel&>(park.CurrentLevel());
    const NavMesh& ground = *level.In().container.Get<Navigation>().Mesh();
    const auto& first = level.Owner().Find<EmployeeSpawnInfo>()->_playerSpawnPoints.front();
    // Finding a way is not enough, since it may end short of a point that lies off the walkable
    // ground; its last step must be within 0.6 of the point. ASSERT_FALSE leaves only this lambda,
    // so the remaining points are still checked.
    const auto check = [&](const std::string& what, const Object& point) {
        std::vector<Vec3> way;
        ground.FindWay(first->Position(), point.Position(), way);
        ASSERT_FALSE(way.empty()) << what;
        EXPECT_LT(glm::distance(way.back(), point.Position()), 0.6f) << what << " " << point.name;
    };
    for (const auto& point : level.Owner().Find<EmployeeSpawnInfo>()->_spawnPoints) check("first place", *point);

    const auto& sweets = process.container.Get<GameConfig>()._eventConfig._stationSequence;
    EXPECT_EQ(level.Buildings.size(), sweets.size());
    // Each sweet in the config has four worktops, so adding one to the sequence calls for four
    // more in the level.
    EXPECT_EQ(process.infos.OfType<EventProductionStation>().Count(), 4 * sweets.size());
    for (const EventProductionStation* worktop : process.infos.OfType<EventProductionStation>()) {
        check(worktop->StationInfo->BuildingInfo->Owner().name, *worktop->StationInfo->EmployeePoint);
        EXPECT_FALSE(worktop->_carryItems.empty());
    }

    const auto& counters = process.infos.OfType<EventReceptionBuilding>();
    EXPECT_EQ(counters.Count(), 4);
    for (const EventReceptionBuilding* counter : counters) {
        const auto places = static_cast<std::size_t>(counter->MaxVisitorsAmount());
        // Both lists are indexed by place, so neither may be shorter than the number of visitors;
        // longer ones do no harm.
        ASSERT_GE(counter->_visitorPoints.size(), places);
        ASSERT_GE(counter->_employeePoints.size(), places);
        for (const auto& point : counter->_employeePoints) check("counter", *point);
    }

    const auto& machine = level.CandyMachineLevel()._pointsAroundMachine;
    for (const auto& point : machine) check("machine", *point);
    // There must be at least one point more than there are employees: five employees need six.
    EXPECT_GE(static_cast<int>(machine.size()), 1 + process.container.Get<LevelStats>().EmployeeAmount.Get());
}
