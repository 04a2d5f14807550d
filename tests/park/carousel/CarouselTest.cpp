/*
 * Lets visitors ride a carousel of four seats and checks the length of a ride, its turning and the
 * order of leaving. OpenPark gives each spot a hub with a rocket, adds the CarouselBuildingInfo
 * and notes in gotOff when each visitor was served. One test holds boarding shut until three are
 * queued and then follows a single ride, the other counts rides by the changes of
 * CanPickUpVisitors.
 */
#include <gtest/gtest.h>

#include "park/AttractionPark.h"
#include "park/buildings/BuildingComponent.h"
#include "park/carousel/CarouselBuildingInfo.h"
#include "park/characters/CharacterInfo.h"

namespace {

struct CarouselTest : AttractionPark {
    CarouselBuildingInfo* carousel = nullptr;
    std::vector<double> gotOff;
    Subscriptions watching;

    void OpenPark(int visitors, float rideSeconds) {
        const auto complete = [](StationInfo& spot) {
            CarouselStationInfo& seat = spot.Owner().Add<CarouselStationInfo>();
            Object& hub = spot.Owner().AddChild("Hub");
            seat.RotatingPoint = hub;
            // One object is both rocket and seat. It hangs below the hub, so it goes round when
            // the hub turns.
            seat.Rocket = seat.SitPoint = hub.AddChild("Rocket");
        };
        const BuildingInfo& building = BuildFor(visitors,
                                                {.type = StationType::Carousel,
                                                 .level = 100,
                                                 .spots = 4,
                                                 .isServed = false,
                                                 .isRepeatable = false,
                                                 .spot = complete},
                                                rideSeconds);
        carousel = &building.Owner().Add<CarouselBuildingInfo>();
        Open();
        for (StationInfo* seat : building.Stations)
            watching.Add(seat->VisitorServed.Subscribe([this](VisitorInfo*) { gotOff.push_back(Now()); }));
    }
    // This also holds while a test itself keeps boarding shut and nobody has been sent, so a test
    // must first see VisitorsSend above 0 before it waits for this.
    bool IsRiding() const { return !carousel->CanPickUpVisitors.Get() && carousel->VisitorsSend == 0; }
};

TEST_F(CarouselTest, ThreeRideAndGetOffOneAfterTheOther) {
    OpenPark(3, 15);
    carousel->CanPickUpVisitors.Set(false); // until all three are there
    ASSERT_GE(Until([&] { return carousel->Queue->Queue.Count() == 3; }), 0);
    carousel->CanPickUpVisitors.Set(true);
    Pass(0.5);
    ASSERT_EQ(carousel->VisitorsSend, 3);

    ASSERT_GE(Until([&] { return IsRiding(); }), 0);
    const double began = Now();
    const Object& hub = *carousel->Stations[0]->RotatingPoint;
    float turned = 0, angle = AnglesOf(hub.Rotation()).y;
    // The limit of 20 s ends the loop if nobody gets off; the checks below then fail.
    while (gotOff.empty() && Now() - began < 20) {
        Pass(Step);
        LookAtPark();
        const float now = AnglesOf(hub.Rotation()).y;
        // The remainder folds a jump across the full circle into the short way: from 2 to 358
        // degrees counts as -4, not 356. The exchange returns the former angle and stores the new
        // one for the next step.
        turned += std::remainder(now - std::exchange(angle, now), 360.f);
    }
    EXPECT_NEAR(Now() - began, 15, 2 * Step);
    // 7.5 turns in 15 s are half a turn a second, in the negative direction.
    EXPECT_NEAR(turned / 360, -7.5, 0.01);

    ASSERT_GE(Until([&] { return carousel->CanPickUpVisitors.Get(); }), 0);
    ASSERT_EQ(gotOff.size(), 3u);
    EXPECT_NEAR(gotOff[1] - gotOff[0], 0.5, Step);
    EXPECT_NEAR(gotOff[2] - gotOff[1], 0.5, Step);
    // The last of the three leaves 1 s after the first, so boarding opens again about 1.5 s after
    // the carousel is empty.
    EXPECT_NEAR(Now() - gotOff[0], 2.5, 4 * Step);
}

TEST_F(CarouselTest, OneEmployeeKeepsItGoing) {
    OpenPark(8, 4);
    int rides = 0;
    // Only a change to true adds 1, so a ride counts once, when boarding opens again.
    watching.Add(carousel->CanPickUpVisitors.SubscribeChanges([&](bool isOpen) { rides += isOpen; }));
    EXPECT_GE(Until([&] { return rides == 10; }, 600), 0) << "stopped after " << rides;
    EXPECT_EQ(Infos<EmployeeInfo>().size(), 1u);
    EXPECT_GE(gotOff.size(), 10u);
}

} // namespace
