/*
 * Checks a path laid along given points and asked for a place by distance or by part of its
 * length. The points are local to the path's object, while the answers are in the world. Past the
 * ends a query stops there or, with PathEnd::Loop, wraps around.
 */
#include "engine/motion/BezierPath.h"

#include <gtest/gtest.h>

#include <numbers>

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"

namespace {

struct BezierPathTest : testing::Test {
    Clock clock;
    Container process;
    Scene scene{"Park", clock, &process};
    Object& queue = scene.Root().AddChild("Queue");
    BezierPath& path = queue.Add<BezierPath>();
};

void ExpectNear(Vec3 a, Vec3 b, float within = 1e-3f) {
    EXPECT_LT(glm::distance(a, b), within) << a.x << " " << a.y << " " << a.z;
}

TEST_F(BezierPathTest, StopsOrLoopsBeyondItsEnds) {
    path.SetPoints({{0, 0, 0}, {5, 0, 0}, {20, 0, 0}});
    EXPECT_NEAR(path.Length(), 20, 1e-4);
    ExpectNear(path.AtDistance(4).point, {4, 0, 0});
    ExpectNear(path.AtDistance(23).point, {20, 0, 0});
    ExpectNear(path.AtDistance(23, PathEnd::Loop).point, {3, 0, 0});
    // Wraps to 0.75 of 20, which is 15.
    ExpectNear(path.AtPart(-0.25f, PathEnd::Loop).point, {15, 0, 0});
    ExpectNear(path.AtPart(0.5f).direction, {1, 0, 0});
    ExpectNear(path.AtPart(0.5f).Rotation() * Vec3(0, 0, 1), {1, 0, 0});
}

TEST_F(BezierPathTest, FollowsItsObject) {
    path.SetPoints({{0, 0, 0}, {0, 0, 10}});
    ExpectNear(path.AtDistance(2).point, {0, 0, 2});
    queue.SetLocalPosition({3, 0, 0});
    queue.SetLocalRotation(Turned({0, 90, 0}));
    // The turn takes z to x, so 2 along the path becomes (2, 0, 0), and the object's place adds 3.
    ExpectNear(path.AtDistance(2).point, {5, 0, 0});
}

TEST_F(BezierPathTest, EqualDistancesAreEqualOnACurve) {
    path._isClosed = true;
    path.SetPoints({{4, 0, 0}, {0, 0, 4}, {-4, 0, 0}, {0, 0, -4}});
    // This is the length of a circle of radius 4; a curve through four points just comes near it,
    // hence the wide margin.
    EXPECT_NEAR(path.Length(), 8 * std::numbers::pi, 1);
    const float step = path.Length() / 40;
    for (int i = 0; i < 40; ++i) {
        const PathPose here = path.AtDistance(step * static_cast<float>(i));
        EXPECT_NEAR(glm::distance(here.point, path.AtDistance(step * static_cast<float>(i + 1)).point), step, 0.02f);
        ExpectNear(here.normal, {0, 1, 0});
    }
}

TEST_F(BezierPathTest, AnUprightPartKeepsItsNormal) {
    path._roundness = 0;
    // On the ladder the direction is parallel to up, so up cannot give a normal there.
    path.SetPoints({{0, 0, 0}, {0, 5, 0}, {0, 5, 5}}); // a ladder, then the platform
    ExpectNear(path.AtDistance(2).direction, {0, 1, 0});
    ExpectNear(path.AtDistance(2).normal, {0, 0, -1}); // as who climbs leans back to step onto the platform
}

TEST_F(BezierPathTest, WithoutPointsItIsAPlace) {
    queue.SetLocalPosition({1, 2, 3});
    EXPECT_EQ(path.Length(), 0);
    // With a length of 0 there is nothing to wrap around in, so Loop must not divide by it.
    ExpectNear(path.AtPart(0.5f, PathEnd::Loop).point, {1, 2, 3});
}

} // namespace
