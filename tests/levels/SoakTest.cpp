/*
 * Runs the soak with seeds 1 and 2, the second with interruptions, and reports each fault as a
 * failure.
 */
#include "app/Soak.h"

#include <gtest/gtest.h>

// The long runs are `benchmarks soak`.
struct SoakTest : testing::TestWithParam<int> {};

TEST_P(SoakTest, NothingGetsStuck) {
    const bool isInterrupted = GetParam() == 2;
    for (const std::string& fault : Soak(static_cast<std::uint64_t>(GetParam()), isInterrupted).Run(1))
        ADD_FAILURE() << fault;
}
INSTANTIATE_TEST_SUITE_P(, SoakTest, testing::Values(1, 2));
