/*
 * Turns lines into one rich text: headings stay as they are, other lines get a bullet and have
 * their keywords styled.
 */
#include "start/greetings/WelcomeMessageGenerator.h"

#include <spdlog/spdlog.h>

static const std::string StyleOpeningTag = "<style=\"WMLine\">", StyleClosingTag = "</style>";

static std::string Bullet(const WelcomeMessageGenerator::Line& line) {
    std::string text = "•<indent=5%>" + line.Text + "</indent>";
    for (const std::string& keyword : line.Keywords) {
        const auto place = text.find(keyword);
        if (place == text.npos) {
            spdlog::warn("Keyword {} was not found in the {} line!", keyword, line.Text);
            continue;
        }
        // The closing tag goes in first, since the opening one would shift it: a keyword of 3
        // letters at 20 gets them at 23, then 20.
        text.insert(place + keyword.size(), StyleClosingTag);
        text.insert(place, StyleOpeningTag);
    }
    return text;
}

std::string WelcomeMessageGenerator::GenerateString(const std::vector<Line>& descriptionLines) {
    std::string all;
    for (const Line& line : descriptionLines)
        all += "<line-height=65%>" + (line.IgnoreFormatting ? std::string(line.Text) : Bullet(line)) +
               "</line-height><br>";
    return all;
}
