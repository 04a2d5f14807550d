/*
 * Follows one visitor through an aerotube visit, from the start of serving until served, and
 * checks its length, the height reached, the return to the ground and the income. OpenPark builds
 * the station with itself as the stand point, without an employee serving, and keeps its only
 * examined spot for the test.
 */
#include <gtest/gtest.h>

#include "engine/motion/Animator.h"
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

TEST_F(AerotubeTest, AVisitorFloatsUpAndComesDownAgain) {
    OpenPark(10);
    const VisitorInfo* visitor = nullptr;
    double began = 0, left = 0;
    Subscriptions watching;
    // Subscribing once keeps the first visitor, so later ones cannot replace the one being
    // measured.
    watching.Add(spot->VisitorServingStarted.SubscribeOnce([&](VisitorInfo* who) { visitor = who, began = Now(); }));
    watching.Add(spot->VisitorServed.SubscribeOnce([&](VisitorInfo*) { left = Now(); }));
    ASSERT_GE(Until([&] { return visitor; }), 0);
    float highest = 0;
    ASSERT_GE(Until([&] {
                  LookAtPark();
                  // The comma keeps the maximum height up to date on each check, while only left
                  // decides when the wait ends.
                  return highest = std::max(highest, visitor->Owner().Position().y), left > 0;
              }),
              0);
    EXPECT_NEAR(left - began, 12.52, 6 * Step);
    EXPECT_NEAR(highest, 0.65f + 2, 0.05f);
    EXPECT_NEAR(visitor->Owner().Position().y, 0, 0.1f);
    EXPECT_GT(stats.Money.Get(), 0);
    ASSERT_GE(Until([&] { return spot->CurrentVisitor && spot->CurrentVisitor != visitor; }), 0) << "it doesn't go on";
}

} // namespace
