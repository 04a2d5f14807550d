/*
 * Walks one guest over a lawn and checks what is reported on the way. A raised SetTarget sets the
 * guest going, OnCanRotate and OnPointReached add "turn " and "there " to story, and Told() hands
 * the story over. The rules SCharacterWalk and SCharacterRotate are added to the scene before the
 * guest appears.
 */
#include <gtest/gtest.h>

#include "core/Process.h"
#include "engine/world/navigation/Ground.h"
#include "park/walking/SCharacterRotate.h"
#include "park/walking/SCharacterWalk.h"

namespace {

struct WalkingTest : testing::Test {
    Process process{testing::TempDir()};
    Scene& scene = process.scenes.Add("Park");
    WalkableInfo* info = nullptr;
    std::string story;

    WalkingTest() {
        process.park.Begin(scene.life.Token());
        scene.container.Make<Navigation>();
        Object& lawn = scene.Root().AddChild("Lawn", false);
        lawn.Add<Walkable>()._size = {60, 60};
        lawn.SetActive(true);
        Object& rules = scene.Root().AddChild("Rules");
        rules.Add<SCharacterWalk>();
        rules.Add<SCharacterRotate>();

        Object& guest = scene.Root().AddChild("Guest", false);
        info = &guest.Add<WalkableInfo>();
        info->Agent = &guest.Add<Walker>();
        info->Trail = &guest.AddChild("Trail", false);
        info->BaseSpeed.Set(4);
        // Subscribed while the guest is still inactive; otherwise the arrival reported on its
        // appearance would go unheard.
        info->OnPointReached.Subscribe([this] { story += "there "; }).ForGood();
        info->OnCanRotate.Subscribe([this] { story += "turn "; }).ForGood();
        guest.SetActive(true);
    }
    void Run(int steps) {
        for (int i = 0; i < steps; ++i) process.scenes.Step();
    }
    // Empties the story as it returns it, so each check sees only what happened since the last
    // one.
    std::string Told() { return std::exchange(story, {}); }
};

TEST_F(WalkingTest, ReportsTheTurnAndThenTheArrival) {
    EXPECT_EQ(Told(), "there "); // once, when it appears
    info->SetTarget.Raise({0, 0, 8});
    // 8 units at 4 a second need about 2 s, so after 30 steps the guest is still under way, and
    // 120 more bring it there.
    Run(30);
    EXPECT_TRUE(info->IsWalking.Get());
    EXPECT_EQ(Told(), "");
    Run(120);
    EXPECT_FALSE(info->IsWalking.Get());
    EXPECT_EQ(Told(), "turn there ");
    info->SetTarget.Raise({0, 0, 8.5f}); // almost there already
    Run(20);
    EXPECT_EQ(Told(), "turn there ");
}

TEST_F(WalkingTest, ANewTargetOnTheWayReplacesTheOldOne) {
    Told();
    info->SetTarget.Raise({0, 0, 8});
    Run(60);
    info->SetTarget.Raise({8, 0, 0});
    Run(300);
    // The given-up target reports no arrival, and the change of way adds no turn.
    EXPECT_EQ(Told(), "there ");
    EXPECT_LT(FlatDistance(info->Owner().Position(), {8, 0, 0}), 0.1f);
}

TEST_F(WalkingTest, WhoIsSentOnFromItsArrivalGoesOn) {
    // The new target is raised from within the arrival signal, and must not be undone when the
    // rest of the arrival is handled. SubscribeOnce keeps the second arrival from sending the
    // guest on again.
    const Subscription sendOn = info->OnPointReached.SubscribeOnce([this] { info->SetTarget.Raise({5, 0, 5}); });
    info->SetTarget.Raise({0, 0, 5});
    Run(300);
    EXPECT_LT(FlatDistance(info->Owner().Position(), {5, 0, 5}), 0.1f);
}

TEST_F(WalkingTest, ATapMakesItFasterAtOnce) {
    info->SetTarget.Raise({0, 0, 20});
    Run(60);
    info->TapSpeedMultiplier.Set(1.5f);
    // 4 * 1.5 = 6, and no step has run since Set, so the change reaches the walker directly.
    EXPECT_EQ(info->Agent->_speed, 6);
    EXPECT_EQ(info->Agent->_acceleration, 30);
    EXPECT_TRUE(info->Trail->IsActive());
    info->TapSpeedMultiplier.Set(1);
    EXPECT_FALSE(info->Trail->IsActive());
}

} // namespace
