/*
 * Checks how places in the world and on the screen map onto each other, then how one camera takes
 * over the place and field of view of virtual cameras. The fixture builds a scene with a single
 * real camera, turned about all three axes. Tests add views and give them priorities, but nothing
 * moves until Run steps the scenes; then the brain on the camera's object goes over to the view
 * with the higher priority.
 */
#include "engine/world/camera/Camera.h"

#include <gtest/gtest.h>

#include "core/Process.h"
#include "engine/world/camera/CameraBrain.h"

namespace {

struct CameraTest : testing::Test {
    Process process{"."};
    Scene& scene = process.scenes.Add("Street");
    Object& eye = scene.Root().AddChild("Camera");
    Camera& camera = eye.Add<Camera>();

    CameraTest() {
        eye.SetLocalPosition({3, 6, -20});
        eye.SetLocalRotation(Turned({25, 40, 5}));
    }
    // A step is a sixtieth of a second and the count is rounded, so Run(0.02) is 1.2 steps and
    // makes just one.
    void Run(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) process.scenes.Step();
    }
    VirtualCamera& AddVirtual(Vec3 place, float fieldOfView) {
        Object& object = scene.Root().AddChild("Virtual");
        object.SetLocalPosition(place);
        auto& made = object.Add<VirtualCamera>();
        made._fieldOfView = fieldOfView;
        return made;
    }
    Vec3 InWorld(Vec3 fromCamera) const { return eye.Position() + eye.Rotation() * fromCamera; }
};

TEST_F(CameraTest, AFingerTouchesWhatShowsUnderItWithAndWithoutPerspective) {
    for (const float fieldOfView : {0.f, 30.f, 75.f})
        for (const Vec2 screen : {Vec2(720, 1280), Vec2(2560, 1080)})
            for (const Vec3 fromCamera : {Vec3(0, 0, 1), Vec3(-4, 3, 12), Vec3(10, -8, 150)}) {
                camera._fieldOfView = fieldOfView;
                process.screen.Size.Set(screen);
                const Vec3 thing = InWorld(fromCamera);
                const Ray ray = camera.ScreenToRay(camera.WorldToScreen(thing));
                // The point of the ray nearest to the thing. This needs a direction of length 1.
                const Vec3 reached = ray.from + ray.direction * glm::dot(thing - ray.from, ray.direction);
                EXPECT_LT(glm::distance(reached, thing), 0.01f)
                    << fieldOfView << ' ' << screen.x << ' ' << fromCamera.z;
            }
}

TEST_F(CameraTest, AFingerTouchesTheGroundThatShowsUnderItWhereTheWorldBends) {
    camera._fieldOfView = 55;
    camera._bend = 0.003f;
    for (const Vec3 ground : {Vec3(3, 0, -12), Vec3(0, 0, 4), Vec3(20, 0, 10)}) {
        const Ray ray = camera.ScreenToRay(camera.WorldToScreen(ground));
        // Only the picture is bent, so the ray has to lead to the true place of the ground, at its
        // plain distance.
        EXPECT_LT(glm::distance(ray.from + ray.direction * glm::distance(ray.from, ground), ground), 0.01f) << ground.z;
    }
    // 20 up and 30 ahead is about 34 degrees above the middle of the view, more than the tilt of
    // 25, so the ray still has to rise.
    const Ray sky = camera.ScreenToRay(camera.WorldToScreen(InWorld({0, 20, 30})));
    EXPECT_GT(sky.direction.y, 0);
}

TEST_F(CameraTest, TheFieldOfViewReachesFromTheLowerToTheUpperEdge) {
    camera._fieldOfView = 90;
    for (const Vec2 screen : {Vec2(720, 1280), Vec2(2560, 1080)}) {
        process.screen.Size.Set(screen);
        // Half of 90 degrees is 45, where height equals depth: 7 up at a depth of 7 is the upper
        // edge. Sideways the edge lies at that height times the aspect.
        EXPECT_NEAR(camera.WorldToScreen(InWorld({0, 7, 7})).y, screen.y, 0.1);
        EXPECT_NEAR(camera.WorldToScreen(InWorld({0, -7, 7})).y, 0, 0.1);
        EXPECT_NEAR(camera.WorldToScreen(InWorld({7 * camera.Aspect(), 0, 7})).x, screen.x, 0.1);
    }
}

