/*
 * Checks three small text helpers: rich text measured and wrapped without regard to its tags, CSV
 * split into rows, and numbers shown with a decimal only if it isn't zero.
 */
#include "core/texts/RichText.h"

#include <gtest/gtest.h>

#include "core/texts/Csv.h"
#include "core/texts/IntFormatted.h"

namespace {

TEST(RichText, ATypewriterCountsLettersAndPictures) {
    const std::string label = "<b>Grüß</b> <sprite=2>dich!";
    EXPECT_EQ(GetPureLabel(label).text, "Grüß dich!");
    // Ten letters, with ü and ß counting once despite their two bytes, plus one for the picture.
    EXPECT_EQ(GetPureLabel(label).Length(), 11u);
}

TEST(RichText, WrapsBetweenWords) {
    EXPECT_EQ(WrapString("Slides for everybody", 20), "Slides for everybody");
    EXPECT_EQ(WrapString("I want to go on the big slide now", 20), "I want to go on the\nbig slide now ");
    // With its tags the first line has 39 characters, without them 24, so tags don't count against
    // the 30.
    EXPECT_EQ(WrapString("All <b class=x>want</b> it now, now, or never", 30),
              "All <b class=x>want</b> it now, now, or\nnever ");
}

TEST(Csv, Rows) {
    using Rows = std::vector<std::vector<std::string>>;
    // A single empty line is skipped, but of two in a row one becomes an empty row. A quote left
    // open runs to the end, line breaks included.
    const std::pair<const char*, Rows> cases[] = {
        {"a,b\nc", {{"a", "b"}, {"c"}}},
        {"a,\"b,c\"", {{"a", "b,c"}}},
        {"a,,b", {{"a", "", "b"}}},
        {"a\r\nb\r\n", {{"a"}, {"b"}}},
        {"a\n\nb", {{"a"}, {"b"}}},
        {"a\n\n\nb", {{"a"}, {""}, {"b"}}},
        {"a,", {{"a", ""}}},
        {"a,\"open\nend", {{"a", "open\nend"}}},
    };
    for (const auto& [text, rows] : cases) EXPECT_EQ(GetCSVFormatted(text), rows) << text;
}

TEST(IntFormatted, ShowsATenthWhereThereIsOne) {
    EXPECT_EQ(IntFormatted(2.0004f), "2");
    EXPECT_EQ(IntFormatted(2.4f), "2.4");
    EXPECT_EQ(IntFormatted(3), "3");
}

} // namespace
