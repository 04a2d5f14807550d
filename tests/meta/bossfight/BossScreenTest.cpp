#include "meta/bossfight/window/BossScreen.h"

#include <gtest/gtest.h>

#include "meta/VisitedStreet.h"
#include "support/LogLines.h"

namespace {

TEST_F(VisitedStreet, TheFirstChapterEndsTheStepsIntoTheStreetAlsoWithoutItsLesson) {
    const LogLines log(spdlog::level::debug);
    for (int chapter = 1; chapter <= 2; ++chapter) {
        Window<BossChapterScreen>().Open();
        Window<BossChapterScreen>().Close();
        park.Run(0.1);
    }
    const std::string told = log.Text();
    const std::size_t first = told.find("boss_exit_clicked");
    EXPECT_NE(first, std::string::npos);
    EXPECT_EQ(told.find("boss_exit_clicked", first + 1), std::string::npos);
}

} // namespace
