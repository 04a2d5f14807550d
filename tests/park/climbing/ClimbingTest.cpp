/*
 * Follows visitors up and down a climbing wall together with the employees who attend them.
 * OpenPark gives the place a path that rises by 6, opens the park and keeps the building's first
 * station in spot. The tests set the service speed before that, subscribe to the station's events
 * and let the park run. They compare when employee and visitor are done, how many climb at once,
 * and what a very short duration does.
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

    void OpenPark(float duration, int visitors = 3) {
        const auto complete = [](StationInfo& place) {
            ClimbingStationInfo& wall = place.Owner().Add<ClimbingStationInfo>();
            wall.StandPoint = place.Owner();
            BezierPath& path = place.Owner().Add<BezierPath>();
            // The height of 6 is the one the visitor has to reach in the test of the climb.
            path.SetPoints({{0, 0, 0}, {0, 6, 1}});
            wall.Path = path;
        };
        // With this an employee is called as soon as somebody joins the line, not only when the
        // wall is free.
        const auto callInAdvance = [](QueueInfo& queue) { queue.SetNeedService = true; };
        const BuildingInfo& building = BuildFor(
            visitors, {.type = StationType::Climbing, .isServed = false, .queue = callInAdvance, .spot = complete},
            duration);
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
    Get<OutfitBuffStats>().EmployeeServiceSpeedMultiplier.Set(expected.employeeSpeed);
    OpenPark(10);
    const VisitorInfo* visitor = nullptr;
    // Zero stands for "not yet": the wait below ends when both left and free are above it.
    double began = 0, left = 0, free = 0;
    Subscriptions watching;
    // Which employee comes is known only when the station gets one, so the subscription to the end
    // of that employee's service is made inside this one.
    watching.Add(spot->ProcessEmployee.SubscribeOnce([&](EmployeeInfo* employee) {
        watching.Add(employee->CharacterInfo->OnServingFinished.SubscribeOnce([&](StationInfo*) { free = Now(); }));
    }));
    watching.Add(spot->VisitorServingStarted.SubscribeOnce([&](VisitorInfo* who) { visitor = who, began = Now(); }));
    watching.Add(spot->VisitorServed.SubscribeOnce([&](VisitorInfo*) { left = Now(); }));
    ASSERT_GE(Until([&] { return visitor; }), 0);
    float highest = 0;
    // The park is looked at before each reading of the height. The comma keeps the highest value
    // up to date on every check, and only the last expression decides whether the wait ends.
    ASSERT_GE(Until([&] {
                  LookAtPark();
                  return highest = std::max(highest, visitor->Owner().Position().y), left > 0 && free > 0;
              }),
              0);
    EXPECT_NEAR(free - began, expected.employeeFree, 6 * Step);
    EXPECT_NEAR(left - began, expected.visitorLeft, 6 * Step);
    EXPECT_NEAR(highest, 6, 0.1f);
    EXPECT_GT(stats.Money.Get(), 0);
    // The station must take another visitor after the first, which shows that it was released by
    // both.
    ASSERT_GE(Until([&] { return spot->CurrentVisitor && spot->CurrentVisitor != visitor; }), 0) << "it doesn't go on";
}
// The duration is 10 in both cases. The employee's times fit 10 / speed + 2, which gives 12 at
// speed 1 and 7 at speed 2, while the visitor needs 12 either way.
INSTANTIATE_TEST_SUITE_P(, ClimbCases, testing::Values(ClimbCase{1, 12, 12}, ClimbCase{2, 7, 12}));

// Who joins the line calls an employee, also while somebody still climbs whose own employee was quicker.
TEST_F(ClimbingTest, OneVisitorAfterTheOtherClimbsHoweverManyEmployeesCome) {
    // At double speed an employee is free after about 7 s of a climb of 12 s. In the 5 s between,
    // the next employee can arrive while the wall is still taken.
    Get<OutfitBuffStats>().EmployeeServiceSpeedMultiplier.Set(2);
    stats.EmployeeAmount.Set(4);
    OpenPark(10, 8);
    int climbing = 0, most = 0, climbed = 0;
    Subscriptions watching;
    // Two climbs that overlap would raise climbing to 2 before the first is served, and most would
    // keep that.
    watching.Add(spot->VisitorServingStarted.Subscribe([&](VisitorInfo*) { most = std::max(most, ++climbing); }));
    watching.Add(spot->VisitorServed.Subscribe([&](VisitorInfo*) { --climbing, ++climbed; }));
    Pass(600);
    EXPECT_EQ(most, 1);
    EXPECT_GT(climbed, 25);
    // Counted once, at the end of the 600 s: whoever stands within 0.5 of the station's employee
    // point.
    const auto waitHere = std::ranges::count_if(Infos<EmployeeInfo>(), [&](const EmployeeInfo* employee) {
        return glm::distance(employee->Owner().Position(), spot->EmployeePoint->Position()) < 0.5f;
    });
    EXPECT_LE(waitHere, 2) << "one attends, one was called for the next";
}

TEST_F(ClimbingTest, NobodyClimbsWithinASecond) {
    OpenPark(0.5);
    const VisitorInfo* visitor = nullptr;
    const Subscription watching = spot->VisitorServingStarted.SubscribeOnce([&](VisitorInfo* who) { visitor = who; });
    ASSERT_GE(Until([&] { return visitor; }), 0);
    // With a duration of 0.5 the visitor must still be at the ground 1.4 s after the start.
    Pass(1.4);
    EXPECT_NEAR(visitor->Owner().Position().y, 0, 0.1f);
}

} // namespace
