/*
 * Lets visitors climb a path six units high and measures when the visitor and the attending
 * employee are done. OpenPark gives the station its wall and path before the park opens. The
 * parameterised test changes the employee's service speed and compares both times with the start
 * of serving, and a separate test covers a visit too short for climbing.
 */
#include <gtest/gtest.h>

#include "engine/motion/BezierPath.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/AttractionPark.h"
#include "park/characters/CharacterInfo.h"
#include "park/climbing/ClimbingStationInfo.h"

namespace {

struct ClimbingTest : AttractionPark {
    StationInfo* spot = nullptr;

    void OpenPark(float duration) {
        const auto complete = [](StationInfo& place) {
            ClimbingStationInfo& wall = place.Owner().Add<ClimbingStationInfo>();
            wall.StandPoint = place.Owner();
            BezierPath& path = place.Owner().Add<BezierPath>();
            path.SetPoints({{0, 0, 0}, {0, 6, 1}});
            wall.Path = path;
        };
        const BuildingInfo& building =
            BuildFor(3, {.type = StationType::Climbing, .isServed = false, .spot = complete}, duration);
        Open();
        spot = building.Stations[0];
    }
};

struct ClimbCase {
    float employeeSpeed;
    double employeeFree, visitorLeft; // seconds after the start
};
struct ClimbCases : ClimbingTest, testing::WithParamInterface<ClimbCase> {};

TEST_P(ClimbCases, AnEmployeeAttendsWhileTheVisitorClimbsUpAndDown) {
    const ClimbCase& expected = GetParam();
    // Set before the park opens, so that the first service already runs at this speed.
    Get<OutfitBuffStats>().EmployeeServiceSpeedMultiplier.Set(expected.employeeSpeed);
    OpenPark(10);
    const VisitorInfo* visitor = nullptr;
    double began = 0, left = 0, free = 0;
    Subscriptions watching;
    watching.Add(spot->ProcessEmployee.SubscribeOnce([&](EmployeeInfo* employee) {
        // The employee is known only once the spot gets one, so the subscription to the end of the
        // service is made inside the first callback.
        watching.Add(employee->CharacterInfo->OnServingFinished.SubscribeOnce([&](StationInfo*) { free = Now(); }));
    }));
    watching.Add(spot->VisitorServingStarted.SubscribeOnce([&](VisitorInfo* who) { visitor = who, began = Now(); }));
    watching.Add(spot->VisitorServed.SubscribeOnce([&](VisitorInfo*) { left = Now(); }));
    ASSERT_GE(Until([&] { return visitor; }), 0);
    float highest = 0;
    ASSERT_GE(Until([&] {
                  LookAtPark();
                  // Either of the two may finish first, so the wait goes on until both times are
                  // set.
                  return highest = std::max(highest, visitor->Owner().Position().y), left > 0 && free > 0;
              }),
              0);
    EXPECT_NEAR(free - began, expected.employeeFree, 6 * Step);
    EXPECT_NEAR(left - began, expected.visitorLeft, 6 * Step);
    EXPECT_NEAR(highest, 6, 0.1f);
    EXPECT_GT(stats.Money.Get(), 0);
    ASSERT_GE(Until([&] { return spot->CurrentVisitor && spot->CurrentVisitor != visitor; }), 0) << "it doesn't go on";
}
// With a visit of 10 seconds both take 12 at normal speed. At double speed the employee needs 10 /
// 2 + 2 = 7, while the visitor still takes 10 + 2 = 12.
INSTANTIATE_TEST_SUITE_P(, ClimbCases, testing::Values(ClimbCase{1, 12, 12}, ClimbCase{2, 7, 12}));

TEST_F(ClimbingTest, NobodyClimbsWithinASecond) {
    OpenPark(0.5);
    const VisitorInfo* visitor = nullptr;
    const Subscription watching = spot->VisitorServingStarted.SubscribeOnce([&](VisitorInfo* who) { visitor = who; });
    ASSERT_GE(Until([&] { return visitor; }), 0);
    // The height is read while 1.4 seconds have passed since serving began, and the visitor has to
    // be on the ground.
    Pass(1.4);
    EXPECT_NEAR(visitor->Owner().Position().y, 0, 0.1f);
}

} // namespace
