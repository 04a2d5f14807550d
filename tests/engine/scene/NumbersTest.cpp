#include "engine/scene/Numbers.h"

#include <gtest/gtest.h>

#include "engine/motion/Curve.h"
#include "engine/scene/Vectors.h"

TEST(NumbersTest, WhatIsBeyondARangeStopsAtItsEnd) {
    EXPECT_EQ(Remap(5, 0, 10, 100, 200), 150);
    EXPECT_EQ(Remap(20, 0, 10, 100, 200), 200);
    EXPECT_EQ(Remap(5, 7, 7, 100, 200), 100); // no range at all
    EXPECT_EQ(RemapUnclamped(20, 0, 10, 100, 200), 300);
    const Curve high({{0, 0, 0, 0}, {1, 3, 0, 0}});
    EXPECT_EQ(Remap(10, 0, 10, 100, 200, high), 200);
}

TEST(NumbersTest, GoingRoundNeverLeavesTheList) {
    for (const auto& [a, rest] : {std::pair{7, 2}, {-1, 4}, {-5, 0}, {-6, 4}}) EXPECT_EQ(GetRemainder(a, 5), rest);
    const std::string order = "ABCD";
    const auto passed = [&](char start, char end, bool forward) {
        std::vector<char> all;
        AddCyclic(start, end, order, forward, all);
        return std::string(all.begin(), all.end());
    };
    EXPECT_EQ(passed('B', 'A', true), "BCD");
    EXPECT_EQ(passed('B', 'C', false), "BAD");
    EXPECT_EQ(passed('C', 'C', true), "CDAB");
}

TEST(VectorsTest, WhatHasNoLengthHasNoDirection) {
    EXPECT_EQ(SetLength(Vec3(0, 1e-6f, 0), 2), Vec3(0));
    EXPECT_EQ(SetLength(Vec2(0, -4), 2), Vec2(0, -2));
    EXPECT_EQ(With(Vec3(1, 2, 3), {.y = 5}), Vec3(1, 5, 3));
}
