/*
 * Feeds typed characters to the screenshoter and watches the clock's time scale and the file names
 * it asks for.
 */
#include "developer/Screenshoter.h"

#include <gtest/gtest.h>

#include "engine/widgets/Label.h"
#include "engine/widgets/TextField.h"
#include "engine/world/ScreenCapture.h"
#include "support/Showing.h"

struct ScreenshoterTest : testing::Test, Showing {
    Screenshoter screenshoter{process};
    std::vector<std::string> kept;

    ScreenshoterTest() {
        process.screen.Size.Set({1080, 1920});
        // Records the file name instead of taking a picture, so a test can see both what was asked
        // for and that nothing was.
        process.container.Make<ScreenCapture>([this](const std::string& file) { kept.push_back(file); });
    }
};

TEST_F(ScreenshoterTest, OnlyAGameThatStandsStillIsTaken) {
    screenshoter.Type("\n");
    EXPECT_TRUE(kept.empty());
    screenshoter.Type(" ");
    EXPECT_EQ(process.clock.TimeScale, 0);
    screenshoter.Type("\n");
    EXPECT_EQ(kept, std::vector<std::string>{"Screen1_1080x1920.png"});
    screenshoter.Type(" ");
    EXPECT_EQ(process.clock.TimeScale, 1);
}

TEST_F(ScreenshoterTest, WhoWritesStopsNothing) {
    // Starts inactive so that the label and the hint are in place before the text field wakes up.
    Object& field = canvas->AddChild("Field", false);
    auto& text = field.Add<TextField>();
    text._label = field.AddChild("Text").Add<Label>();
    text._hint = field.AddChild("Hint").Add<Label>();
    field.SetActive(true);
    screenshoter.Type(" ");
    EXPECT_EQ(process.clock.TimeScale, 1);
}
