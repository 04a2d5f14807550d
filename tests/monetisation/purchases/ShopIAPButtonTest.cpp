/*
 * Checks price texts made from cents and the discount for a factor f, which is 100 - 100 / f
 * percent rounded to the nearest, so 3 gives 67.
 */
#include "monetisation/purchases/ShopIAPButton.h"

#include <gtest/gtest.h>

#include "monetisation/purchases/Purchases.h"

TEST(ShopIAPButton, TellsPriceAndDiscount) {
    EXPECT_EQ(ShopIAPButton::PriceText(399, "€"), "3.99 €");
    EXPECT_EQ(ShopIAPButton::PriceText(1205, "€"), "12.05 €");
    EXPECT_EQ(ShopIAPButton::Discount(2), 50);
    EXPECT_EQ(ShopIAPButton::Discount(2.5f), 60);
    EXPECT_EQ(ShopIAPButton::Discount(3), 67);
    EXPECT_EQ(PurchaseOccasion{.source = "upgrades"}.SourceType(), "");
    EXPECT_EQ(PurchaseOccasion{.source = "season_event_shop"}.SourceType(), "season_event_shop");
}
