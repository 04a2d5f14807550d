/*
 * Sets up a particle system, lets time run and asks what it shows. The object starts switched off,
 * so a test can fill in the fields before activating it, which starts the throwing. Show lists the
 * particles of the present moment, and the result must not depend on how often it was called.
 * Ranges with equal ends, such as Vec2(5), keep chance out of the numbers.
 */
#include "engine/world/particles/ParticleSystem.h"

#include <gtest/gtest.h>

#include "core/Process.h"

namespace {

struct ParticleSystemTest : testing::Test {
    Process process{"."};
    Scene& scene = process.scenes.Add("Park");
    Object& object = scene.Root().AddChild("Effect", false);
    ParticleSystem& system = object.Add<ParticleSystem>();

    void Run(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) process.scenes.Step();
    }
    std::size_t InTheAir() {
        std::vector<ShownParticle> all;
        system.Show(all);
        return all.size();
    }
};

TEST_F(ParticleSystemTest, ThrowsAtItsRateWhetherSomebodyLooksOftenOrSeldom) {
    system._rate = 10;
    system._lifetime = Vec2(5);
    system._bursts = {{0.5f, 4}};
    object.SetActive(true);
    Run(0.25);
    EXPECT_EQ(InTheAir(), 3); // at 0, 0.1 and 0.2
    Run(3);
    // Ten at its rate and four from the burst, none of them 5 seconds old yet.
    EXPECT_EQ(InTheAir(), 14);
}

TEST_F(ParticleSystemTest, KnowsWhenItIsOverThoughNobodyLooked) {
    system._startDelay = 1;
    system._duration = 2;
    // It throws from 1 to 3 and the longest life is 1.5, so all is over at 4.5. The checks come at
    // 2.9, 4.4 and 4.6.
    system._lifetime = Vec2(0.5f, 1.5f);
    object.SetActive(true);
    Run(2.9);
    EXPECT_TRUE(system.IsThrowing());
    Run(1.5);
    EXPECT_FALSE(system.IsThrowing());
    EXPECT_TRUE(system.IsAlive());
    Run(0.2);
    EXPECT_FALSE(system.IsAlive());
}

TEST_F(ParticleSystemTest, StopLeavesWhatIsInTheAirAndClearTakesIt) {
    system._loop = true;
    system._rate = 10;
    object.SetActive(true);
    Run(0.35);
    system.Stop();
    Run(0.5);
    // Thrown at 0, 0.1, 0.2 and 0.3.
    EXPECT_EQ(InTheAir(), 4);
    EXPECT_TRUE(system.IsAlive());
    system.Clear();
    EXPECT_EQ(InTheAir(), 0);
    EXPECT_FALSE(system.IsAlive());
}

TEST_F(ParticleSystemTest, FliesInABowWhateverItsDrag) {
    system._bursts = {{0, 1}};
    system._lifetime = Vec2(10);
    system._coneAngle = 0;
    system._extent = Vec3(0);
    system._speed = Vec2(10);
    system._gravity = 10;
    // Heights after 2 seconds: without drag 10 * 2 - 10 * 2 * 2 / 2 = 0, with a little nearly the
    // same, and with much it soon sinks at just 10 / 100 = 0.1 a second.
    for (const auto& [drag, height] : {std::pair{0.f, 0.f}, {0.01f, -0.07f}, {100.f, -0.09f}}) {
        system._drag = drag;
        object.SetActive(true);
        Run(2);
        std::vector<ShownParticle> all;
        system.Show(all);
        ASSERT_EQ(all.size(), 1);
        EXPECT_NEAR(all[0].place.y, height, 0.02) << drag;
        // Switching off and on again throws a new particle for the next drag.
        object.SetActive(false);
    }
}

TEST_F(ParticleSystemTest, LeavesARingOnlyWhereItCameDown) {
    system._bursts = {{0, 1}};
    system._lifetime = Vec2(3);
    system._extent = Vec3(0);
    system._speed = Vec2(10);
    system._coneAngle = 0;
    system._gravity = 10;
    system._leavesRings = true;
    object.SetActive(true);
    // Thrown up at 10 against a gravity of 10, it is back after 2 seconds: still a drop at 1.9, a
    // ring at 2.4.
    for (const auto& [seconds, look] : {std::pair{1.9, ParticleLook::Drop}, {0.5, ParticleLook::Ring}}) {
        Run(seconds);
        std::vector<ShownParticle> all;
        system.Show(all);
        ASSERT_EQ(all.size(), 1);
        EXPECT_EQ(all[0].look, look);
    }
}

TEST_F(ParticleSystemTest, FluttersDownAtTheSpeedThatSuitsItsSize) {
    system._bursts = {{0, 1}};
    system._lifetime = Vec2(10);
    system._extent = Vec3(0);
    system._speed = Vec2(0);
    system._drag = 100;
    system._halfWidth = Vec2(0.5f);
    system._flutter = Vec2(4);
    object.SetActive(true);
    Run(3);
    std::vector<ShownParticle> all;
    system.Show(all);
    ASSERT_EQ(all.size(), 1);
    EXPECT_NEAR(all[0].place.y, -6, 0.1);
}

} // namespace
