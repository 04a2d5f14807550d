#include <gtest/gtest.h>

#include "engine/motion/Animator.h"
#include "park/characters/CharacterInfo.h"
#include "park/photozone/SPhotozoneStation.h"
#include "support/TestPark.h"

namespace {

struct PhotozoneTest : testing::Test, TestPark {};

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
    for (int visit = 0; visit < 2; ++visit) {
        ASSERT_GE(Until([&] { return photo.Flashing.has_value(); }), 0);
        Pass(1);
        const VisitorInfo& visitor = *building.Stations[0]->CurrentVisitor;
        const Animator& body = *visitor.Owner().FindBelow<Animator>();
        EXPECT_EQ(body.State(), "Photozone");
        EXPECT_EQ(body.Get("PhotozoneIndex"), 3);
        ASSERT_GE(Until([&] { return !photo.Flashing; }), 0);
        Pass(0.5);
        EXPECT_EQ(body.State(), "Walk");
    }
}

} // namespace
