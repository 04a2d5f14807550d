/*
 * Drives StepRhythm with a made-up clock for ten seconds, so the results don't depend on the speed
 * of the computer. Steps and pictures cost fixed times, and the tests compare how many of each fit
 * in.
 */
#include "app/game/StepRhythm.h"

#include <gtest/gtest.h>

namespace {

using std::chrono::milliseconds;

struct Played {
    int steps = 0, pictures = 0;
};

Played PlayTenSeconds(milliseconds step, milliseconds picture, int stepsAPicture = 1) {
    StepRhythm::Time now{};
    StepRhythm rhythm(now);
    rhythm.stepsAPicture = stepsAPicture;
    Played played;
    while (now < StepRhythm::Time(std::chrono::seconds(10))) {
        now += step;
        ++played.steps;
        if (rhythm.HasTimeToDraw(now)) {
            now += picture;
            ++played.pictures;
            rhythm.EndDrawing(now);
        }
        // When the game is behind, the next step may be due in the past; the clock must not run
        // back to it.
        now = std::max(now, rhythm.NextStep(now));
    }
    return played;
}

TEST(StepRhythmTest, TheGameKeepsItsPaceHoweverLongAPictureTakes) {
    const Played quick = PlayTenSeconds(milliseconds(1), milliseconds(5));
    // Ten seconds at 60 steps a second.
    EXPECT_NEAR(quick.steps, 600, 1);
    EXPECT_EQ(quick.pictures, quick.steps);

    const Played slow = PlayTenSeconds(milliseconds(1), milliseconds(200));
    EXPECT_NEAR(slow.steps, 600, 15);
    EXPECT_GT(slow.pictures, 40);

    // A picture of 400 ms fits at most 25 times, and 250 ms caught up after each are 15 steps, so
    // roughly 375 steps instead of 600.
    const Played slowest = PlayTenSeconds(milliseconds(1), milliseconds(400)); // a quarter of a second is caught up
    EXPECT_GT(slowest.steps, 300);
    EXPECT_GT(slowest.pictures, 20);
}

TEST(StepRhythmTest, HalfThePicturesDoWithoutTheFocus) {
    const Played played = PlayTenSeconds(milliseconds(1), milliseconds(5), 2);
    EXPECT_NEAR(played.steps, 600, 1);
    EXPECT_NEAR(played.pictures, 300, 1);
}

TEST(StepRhythmTest, SomePicturesComeEvenWhenStepsTakeTooLong) {
    // A step of 20 ms is longer than a sixtieth of a second, so the game never catches up, and
    // pictures must not wait until it does.
    EXPECT_GT(PlayTenSeconds(milliseconds(20), milliseconds(30)).pictures, 30);
}

} // namespace
