/*
 * Asks questions by name and checks that the newest scene with a fitting object answers, that an
 * older one takes over once it is gone, and that numbers are written without an exponent.
 */
#include "core/script/Answers.h"

#include <gtest/gtest.h>

#include "core/Process.h"

namespace {
struct Fountain {
    double height = 0;
};
// Constructing these makes the names known to Answers before a test runs.
const AnswerOf<Fountain> height("testHeight", [](const Fountain& fountain) { return fountain.height; });
const AnswerOf<Fountain> colour("testColour", [](const Fountain&, const std::string& of) { return "blue " + of; });
} // namespace

TEST(Answers, NumbersInFullFromWhoeverLivesAndCameLast) {
    Process process{testing::TempDir()};
    process.scenes.Add("Kept");
    // A known name without a Fountain gives an empty answer, whereas an unknown name throws.
    EXPECT_FALSE(Answers::Ask(process.scenes, "testHeight")) << "nobody knows it yet";
    process.container.Make<Fountain>().height = 1.5e21;
    Scene& park = process.scenes.Add("Park");
    park.container.Make<Fountain>().height = 0.1;
    EXPECT_EQ(Answers::Ask(process.scenes, "testHeight"), "0.1");
    process.scenes.Remove(park);
    EXPECT_EQ(Answers::Ask(process.scenes, "testHeight"), "1500000000000000000000");
    EXPECT_EQ(Answers::Ask(process.scenes, "testColour(Slide)"), "blue Slide");
    EXPECT_THROW(Answers::Ask(process.scenes, "fame"), std::invalid_argument);
}
