#include "candyshop/machine/wheel/CandyShopWheelUI.h"

#include <gtest/gtest.h>

// Half-way between two fields it is the even one that pushes the pointer.
TEST(CandyShopWheelUITest, ThePointerFollowsTheNearestField) {
    struct Case {
        float wheelAngle, part;
    };
    for (const auto& [wheelAngle, part] :
         {Case{0, 0.5f}, Case{18, 0.9f}, Case{27, 0.3f}, Case{36, 0.5f}, Case{54, 0.1f}, Case{351, 0.3f}})
        EXPECT_NEAR(CandyShopWheelUI::ArrowPart(wheelAngle), part, 1e-5f) << wheelAngle;
}
