/*
 * Sends a visitor along path pieces and checks the order, the poses, the signals and the reset.
 * Go() queues a piece on the one shared path, and Run() steps the scenes at 60 steps a second.
 * SlideCompleted counts finished slides, and the complete callback counts ends of the whole way.
 */
#include <gtest/gtest.h>

#include "core/Process.h"
#include "engine/motion/Animator.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/WalkableInfo.h"
#include "park/walking/PathMovementModule.h"

namespace {

struct PathMovementTest : testing::Test {
    Process process{SPLASHVALE_SOURCE_ASSETS};
    Scene& scene = process.scenes.Add("Park");
    BezierPath* path = nullptr; // 8 units straight ahead
    PathMovementModule* visitor = nullptr;
    Animator* body = nullptr;
    int slides = 0, ends = 0;

    PathMovementTest() {
        scene.container.Make<Tweens>(process.clock);
        path = &scene.Root().AddChild("Path").Add<BezierPath>();
        path->SetPoints({{0, 0, 0}, {0, 0, 8}});
        // Created inactive, so all its parts are in place before any of them wakes.
        Object& object = scene.Root().AddChild("Visitor", false);
        body = &object.Add<Animator>();
        body->_controller = "Person";
        object.Add<WalkableInfo>();
        object.Add<CharacterAnimator>();
        visitor = &object.Add<PathMovementModule>();
        visitor->SlideCompleted.Subscribe([this] { ++slides; }).ForGood();
        object.SetActive(true);
    }
    void Go(PathTriggerType kind, float delay = 0) {
        PathMovementParameters piece;
        piece.Path = *path;
        piece.Trigger = kind;
        piece.Delay = delay;
        piece.UseOffsettingModule = true;
        // 8 units at speed 4 take 2 s for each piece, plus its delay.
        visitor->AddPath(piece, 4);
    }
    void Run(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) process.scenes.Step();
    }
};

TEST_F(PathMovementTest, TakesThePiecesOneAfterTheOther) {
    Go(PathTriggerType::Slide, 0.5f);
    Go(PathTriggerType::Slide);
    Go(PathTriggerType::Swim);
    visitor->SetCompleteCallback([this] { ++ends; });
    // The pieces end at 0.5 + 2 = 2.5 s, 4.5 s and 6.5 s. The runs stop at 2.4, 2.6 and 6.6 s,
    // just around these moments.
    Run(2.4);
    EXPECT_EQ(slides, 0);
    EXPECT_EQ(body->State(), "Slide");
    body->Play("Idle");
    Run(0.2);
    EXPECT_EQ(slides, 1);
    EXPECT_EQ(body->State(), "Idle"); // a second slide is no new pose
    Run(4);
    EXPECT_EQ(slides, 2);
    EXPECT_EQ(body->State(), "Swim");
    EXPECT_EQ(ends, 1);
}

TEST_F(PathMovementTest, OnAStraightSlideItStaysUprightAndOnTheLine) {
    Go(PathTriggerType::Slide);
    Run(1.5);
    visitor->MoveAlong();
    const Object& object = visitor->Owner();
    EXPECT_NEAR(object.Position().x, 0, 1e-4);
    // After 1.5 s the moving point is at 1.5 * 4 = 6, and the visitor trails it by less than 2.
    EXPECT_GT(object.Position().z, 4); // a little behind the moving point
    EXPECT_LT(object.Position().z, 6);
    EXPECT_NEAR((object.Rotation() * Vec3(0, 1, 0)).y, 1, 1e-4);
}

TEST_F(PathMovementTest, BackInThePoolItForgetsItsWay) {
    Go(PathTriggerType::Slide);
    Go(PathTriggerType::Swim);
    visitor->SetCompleteCallback([this] { ++ends; });
    Run(1);
    visitor->PoolReset();
    // The two pieces would have needed only 3 s more, so any way still remembered would have been
    // reported by now.
    Run(5);
    EXPECT_EQ(slides + ends, 0);
}

} // namespace
