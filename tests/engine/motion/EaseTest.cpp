/*
 * Checks easing functions and keyed curves against known values. An ease is evaluated at a time
 * within a duration, or at a part from 0 to 1 when none is given. It may leave that range on its
 * way but must meet 0 and 1 at its ends.
 */
#include "engine/motion/Ease.h"

#include <gtest/gtest.h>

#include "engine/content/Read.h"
#include "engine/motion/Curve.h"

namespace {

TEST(Ease, AllGoFrom0To1) {
    // An ease numbered after TolvInOutExpo goes untried until this bound is moved.
    for (int i = 0; i <= static_cast<int>(BezierEase::TolvInOutExpo); ++i) {
        const auto ease = static_cast<BezierEase>(i);
        EXPECT_NEAR(Evaluate(ease, 0, 3), 0, 1e-3) << i;
        EXPECT_NEAR(Evaluate(ease, 3, 3), 1, 1e-3) << i;
        EXPECT_NEAR(Evaluate(ease, 1.4999f, 3), Evaluate(ease, 1.5001f, 3), 2e-2) << i << " jumps in the middle";
    }
    // An unknown ease falls back to t(2 - t), which is 0.4375 here.
    EXPECT_NEAR(Evaluate(static_cast<BezierEase>(99), 0.25f), 0.25 * 1.75, 1e-6);
}

TEST(Ease, Shapes) {
    // With an overshoot of s, InBack is t * t * ((s + 1) * t - s). At half that is 0 for s = 1, so
    // its row pins the default overshoot.
    struct {
        BezierEase ease;
        float time, value;
    } const cases[] = {
        {BezierEase::TolvInOutExpo, 0.75f, 0.5f},
        {BezierEase::TolvInOutExpo, 0.9999f, 0.984f},
        {BezierEase::InBack, 0.5f, 0},
        {BezierEase::OutBack, 0.5f, 1},
        {BezierEase::InOutCubic, 0.25f, 0.0625f},
        {BezierEase::InExpo, 0.5f, 0.03125f},
        {BezierEase::OutCirc, 0.5f, 0.8660254f},
        {BezierEase::InOutSine, 0.25f, 0.1464466f},
        {BezierEase::OutElastic, 0.25f, 1.f},
        {BezierEase::InOutQuint, 0.75f, 0.984375f},
    };
    for (const auto& c : cases) EXPECT_NEAR(Evaluate(c.ease, c.time), c.value, 1e-3) << static_cast<int>(c.ease);
    EXPECT_LT(Evaluate(BezierEase::InOutBack, 0.5f, 3), 0);
    EXPECT_GT(Evaluate(BezierEase::InOutBack, 2.5f, 3), 1);
}

TEST(Curve, PassesItsKeysAndStandsStillBeyondThem) {
    Curve curve;
    Reading reading;
    Read(ParseContent("[[0, 0], [0.5, 2, 0], [2, 1, -1, 0]]"), curve, reading, {});
    EXPECT_EQ(curve.At(-1), 0);
    EXPECT_EQ(curve.At(0.5f), 2);
    EXPECT_EQ(curve.At(2.2f), 1);
    // The key at 2 is reached with a slope of -1, so 0.01 before it the curve is 0.01 above the
    // key's value of 1.
    EXPECT_NEAR(curve.At(1.99f), 1.01f, 1e-3);
    // The times of the keys must rise; here 0.5 follows 1.
    EXPECT_THROW(Read(ParseContent("[[1, 0], [0.5, 2]]"), curve, reading, {}), ContentError);
}

} // namespace
