#include <gtest/gtest.h>

#include "core/Process.h"
#include "engine/motion/BezierPath.h"
#include "engine/world/models/Model.h"
#include "park/slides/SlideGenerator.h"
#include "support/LogLines.h"

struct SlideGeneratorTest : testing::Test {
    Process process{SPLASHVALE_SOURCE_ASSETS};
    Object& lane = process.scenes.Add("Park").Root().AddChild("Lane", false);
    BezierPath& path = lane.AddChild("Ride").Add<BezierPath>();
    const Model& model = lane.Add<Model>();
    SlideGenerator& slide = lane.Add<SlideGenerator>();

    SlideGeneratorTest() {
        lane.SetLocalPosition({5, 0, 0});
        path._points = {{0, 6, 10}, {0, 1, 0}};
        slide._path = path;
        slide._meshSlice = {{{{-1, 0}, {0, 1}}, {{0, 0}, {0, 1}}, {{1, 0}, {0, 1}}}, {0, 1, 1, 2}};
    }
};

TEST_F(SlideGeneratorTest, TheSlideRunsWhereVisitorsRide) {
    lane.SetActive(true);
    const Mesh::Box bounds = model.Shown()->Bounds();
    EXPECT_NEAR(bounds.low.x, -1, 0.01);
    EXPECT_NEAR(bounds.high.x, 1, 0.01);
    EXPECT_NEAR(bounds.low.y, 1, 0.1);
    EXPECT_NEAR(bounds.high.z - bounds.low.z, 10, 1);
}

TEST_F(SlideGeneratorTest, ALineIsAStripBetweenEachTwoRows) {
    slide._segmentCount = 10;
    lane.SetActive(true);
    EXPECT_EQ(model.Shown()->solid.size(), 3u * 9 * 2 * 2);
    slide._assumeSoft = true; // the strip from 1 to 1 has no area
    slide.GenerateSlide();
    EXPECT_EQ(model.Shown()->solid.size(), 3u * 9 * 2 * 2);
    slide._meshSlice.LineIndices = {0, 1, 2};
    slide.GenerateSlide();
    EXPECT_EQ(model.Shown()->solid.size(), 3u * 9 * 2 * 2);
}

TEST_F(SlideGeneratorTest, RowsFollowThePathsLengthOrItsPoints) {
    path._points = {{0, 0, 10}, {0, 0, 9}, {0, 0, 0}};
    slide._segmentCount = 3;
    const auto middle = [this] { return model.Shown()->vertices[1].position.z; }; // of the first strip: the second row
    lane.SetActive(true);
    EXPECT_NEAR(middle(), 5, 0.1);
    slide._useLength = false;
    slide.GenerateSlide();
    EXPECT_NEAR(middle(), 9, 0.1);
}

TEST_F(SlideGeneratorTest, TheWaterFadesInAndOut) {
    slide._segmentCount = 6;
    slide._forwardLoops = 3;
    slide._backwardLoops = 2;
    lane.SetActive(true);
    std::map<float, float, std::greater<>> alphas; // by how high the row is
    for (const WaterVertex& corner : model.Shown()->water) alphas[std::round(corner.position.y * 10)] = corner.alpha;
    std::vector<float> rows;
    for (const auto& [height, alpha] : alphas) rows.push_back(alpha);
    EXPECT_EQ(rows, (std::vector<float>{0, 0.5f, 1, 1, 1, 0}));
}

TEST_F(SlideGeneratorTest, EndsStandWhereThePathEnds) {
    Object& end = lane.AddChild("End");
    slide._backSide = end;
    slide._backPositionOffset = {0, 0.5f, 0};
    slide._backAngleOffset = {0, 180, 0};
    lane.SetActive(true);
    EXPECT_NEAR(glm::distance(end.Position(), Vec3(5, 1.5f, 0)), 0, 1e-3);
    EXPECT_GT(ForwardOf(end.Rotation()).z, 0.8f); // back up
}

TEST_F(SlideGeneratorTest, WithoutASliceThereIsOnlyWater) {
    const LogLines log;
    slide._meshSlice = {};
    lane.SetActive(true);
    EXPECT_TRUE(log.Has("Mesh slice is not set!"));
    EXPECT_TRUE(model.Shown()->solid.empty());
    EXPECT_FALSE(model.Shown()->water.empty());
}
