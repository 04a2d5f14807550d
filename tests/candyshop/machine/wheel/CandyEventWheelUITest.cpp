/*
 * Checks that the wheel turns by itself and, after being tapped, comes to rest on its target
 * field.
 */
#include "candyshop/machine/wheel/CandyEventWheelUI.h"

#include <gtest/gtest.h>

#include "support/Showing.h"

TEST(CandyEventWheelUITest, AnyReleaseSpinsItToTheMiddleOfItsField) {
    Showing shown;
    const auto& wheel = *shown.Put("samples/PrizeWheel", {0, 0}).Find<CandyEventWheelUI>();
    shown.Wait(2);
    EXPECT_NEAR(wheel.Angle(), 354, 0.1) << "it turns slowly by itself";
    shown.Tap({600, 1000});
    shown.Wait(5);
    shown.Tap({0, 0});
    shown.Wait(6.5);
    // The half moves the angle from the field's edge to its middle.
    const float target = (CandyEventWheelUI::Target + 0.5f) * 360 / CandyEventWheelUI::Sectors;
    EXPECT_NEAR(wheel.Angle(), target, 0.5f);
}
