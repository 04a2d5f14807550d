/*
 * Lets Soak play different parks, one of them with interruptions, and turns each fault that it
 * returns into a failure of its own; an empty list passes.
 */
#include "app/benchmarks/Soak.h"

#include <gtest/gtest.h>

// The long runs are `benchmarks soak`.
struct SoakCase {
    int levelNumber;
    bool isInterrupted;
};
struct SoakTest : testing::TestWithParam<SoakCase> {};

TEST_P(SoakTest, NothingGetsStuck) {
    const auto [levelNumber, isInterrupted] = GetParam();
    for (const std::string& fault : Soak(isInterrupted ? 2 : 1, isInterrupted, levelNumber).Run(1))
        ADD_FAILURE() << fault;
}
INSTANTIATE_TEST_SUITE_P(, SoakTest,
                         testing::Values(SoakCase{0, false}, SoakCase{0, true}, SoakCase{2, false},
                                         SoakCase{GrownPark::SweetBay, false}));
