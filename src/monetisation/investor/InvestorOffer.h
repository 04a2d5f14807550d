#pragma once

// What the investor gives for an ad: money, or gems when there are any.
struct InvestorOffer {
    double money = 0;
    int gems = 0;
    int viewCount = 0;          // ads watched for him since his last special visit
    bool isInCandyShop = false; // that park has ads of its own in reports

    static constexpr int ViewsToSpecial = 4;
    bool IsSpecial() const { return viewCount == ViewsToSpecial; } // and gives twice as much
};
