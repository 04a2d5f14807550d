/*
 * Plays a park with a photo spot and checks the poses of the visitors, the change to another queue
 * and the spin of the skins. The spot is put together in the callback given to Build(), which adds
 * the components a finished building would bring. The configuration must be filled and the
 * buildings built before Open(). After that the tests wait with Until() for a state of the running
 * park instead of counting seconds.
 */
#include <gtest/gtest.h>

#include "engine/motion/Animator.h"
#include "engine/motion/BezierPath.h"
#include "engine/world/models/IdleMotion.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/photozone/PhotoZoneSkin.h"
#include "park/photozone/SPhotozoneStation.h"
#include "park/photozone/SharkSkin.h"
#include "park/skins/SkinController.h"
#include "park/skins/SkinsInfo.h"
#include "support/TestPark.h"

namespace {

struct PhotozoneTest : testing::Test, TestPark {
    PhotoZoneSkin* look = nullptr; // that gives the spot another queue

    // Builds a reception and a photo spot with a second queue beside the first, and returns the
    // spot's building. The look that owns the second queue is kept in the fixture, and a test
    // switches queues by calling Show() on it. Until then visitors line up in the queue the
    // station came with.
    BuildingInfo& BuildWithTwoQueues() {
        config._stationSequence.push_back(StationType::Photozone);
        config.LevelChains = {LevelChain{{StationType::Photozone}}};
        Build({.type = StationType::Reception, .at = {0, 0, -20}});
        return Build({.type = StationType::Photozone, .spot = [this](StationInfo& spot) {
                          Object& line = spot.Owner().Parent()->AddChild("OtherQueue");
                          line.Add<BezierPath>()._points = {{-4, 0, -4}, {-4, 0, -20}};
                          look = &spot.Owner().AddChild("Look").Add<PhotoZoneSkin>();
                          look->_station = spot;
                          look->_photozoneStation = spot.Owner().Add<PhotozoneStationInfo>();
                          look->_changeQueue = true;
                          look->_queue = line.Add<QueueInfo>();
                      }});
    }
};

TEST_F(PhotozoneTest, VisitorsPoseWhileTheCameraFlashes) {
    stats.VisitorAmount.Set(2);
    config._stationSequence.push_back(StationType::Photozone);
    config.LevelChains = {LevelChain{{StationType::Photozone}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}});
    const BuildingInfo& building = Build({.type = StationType::Photozone, .spot = [](StationInfo& spot) {
                                              spot.Owner().Add<PhotozoneStationInfo>().Type = PhotozoneType::Shark;
                                          }});
    Open();
    const PhotozoneStationInfo& photo = *building.Owner().FindBelow<PhotozoneStationInfo>();
    // The second round shows that flashing and pose start afresh for the next visit.
    for (int visit = 0; visit < 2; ++visit) {
        ASSERT_GE(Until([&] { return photo.Flashing.has_value(); }), 0);
        Pass(1);
        const VisitorInfo& visitor = *building.Stations[0]->CurrentVisitor;
        // Taken while the visitor is still at the spot. CurrentVisitor may be somebody else by the
        // time the walk is checked, but this reference stays with the one who posed.
        const Animator& body = *visitor.Owner().FindBelow<Animator>();
        EXPECT_EQ(body.State(), "Photozone");
        EXPECT_EQ(body.Get("PhotozoneIndex"), 3);
        ASSERT_GE(Until([&] { return !photo.Flashing; }), 0);
        Pass(0.5);
        EXPECT_EQ(body.State(), "Walk");
    }
}

TEST_F(PhotozoneTest, ALookCanGiveTheSpotAnotherQueue) {
    stats.VisitorAmount.Set(5);
    const BuildingInfo& building = BuildWithTwoQueues();
    Open();
    const StationInfo& spot = *building.Stations[0];
    const QueueInfo& first = *spot.QueueInfo;
    // Waits until somebody is being served and at least two more stand in line, so that the switch
    // has a real queue to move.
    ASSERT_GE(Until([&] { return spot.CurrentVisitor && first.Queue.Count() > 1; }), 0);
    look->Show(false);
    // Those who wait are moved at once, without a step of the park in between.
    EXPECT_TRUE(first.Queue.Empty());
    EXPECT_GT(look->_queue->Queue.Count(), 1u);
    int served = 0;
    // The subscription is held in a variable because it has to last through the wait below.
    const Subscription counting = spot.VisitorServed.Subscribe([&served](VisitorInfo*) { ++served; });
    // Five visitors cannot be served eight times unless some come again, so this also covers
    // arrivals after the switch. They must join the new queue, and the old one stays empty.
    EXPECT_GE(Until([&served] { return served == 8; }), 0) << "whoever was there, those who waited, and others";
    EXPECT_TRUE(first.Queue.Empty());
}

TEST_F(PhotozoneTest, TheSharkCalmsDownOnceItWasPaidFor) {
    config._stationSequence.push_back(StationType::Photozone);
    config._buildingsSkinsConfigs = {{StationType::Photozone, "config/skins/Photozone"}};
    // Keeps the looks by name so that the test can reach them after the building is done; the
    // callback fills it by reference.
    std::map<std::string, SharkSkin*> looks;
    Build({.type = StationType::Reception});
    const BuildingInfo& building =
        Build({.type = StationType::Photozone, .at = {20, 0, 0}, .spot = [&looks](StationInfo& spot) {
                   SkinsInfo& skins = spot.Owner().Add<SkinsInfo>();
                   auto& photo = spot.Owner().Add<PhotozoneStationInfo>();
                   for (const char* name : {"Mermaid", "Pirate", "Shark"}) { // the second is free
                       SharkSkin& look = spot.Owner().AddChild(name).Add<SharkSkin>();
                       look._station = spot;
                       look._photozoneStation = photo;
                       look._rotateAround = look.Owner().Add<IdleMotion>();
                       skins._skins[name] = looks[name] = &look;
                   }
               }});
    Open();
    Pass(0.1);
    SkinController& chosen = *building.BuildingComponent->SkinController;
    for (const auto& [index, name, speed] : {std::tuple(1, "Pirate", 270.f), std::tuple(2, "Shark", 100.f)}) {
        // A reference, not a copy, so both checks below read the spin as it is at that moment.
        const float& spin = looks.at(name)->_rotateAround->_spin.y;
        // A skin that is merely tried on spins at 270. Applying the shark slows it to 100, while
        // the pirate, which is free, keeps 270 in both cases.
        chosen.SetSkin(index, false);
        EXPECT_EQ(spin, 270) << name;
        chosen.ApplySkin(index);
        EXPECT_EQ(spin, speed) << name;
    }
}

TEST_F(PhotozoneTest, ASingleHelperDoesNotWaitForNobodyAtTheOtherQueue) {
    stats.VisitorAmount.Set(1);
    const BuildingInfo& building = BuildWithTwoQueues();
    Open();
    const StationInfo& spot = *building.Stations[0];
    // The switch comes while the only visitor is at the spot, so nobody else can be waiting in the
    // queue that takes over. Three more servings show that the work goes on between reception and
    // spot.
    ASSERT_GE(Until([&] { return spot.CurrentVisitor != nullptr; }), 0);
    look->Show(false);
    int served = 0;
    const Subscription counting = spot.VisitorServed.Subscribe([&served](VisitorInfo*) { ++served; });
    EXPECT_GE(Until([&served] { return served == 3; }), 0) << "the reception needs him, too";
}

} // namespace
