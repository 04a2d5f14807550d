#pragma once

// What the player gets for an ad that nobody asked for: money or gems, or neither.
struct AdBreakGift {
    double money = 0;
    int gems = 0;
};
