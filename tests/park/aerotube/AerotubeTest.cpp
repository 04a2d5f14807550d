/*
 * Lets a visitor float in an aerotube and checks its height, the number of its rises and when it
 * and the employee are done. OpenPark builds the attraction and keeps its first station in spot,
 * whose events supply the times. Both times count from VisitorServingStarted, and the height is
 * sampled while the test waits for the two to finish.
 */
#include <gtest/gtest.h>

#include "engine/motion/Animator.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/AttractionPark.h"
#include "park/aerotube/AerotubeStationInfo.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"

namespace {

struct AerotubeTest : AttractionPark {
    StationInfo* spot = nullptr;

    void OpenPark(float duration) {
        const auto complete = [](StationInfo& place) {
            place.Owner().Add<AerotubeStationInfo>().StandPoint = place.Owner();
        };
        const BuildingInfo& building =
            BuildFor(3, {.type = StationType::Aerotube, .isServed = false, .spot = complete}, duration);
        Open();
        spot = building.Stations[0];
    }
};

// The visitor stays for the duration plus 2.52 s in both cases: 10 gives 12.52 and 12.5 gives
// 15.02. A faster employee doesn't shorten that; at speed 2 it is free after 7 s while the visitor
// floats on.
struct FloatCase {
    float duration, employeeSpeed;
    double employeeFree, visitorLeft; // seconds after the start
    int rises;                        // the last one ends at the top
};
struct FloatCases : AerotubeTest, testing::WithParamInterface<FloatCase> {};

TEST_P(FloatCases, AVisitorFloatsUpAndDownWhileAnEmployeeAttends) {
    const FloatCase& expected = GetParam();
    Get<OutfitBuffStats>().EmployeeServiceSpeedMultiplier.Set(expected.employeeSpeed);
    OpenPark(expected.duration);
    const VisitorInfo* visitor = nullptr;
    double began = 0, left = 0, free = 0;
    Subscriptions watching;
    // The employee is known only once it is called to the spot, so the end of its serving is
    // subscribed to from in here.
    watching.Add(spot->ProcessEmployee.SubscribeOnce([&](EmployeeInfo* employee) {
        watching.Add(employee->CharacterInfo->OnServingFinished.SubscribeOnce([&](StationInfo*) { free = Now(); }));
    }));
    watching.Add(spot->VisitorServingStarted.SubscribeOnce([&](VisitorInfo* who) { visitor = who, began = Now(); }));
    watching.Add(spot->VisitorServed.SubscribeOnce([&](VisitorInfo*) { left = Now(); }));
    ASSERT_GE(Until([&] { return visitor; }), 0);
    float highest = 0, before = 0;
    int rises = 0;
    ASSERT_GE(Until([&] {
                  LookAtPark();
                  static constexpr float HalfWay = 0.65f + 1;
                  const float height = visitor->Owner().Position().y;
                  // Counts upward crossings of 1.65 only. Going from 1.6 to 1.7 adds one, but from
                  // 1.7 to 1.8 adds none, since exchange hands back the previous height while
                  // storing the new one.
                  rises += std::exchange(before, height) < HalfWay && height >= HalfWay;
                  highest = std::max(highest, height);
                  return left > 0 && free > 0;
              }),
              0);
    EXPECT_NEAR(left - began, expected.visitorLeft, 6 * Step);
    EXPECT_NEAR(free - began, expected.employeeFree, 6 * Step);
    EXPECT_EQ(rises, expected.rises);
    EXPECT_NEAR(highest, 0.65f + 2, 0.05f);
    EXPECT_NEAR(visitor->Owner().Position().y, 0, 0.1f);
    EXPECT_GT(stats.Money.Get(), 0);
    // The spot may be empty between two visitors, hence the check for null before the comparison.
    ASSERT_GE(Until([&] { return spot->CurrentVisitor && spot->CurrentVisitor != visitor; }), 0) << "it doesn't go on";
}
INSTANTIATE_TEST_SUITE_P(, FloatCases,
                         testing::Values(FloatCase{10, 2, 7, 12.52, 7}, FloatCase{12.5f, 1, 15.02, 15.02, 8}));

} // namespace
