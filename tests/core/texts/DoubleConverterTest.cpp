/*
 * Pins down how amounts become short texts and how these are read back, mostly by tables of an
 * amount and its expected text. Shown texts have about three digits and a suffix for each step of
 * a thousand. Because a player compares texts rather than numbers, Covers has to agree with what
 * is displayed, and that ties the price checks to the rounding rules tested before them.
 */
#include "core/texts/DoubleConverter.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

using Converter = DoubleConverter;

TEST(DoubleConverter, ShowsThreeDigits) {
    // Small amounts are rounded with halves going to the even neighbour, so 1.5 and 2.5 both read
    // 2. Larger ones are cut: 999.9 stays 999 and 9999 is 9.99K. After T come two letters, from aa
    // at 1e15 in steps of a thousand up to bz at 1e168, so 1e171 has no suffix left. 8e23 is 800
    // times 1e21, and a quotient a hair below 800 would be cut to 799.
    const std::pair<double, const char*> cases[] = {
        {0, "0.00"},        {0.5, "0.00"},     {0.999, "1"},        {1.5, "2"},          {2.5, "2"},
        {99.4, "99"},       {99.5, "100"},     {100.5, "100"},      {999.9, "999"},      {1000, "1K"},
        {1009, "1K"},       {1234, "1.23K"},   {1234.9, "1.23K"},   {9999, "9.99K"},     {12345, "12.3K"},
        {99999, "99.9K"},   {123456, "123K"},  {831283.2, "831K"},  {999999, "999K"},    {1e6, "1M"},
        {1234567, "1.23M"}, {1.5e9, "1.5B"},   {2.5e12, "2.5T"},    {1e15, "1aa"},       {1.234e15, "1.23aa"},
        {1e18, "1ab"},      {1e168, "1bz"},    {9.99e170, "999bz"}, {1e171, "Infinity"}, {HUGE_VAL, "Infinity"},
        {NAN, "0"},         {-1234, "-1.23K"}, {8e23, "800ac"},
    };
    for (const auto& [amount, text] : cases) EXPECT_EQ(Converter::ToPrettyString(amount), text) << amount;
}

TEST(DoubleConverter, Styles) {
    // The same 56.78 tells three styles apart: noSmall rounds it to 57, decimals cuts it to 56.7
    // and balance cuts it to 56.
    const Converter::Style noSmall{.showSmallAmounts = false}, decimals{.showSmallWhenHundred = true},
        balance{.showSmallAmounts = false, .floor = true}, spaced{.useSpace = true}, whole{.showDot = false};
    const struct {
        double amount;
        Converter::Style style;
        const char* text;
    } cases[] = {
        {0.4, noSmall, "0"},      {56.78, noSmall, "57"},    {1234, noSmall, "1.23K"}, {56.78, decimals, "56.7"},
        {5.5, decimals, "5.5"},   {0.049, decimals, "0.04"}, {56.78, balance, "56"},   {0.9, balance, "0"},
        {1234, spaced, "1.23 K"}, {999, spaced, "999"},      {1234, whole, "1K"},      {123456, whole, "123K"},
    };
    for (const auto& c : cases) EXPECT_EQ(Converter::ToPrettyString(c.amount, c.style), c.text) << c.amount;
}

TEST(DoubleConverter, PercentsHaveOneDecimalAtMost) {
    const std::pair<double, const char*> cases[] = {{6.8999996, "6.9%"}, {0.5, "0.5%"}, {10, "10%"}, {0, "0%"}};
    for (const auto& [percent, text] : cases) EXPECT_EQ(Converter::ToPercentString(percent), text);
}

TEST(DoubleConverter, WhoReadsTheSameOfBothCanPay) {
    // 60000 and 60049 both read 60K, so the price counts as paid, while 59999 reads 59.9K. 17.6
    // doesn't pay 18 although the default style would round it up, but 2 pays 2.5, which that
    // style shows as 2.
    const struct {
        double owned, price;
        bool isEnough;
    } cases[] = {{60000, 60049, true},
                 {59999, 60000, false},
                 {17.6, 18, false},
                 {2, 2.5, true},
                 {2e23, 2e23 * (1 + 1e-15), true},
                 {0, 0, true},
                 {999, 1000, false}};
    for (const auto& c : cases) EXPECT_EQ(Converter::Covers(c.owned, c.price), c.isEnough) << c.price;
}

TEST(DoubleConverter, TextsReadBack) {
    // Here the suffix changes only above a thousand, so 1000 and 1000K stay. Reading back gives
    // what the text says, not the amount it was made from: 1234 returns as 1230.
    const struct {
        double amount;
        const char* text;
        double readBack;
    } cases[] = {{999, "999", 999},       {1000, "1000", 1000}, {1234, "1.23K", 1230},
                 {12345, "12.3K", 12300}, {1e6, "1000K", 1e6},  {56.78, "57", 57}};
    for (const auto& c : cases) {
        EXPECT_EQ(Converter::DoubleToString(c.amount), c.text);
        EXPECT_DOUBLE_EQ(Converter::StringToDouble(c.text), c.readBack);
    }
    // Suffixes are read in either case, unknown ones are ignored and commas are skipped.
    const std::pair<const char*, double> written[] = {{"1.5K", 1500}, {"2m", 2e6},     {"3AA", 3e15},  {"7xyz", 7},
                                                      {"", 0},        {"Infinity", 0}, {"1,500", 1500}};
    for (const auto& [text, amount] : written) EXPECT_DOUBLE_EQ(Converter::StringToDouble(text), amount) << text;
    EXPECT_THROW(Converter::StringToDouble("1.2.3"), std::invalid_argument);
}

TEST(DoubleConverter, CutsEmptyDecimals) {
    // Only zeros at the end of the decimals go: 0.05 keeps its inner zero, and 100 has no decimals
    // to cut.
    const std::pair<const char*, const char*> cases[] = {{"1.50K", "1.5K"}, {"5.00", "5"},    {"0.00", "0"},
                                                         {"1.0K", "1K"},    {"0.05", "0.05"}, {"10.0", "10"},
                                                         {"1.5", "1.5"},    {"100", "100"}};
    for (const auto& [text, cut] : cases) EXPECT_EQ(Converter::CutEmptyDecimalPart(text), cut);
}

} // namespace
