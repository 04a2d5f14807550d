/*
 * Flies visitors on a broom and checks that an employee carries it back to the start between two
 * flights. The fixture builds a spot with a start, an end and a path between them. The broom's
 * parent object tells where it is, which is what Holder returns.
 */
#include <gtest/gtest.h>

#include "engine/motion/BezierPath.h"
#include "park/AttractionPark.h"
#include "park/brooms/BroomStationInfo.h"
#include "park/characters/CharacterInfo.h"

namespace {

struct BroomsTest : AttractionPark {
    BroomStationInfo* broom = nullptr;
    StationInfo* spot = nullptr;

    BroomsTest() {
        const auto complete = [this](StationInfo& place) {
            spot = &place;
            Object& owner = place.Owner();
            broom = &owner.Add<BroomStationInfo>();
            broom->BroomDefaultSpot = owner.AddChild("Start");
            broom->BroomLeftSpot = owner.AddChild("End");
            broom->Broom = broom->BroomDefaultSpot->AddChild("Broom");
            BezierPath& path = owner.Add<BezierPath>();
            path._roundness = 0;
            // Without roundness the path peaks near 14.5, so a height above 12 shows that the
            // visitor really follows it.
            path.SetPoints({{0, 0, -1}, {0, 14.5f, -1}, {0, 0, 0}});
            broom->FlyPath = path;
        };
        BuildFor(4, {.type = StationType::Brooms, .isServed = false, .isRepeatable = false, .spot = complete}, 6);
        Open();
    }
    const Object* Holder() const { return broom->Broom->Parent(); }
};

TEST_F(BroomsTest, AnEmployeeBringsTheBroomBackBeforeTheNextVisitorFlies) {
    const VisitorInfo* rider = nullptr;
    int served = 0;
    Subscriptions watching;
    // This runs for every flight, so a visitor who starts while the broom is elsewhere fails the
    // test at once.
    watching.Add(spot->VisitorServingStarted.Subscribe([&](VisitorInfo* visitor) {
        EXPECT_EQ(Holder(), broom->BroomDefaultSpot.Get());
        rider = visitor;
    }));
    watching.Add(spot->VisitorServed.Subscribe([&](VisitorInfo*) { ++served; }));
    ASSERT_GE(Until([&] { return rider; }), 0);
    // rider is overwritten by the next start, so the first visitor is kept apart.
    const VisitorInfo* first = rider;
    const double began = Now();
    float highest = 0;
    // Stops just short of the 6 s of the flight, as the spot does ask for service once it is over.
    while (Now() - began < 5.9) {
        Pass(Step);
        highest = std::max(highest, first->Owner().Position().y);
        ASSERT_FALSE(spot->NeedService.Get()) << "nobody is needed for the flight";
    }
    EXPECT_GT(highest, 12);
    ASSERT_GE(Until([&] { return served == 1; }), 0);
    EXPECT_EQ(Holder(), broom->BroomLeftSpot.Get());
    EXPECT_TRUE(spot->NeedService.Get());
    EXPECT_GT(stats.Money.Get(), 0);

    ASSERT_GE(Until([&] { return Holder() != broom->BroomLeftSpot.Get(); }), 0) << "no employee takes it";
    // The broom has left the end by now, but nobody else may have started yet.
    EXPECT_EQ(rider, first);
    ASSERT_GE(Until([&] { return rider != first; }), 0) << "it doesn't go on";
}

} // namespace
