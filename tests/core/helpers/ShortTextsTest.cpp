#include "core/helpers/ShortTexts.h"

#include <gtest/gtest.h>

#include <limits>

#include "core/helpers/Prices.h"
#include "core/texts/AnalyticFormat.h"

TEST(ShortTextsTest, NumbersBecomeShort) {
    for (const auto& [value, text] :
         std::initializer_list<std::pair<float, const char*>>{{12.34f, "12.3"},
                                                              {99.96f, "100"},
                                                              {999.4f, "999"},
                                                              {1499, "1k"},
                                                              {1500, "2k"},
                                                              {999999, "1000k"},
                                                              {2.5e9f, "2500m"},
                                                              {std::numeric_limits<float>::quiet_NaN(), ""}})
        EXPECT_EQ(FormatFloat(value), text);
    EXPECT_EQ(StringToFloat(" 1,5"), 1.5f);
    EXPECT_EQ(StringToFloat("1.5"), 1.5f);
    EXPECT_EQ(StringToFloat("a lot"), std::nullopt);
}

TEST(ShortTextsTest, RussianLettersAreFound) {
    EXPECT_TRUE(DoesContainCyrillicSymbols("empl\u043Eyee"));
    EXPECT_TRUE(DoesContainCyrillicSymbols("\u0401"));
    EXPECT_FALSE(DoesContainCyrillicSymbols("\u0451"));
    EXPECT_FALSE(DoesContainCyrillicSymbols("Zo\u00EB"));
}

TEST(ShortTextsTest, PricesBecomeShort) {
    for (const auto& [price, text] : std::initializer_list<std::pair<int, const char*>>{
             {999, "$999"}, {1000, "$1.00K"}, {1050, "$1.05K"}, {99999, "$99.9K"}, {250000, "$250K"}, {2500000, "$2M"}})
        EXPECT_EQ(ConvertPrice(price), text);
    for (const auto& [price, text] : std::initializer_list<std::pair<float, const char*>>{
             {0.05f, "$0.05"}, {0.999f, "$1.0"}, {4.94f, "$4.9"}, {9.96f, "$10"}, {1234.4f, "$1.23K"}})
        EXPECT_EQ(ConvertPrice(price), text);
}

TEST(ShortTextsTest, ReportsWriteNamesTheirWay) {
    EXPECT_EQ(ParseToAnalyticFormat("LevelUpgradeBought"), "level_upgrade_bought");
    EXPECT_EQ(ParseToAnalyticFormat("ABTest"), "a_b_test");
    EXPECT_EQ(ParseToAnalyticFormat("levelStarted"), "levelstarted");
}
