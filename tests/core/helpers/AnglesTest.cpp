#include "core/helpers/Angles.h"

#include <gtest/gtest.h>

TEST(AnglesTest, ARangeMayGoThrough180) {
    for (const auto& [angle, range, isInside] :
         std::initializer_list<std::tuple<float, Vec2, bool>>{{175, {170, -170}, true},
                                                              {-175, {170, -170}, true},
                                                              {170, {170, -170}, false},
                                                              {0, {170, -170}, false},
                                                              {-30, {-30, 30}, true},
                                                              {390, {-30, 30}, true}})
        EXPECT_EQ(IsAngleInsideRange(angle, range), isInside) << angle;
    EXPECT_EQ(ConvertOffsetsToGlobalAngles(175, -10), Vec2(165, -175));
}

TEST(AnglesTest, TurnsGoClockwise) {
    const Vec3 up(0, 1, 0), right(1, 0, 0);
    EXPECT_FLOAT_EQ(GetAngle360(right, {0, 0, -1}, up), 90);
    EXPECT_FLOAT_EQ(GetAngle360(right, {0, 0, 1}, up), 270);
    EXPECT_FLOAT_EQ(GetAngle360(right, right, up), 360);
    EXPECT_FLOAT_EQ(GetAngle360(right, Vec3(0), up), 360);
    const Vec3 third = SlerpClockwise(right, {0, 0, 4}, 1 / 3.f, up); // the long way, and growing
    EXPECT_NEAR(glm::distance(third, Vec3(0, 0, -2)), 0, 1e-5);
}
