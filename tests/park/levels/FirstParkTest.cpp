/*
 * Checks the look of the park and its people: what has to be drawn, where the camera opens, poses,
 * and that looking has no effect on the play. Some tests run a whole GrownPark; the others put
 * single templates into the fixture's empty scene with Add. Poses and tweens are not up to date by
 * themselves here, so TakePose or Show has to come before a position is read.
 */
#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "core/Process.h"
#include "core/stats/LevelStats.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ShownMotion.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/visitors/VisitorInfo.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"

namespace {

struct FirstParkTest : testing::Test {
    // The process has to stay above scene, which is made from it.
    Process process{SPLASHVALE_SOURCE_ASSETS};
    Scene& scene = process.scenes.Add("Park");

    Object& Add(const std::string& name) {
        Object& made = process.templates.Instantiate(name, scene.Root());
        made.SetActive(true);
        return made;
    }
};

// A phone draws about 100,000 triangles; the park needs some left for its guests.
TEST_F(FirstParkTest, AllItShowsCanBeDrawn) {
    const GrownPark park(1, 0);
    std::size_t triangles = 0;
    // Models that show nothing at the moment give null and count for nothing. The limit of 95,000
    // leaves about 5,000 of the phone's triangles for guests.
    for (const Model* model : park.CurrentLevel().In().All<Model>())
        if (model->Shown()) triangles += model->Shown()->Triangles();
    EXPECT_LT(triangles, 95000);
}

TEST_F(FirstParkTest, OpensWithTheViewOfItsNewestZone) {
    GrownPark park(1, 0);
    park.game->process.container.Get<PrefsManager>().SetInt("RewardedStarsLevel", 99);
    park.Run(1);
    park.Start();
    park.Run(10);
    const MCamera& camera = park.CurrentLevel().In().container.Get<MCamera>();
    const auto& newest = park.CurrentLevel().LevelProgression()->_buildingUnlockDatas.back().CameraMovementBoundaries;
    // The default position goes through the same clamping as the camera's target, since the camera
    // may not be able to reach the position itself.
    const Vec3 expected = camera.CameraMover().ClampTarget(newest->DefaultPosition->Position());
    EXPECT_LT(glm::distance(camera.MainCamera().Owner().Position(), expected), 1);
}

TEST_F(FirstParkTest, EverybodyIsDressed) {
    for (const std::string& name : process.templates.NamesIn("characters")) {
        auto* figure = Add(name).Find<Figure>();
        figure->TakePose();
        EXPECT_GE(figure->parts.size(), 7) << name;
        // The fourth column of the matrix is the position, so the first part must be between 0.6
        // and 1.2 high.
        EXPECT_NEAR(figure->parts.front().place[3].y, 0.9, 0.3) << name; // the head or its hair, also of a child
    }
}

TEST_F(FirstParkTest, TheFerrisWheelTurnsWithItsCabinsUpright) {
    GrownPark park(1, 40);
    const Object& cabin = *park.CurrentLevel().Owner().FindNamed("FerrisWheel")->FindPath("Spots/1/Cabin");
    const float before = cabin.Position().y;
    Tweens& motion = park.CurrentLevel().In().container.Get<Tweens>();
    // Gives up after 600 * 0.5 = 300 s, and stops earlier once the cabin has risen or sunk by more
    // than 1.
    for (int i = 0; i < 600 && std::abs(cabin.Position().y - before) < 1; ++i) {
        park.Run(0.5);
        motion.Show(); // it only turns for who looks
    }
    EXPECT_GT(std::abs(cabin.Position().y - before), 1);
    // The cabin's own upward direction may lean by about 8 degrees at most. Read after the wheel
    // has moved, as a cabin at rest would prove nothing.
    EXPECT_GT((cabin.Rotation() * Vec3(0, 1, 0)).y, 0.99f);
}

// People step aside, hop and lean where they are seen; their ways and what they pay stay the same.
TEST_F(FirstParkTest, WhoLooksAtTheParkChangesNothingInIt) {
    // Plays one minute, 1200 runs of 0.05 s, with or without somebody looking. Both parks are made
    // alike, so any difference in the result comes from the looking.
    const auto play = [](bool isSeen) {
        GrownPark park(1, 40);
        Scene& scene = park.CurrentLevel().In();
        for (int i = 0; i < 60 * 20; ++i) {
            park.Run(0.05);
            if (!isSeen) continue;
            scene.container.Get<Tweens>().Show();
            const auto& motions = scene.All<ShownMotion>(); // riders come with some of their own
            // The size is read anew in each round, because the list may grow while a motion is
            // shown.
            for (std::size_t m = 0; m < motions.size(); ++m) motions[m]->Show(park.game->process.clock.GameTime());
        }
        // The money comes first, then the places of the guests who walk by themselves. The lists
        // are compared exactly, so the number and order of these guests must agree too.
        std::vector<double> found{park.game->process.container.Get<LevelStats>().Money.Get()};
        for (const VisitorInfo* visitor : park.game->process.infos.OfType<VisitorInfo>())
            if (visitor->CharacterInfo->WalkableComponent->Agent->IsActive()) // slides move their guests for who looks
                found.push_back(static_cast<double>(visitor->Owner().Position().x));
        return found;
    };
    EXPECT_EQ(play(true), play(false));
}

TEST_F(FirstParkTest, WhatAGuestHoldsGoesAlongWithTheHand) {
    Object& guest = Add("characters/guests/Ben");
    const Object& hand = *guest.FindPath("InRightHand");
    // The hand gets its place from the pose, so the pose is taken before each of the two readings;
    // otherwise the second would still find the hand where it was.
    guest.Find<Figure>()->TakePose();
    const float low = hand.Position().y;
    guest.Find<Animator>()->Play("Waving");
    for (int i = 0; i < 30; ++i) process.scenes.Step();
    guest.Find<Figure>()->TakePose();
    EXPECT_GT(hand.Position().y, low + 0.3f);
}

} // namespace
