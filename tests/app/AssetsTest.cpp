#include <gmock/gmock.h>

#include "app/AllContent.h"

// Later parks that can't begin, texts that nobody wrote, templates that nobody can read ...
TEST(Assets, HaveNoMistakes) { EXPECT_THAT(MistakesInContent(), testing::IsEmpty()); }
