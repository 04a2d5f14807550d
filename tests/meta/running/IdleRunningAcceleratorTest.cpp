/*
 * Runs the speed curve of a dash in small time steps and adds up the distance from its multiplier,
 * then compares both with what the accelerator predicts. Time and distance are kept by the fixture
 * and go on across dashes unless a test resets them.
 */
#include "meta/running/IdleRunningAccelerator.h"

#include <gtest/gtest.h>

#include "meta/running/IdleRunningConfig.h"
#include "support/SavedGame.h"

namespace {

struct IdleRunningAcceleratorTest : testing::Test, SavedGame {
    const IdleRunningConfig config{process->templates};
    static constexpr float Speed = 4;
    IdleRunningAccelerator dash{config, Speed};
    float time = 0, distance = 0;

    void Pass(float seconds) {
        static constexpr float Step = 1.f / 600;
        // Ending half a step early keeps rounding of the summed floats from adding a step too
        // many.
        for (const float end = time + seconds - Step / 2; time < end; time += Step) {
            dash.Update(Step);
            distance += Speed * dash.SpeedMultiplier() * Step;
        }
    }
    // Moves in steps of 0.01 seconds, which is why the tests allow 0.011. The limit of 60 seconds
    // lets a dash that never ends fail instead of hanging.
    void PassToEnd() {
        bool hasEnded = false;
        Subscriptions ending;
        ending.Add(dash.AccelerationEndedCompletely.Subscribe([&] { hasEnded = true; }));
        while (!hasEnded && time < 60) Pass(0.01f);
    }
};

TEST_F(IdleRunningAcceleratorTest, ADashGoesUpOnAndDown) {
    EXPECT_NEAR(dash.GetPassedDistance(), 26.2, 1e-4);
    dash.Accelerate();
    PassToEnd();
    EXPECT_NEAR(time, 3.7, 0.011);
    EXPECT_NEAR(distance, 26.2, 0.1);
    EXPECT_EQ(dash.SpeedMultiplier(), 1);
}

TEST_F(IdleRunningAcceleratorTest, AnotherOneGoesOnFromTheSpeedThatThereIs) {
    dash.Accelerate();
    Pass(1);
    dash.Accelerate();
    // Half a second less than the 3.7 of a first dash, as the speed is already up.
    EXPECT_NEAR(dash.GetAccelerationDur(), 3.2, 1e-5);
    Pass(1.9f);
    EXPECT_EQ(dash.DashProgress(), 1);
    PassToEnd();
    EXPECT_NEAR(time, 1 + 3.2, 0.011);
}

TEST_F(IdleRunningAcceleratorTest, TheLastOneComesToRestWhereItMust) {
    dash.AccelerateLastTime(40);
    PassToEnd();
    EXPECT_NEAR(distance, 40, 0.1);
    // The distance can't be kept here, so the time it takes to slow down is checked instead.
    dash.AccelerateLastTime(2); // nearer than it can stop
    const float before = time;
    PassToEnd();
    EXPECT_NEAR(time - before, 1.7, 0.011);
}

TEST_F(IdleRunningAcceleratorTest, StoppedItSlowsDownAtOnce) {
    dash.Accelerate();
    Pass(0.25f);
    dash.ForceStop();
    EXPECT_NEAR(dash.GetAccelerationDur(), 0.6, 0.01);
    Pass(0.61f);
    EXPECT_EQ(dash.DashProgress(), 0);
}

TEST_F(IdleRunningAcceleratorTest, ItKnowsWhenAPlaceIsReached) {
    // The last place lies beyond the 26.2 of a dash. The remaining 3.8 are run at plain speed 4,
    // so 30 is reached after about 3.7 + 0.95 = 4.65 seconds.
    for (const float place : {1.f, 3.f, 10.f, 19.f, 24.f, 30.f}) {
        time = distance = 0;
        // A near place leaves the previous dash unfinished, and the next round must start without
        // it.
        dash.Dispose();
        const float expected = dash.CalculateTimeToPass(place);
        dash.Accelerate();
        while (distance < place) Pass(0.01f);
        EXPECT_NEAR(time, expected, 0.02) << place;
    }
}

} // namespace