TEST_F(CameraTest, WhatLiesBehindItIsOffTheScreenOnItsOwnSide) {
    camera._fieldOfView = 60;
    const Vec2 size = process.screen.Size.Get();
    const auto seen = [&](Vec3 fromCamera) { return camera.WorldToScreen(InWorld(fromCamera)); };
    // Dividing by the negative depth alone would swap the sides and put this point on the left.
    EXPECT_GT(seen({1, 0, -5}).x, size.x * 2);
    EXPECT_LT(seen({-1, 0, -5}).x, -size.x);
    EXPECT_GT(seen({0, 3, -0.01f}).y, size.y * 2);
    // At depth 0 there is nothing to divide by, and straight behind there is no side to choose,
    // yet the answer has to be finite and far off.
    for (const Vec3 place : {Vec3(0), Vec3(0, 0, -9), Vec3(0.001f, 0, 0)}) {
        const Vec2 at = seen(place);
        EXPECT_TRUE(std::isfinite(at.x) && std::isfinite(at.y));
        EXPECT_GT(glm::distance(at, size * 0.5f), size.x * 2);
    }
}

TEST_F(CameraTest, AnotherViewTakesOverInTheGivenTime) {
    eye.Add<CameraBrain>()._blendTime = 0.5f;
    VirtualCamera& fight = AddVirtual({0, 0, 0}, 40);
    VirtualCamera& result = AddVirtual({10, 0, 0}, 60);
    VirtualCamera& map = AddVirtual({30, 0, 0}, 0);
    fight.SetPriority(1);
    Run(0.1);
    EXPECT_EQ(eye.Position().x, 0); // the first one is simply there

    result.SetPriority(2);
    // 15 of the 30 steps of the blend: halfway from 0 to 10 and from 40 to 60.
    Run(0.25);
    EXPECT_NEAR(eye.Position().x, 5, 0.5);
    EXPECT_NEAR(camera._fieldOfView, 50, 1);
    Run(0.3);
    EXPECT_EQ(eye.Position().x, 10);
    EXPECT_EQ(camera._fieldOfView, 60);

    map.SetPriority(3); // there is nothing between a view with and one without perspective
    Run(0.02);
    EXPECT_EQ(eye.Position().x, 30);
    EXPECT_FALSE(camera.HasPerspective());
}

// Is about to leave the view of a building, which asks for it to be done slowly.
struct SlowlyLeftViewTest : CameraTest {
    CameraBrain& brain = eye.Add<CameraBrain>();
    VirtualCamera& building = AddVirtual({0, 0, 0}, 0);
    VirtualCamera& park = AddVirtual({10, 0, 0}, 0);

    SlowlyLeftViewTest() {
        brain._slowlyFrom = building;
        building.SetPriority(1);
        Run(0.1);
        // No step follows, so a test can still set the blend time before the change begins.
        park.SetPriority(2);
    }
};

TEST_F(SlowlyLeftViewTest, HardlyMovesAtFirst) {
    brain._blendTime = 0.5f;
    // After 0.4 of 0.5 seconds a steady blend would be at 8; this one has not even reached 0.5.
    Run(0.4);
    EXPECT_LT(eye.Position().x, 0.5);
    Run(0.65);
    EXPECT_EQ(eye.Position().x, 10);

    building.SetPriority(3); // back there it goes as fast as to any other
    Run(0.55);
    EXPECT_EQ(eye.Position().x, 0);
}

TEST_F(SlowlyLeftViewTest, IsLeftAtOnceWhenTheNextOneIsMoved) {
    Run(0.1);
    EXPECT_EQ(eye.Position().x, 0);
    // Moving the waiting view ends the slow start, and the camera arrives at the new place, not at
    // the old 10.
    park.Owner().SetPosition({12, 0, 0});
    Run(0.45);
    EXPECT_EQ(eye.Position().x, 12);
}

TEST_F(CameraTest, ShakesSmoothlyAndNoFartherThanItMay) {
    eye.Add<CameraBrain>();
    VirtualCamera& run = AddVirtual({0, 0, 0}, 60);
    // With the amplitude of 2 these double to the limits checked below: 0.4 sideways, 0.2 up and 4
    // degrees of roll.
    run._shake = {{0.2f, 0.1f, 0}, {0, 0, 2}, 1};
    run._shakeAmplitude = 2;
    Vec3 low(0), high(0), last(0);
    for (int i = 0; i < 600; ++i) {
        Run(1 / 60.);
        const Vec3 now = eye.Position();
        if (i > 0) EXPECT_LT(glm::distance(now, last), 0.1f);
        EXPECT_LE(std::abs(AnglesOf(eye.Rotation()).z), 4.01f);
        low = glm::min(low, now);
        high = glm::max(high, now);
        last = now;
    }
    EXPECT_GT(high.x - low.x, 0.5f);
    EXPECT_LE(std::max(high.x, -low.x), 0.4f);
    EXPECT_LE(std::max(high.y, -low.y), 0.2f);

    run._shakeAmplitude = 0;
    Run(0.1);
    EXPECT_EQ(eye.Position(), Vec3(0));
}

} // namespace
