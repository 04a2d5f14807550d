#pragma once
#include <string>

// What the park earned without the player.
struct OfflineIncomePopupData {
    double Money = 0;
    float MaxTime = 0, Time = 0; // seconds that can count, and that did
    std::string NextMaxTime{};     // "3h" with one more level of the perk, if there is one
};
