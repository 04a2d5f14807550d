#include <gtest/gtest.h>

#include "core/Process.h"
#include "engine/motion/BezierPath.h"
#include "engine/world/models/Model.h"
#include "park/slides/SlideGenerator.h"

TEST(SlideGeneratorTest, TheSlideRunsWhereVisitorsRide) {
    Process process(SPLASHVALE_SOURCE_ASSETS);
    Object& lane = process.scenes.Add("Park").Root().AddChild("Lane", false);
    lane.SetLocalPosition({5, 0, 0});
    BezierPath& path = lane.AddChild("Ride").Add<BezierPath>();
    path._points = {{0, 6, 10}, {0, 1, 0}};
    const Model& model = lane.Add<Model>();
    SlideGenerator& slide = lane.Add<SlideGenerator>();
    slide._path = path;
    slide._slide.color = slide._slide.inside = slide._slide.rim = Paint{{{"white"}}, ""};
    lane.SetActive(true);

    const Mesh::Box bounds = model.Shown()->Bounds();
    EXPECT_NEAR(bounds.low.x, -1, 0.01); // its radius
    EXPECT_NEAR(bounds.high.x, 1, 0.01);
    EXPECT_NEAR(bounds.low.y, 1, 0.1);
    EXPECT_NEAR(bounds.high.z - bounds.low.z, 10, 1);
    EXPECT_FALSE(model.Shown()->water.empty());
}
