#include "saves/Codes.h"

#include <gtest/gtest.h>

TEST(Codes, Base64ThatWasDamagedIsReadWithoutHarm) {
    const std::pair<std::string, std::vector<std::uint8_t>> cases[] = {
        {"AQID", {1, 2, 3}}, {"AQI=", {1, 2}}, {"AQ==", {1}}, {"AQID\n\n\n\n", {1, 2, 3}}, {"", {}},
        {"AQI", {}},         {"A?I=", {}},     {"====", {0}},
    };
    for (const auto& [text, bytes] : cases) EXPECT_EQ(FromBase64(text), bytes) << text;
}
