#include "core/script/Answers.h"

#include <gtest/gtest.h>

TEST(Answers, NumbersInFullFromWhoeverLivesAndCameLast) {
    Answers answers;
    CancelSource park;
    answers.Add({}, "money", [] { return 1.5e21; });
    answers.Add(park.Token(), "money", [] { return 0.1; });
    answers.Add({}, "price", [](const std::string& station) { return "of " + station; });
    EXPECT_EQ(answers.Ask("money"), "0.1");
    park.Cancel();
    EXPECT_EQ(answers.Ask("money"), "1500000000000000000000");
    EXPECT_EQ(answers.Ask("price(Slide)"), "of Slide");
    EXPECT_THROW(answers.Ask("fame"), std::invalid_argument);
}
