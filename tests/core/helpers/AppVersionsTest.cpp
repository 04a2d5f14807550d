#include "core/helpers/AppVersions.h"

#include <gtest/gtest.h>

TEST(AppVersionsTest, EachNumberCountsByItself) {
    EXPECT_EQ(ParseVersion("v1.5.3"), (std::array{1, 5, 0}));
    EXPECT_TRUE(IsVersionPlayable("1.5", "1.6"));
    EXPECT_FALSE(IsVersionPlayable("1.5", "1.4"));
    EXPECT_FALSE(IsVersionPlayable("1.5", "2.0"));
    for (const char* wrong : {"", "2", "1.", "1,5", "one.two"})
        EXPECT_THROW(ParseVersion(wrong), std::invalid_argument) << wrong;
}
