#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/content/Names.h"

// Lays out what is new in a version.
struct WelcomeMessageGenerator {
    struct Line {
        Term Text;
        std::vector<Term> Keywords;    // of the text, shown in the style "WMLine"
        bool IgnoreFormatting = false; // a heading
    };
    static std::string GenerateString(const std::vector<Line>& descriptionLines);
};
BOOST_DESCRIBE_STRUCT(WelcomeMessageGenerator::Line, (), (Text, Keywords, IgnoreFormatting))
