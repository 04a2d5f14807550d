#pragma once
#include <cctype>
#include <string>
#include <string_view>
#include <utility>

// A name as the studio's reports write it: "LevelUpgradeBought" becomes "level_upgrade_bought".
inline std::string ParseToAnalyticFormat(std::string_view name) {
    std::string text;
    bool isFirst = true;
    for (const unsigned char letter : name) {
        if (std::isupper(letter) && !std::exchange(isFirst, false)) text += '_';
        text += static_cast<char>(std::tolower(letter));
    }
    return text;
}
