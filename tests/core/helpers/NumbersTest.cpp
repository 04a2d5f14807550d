#include "core/helpers/Numbers.h"

#include <gtest/gtest.h>

TEST(HelperNumbersTest, AnswerAboutNumbersAndLines) {
    EXPECT_TRUE(IsInt(3.));
    EXPECT_FALSE(IsInt(3.0000001));
    EXPECT_TRUE(IsInt(999.));
    EXPECT_FALSE(IsInt(1000.)); // is written with letters
    EXPECT_TRUE(IsInside({5, 2}, 2));
    EXPECT_FALSE(IsInside({2, 5}, 5.1f));
    EXPECT_FLOAT_EQ(InverseLerp({0, 0, 0}, {0, 4, 0}, {7, 6, 0}), 1.5f);
    EXPECT_EQ(GetProjection({3, 5}, {0, 1}, {2, 1}), Vec2(3, 1));
    EXPECT_EQ(GetProjection({3, 5}, {2, 1}, {2, 1}), Vec2(2, 1));
}
