/*
 * Compares the whole markup of two news entries: the first gets a dot, an indent and a styled
 * keyword, the one with IgnoreFormatting only line height and break.
 */
#include "start/greetings/WelcomeMessageGenerator.h"

#include <gtest/gtest.h>

TEST(WelcomeMessage, NewsHaveDotsAndTheirKeywordsStandOut) {
    EXPECT_EQ(WelcomeMessageGenerator::GenerateString({{.Text = {"Big slide"}, .Keywords = {{"slide"}}},
                                                       {.Text = {"2.28"}, .Keywords = {}, .IgnoreFormatting = true}}),
              "<line-height=65%>•<indent=5%>Big <style=\"WMLine\">slide</style></indent></line-height><br>"
              "<line-height=65%>2.28</line-height><br>");
}
