#pragma once
// What the park earned without the player.
struct OfflineIncomePopupData {
    double Money = 0;
    float MaxTime = 0, Time = 0; // seconds that can count, and that did
};
