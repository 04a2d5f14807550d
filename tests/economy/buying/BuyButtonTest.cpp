/*
 * Puts a buy button on a canvas, touches it and notes the game time of each purchase. Holding
 * repeats the purchase at shrinking intervals until the finger leaves, the button closes or the
 * money runs out. Payment goes through a callback that the test supplies, so the money and the
 * list of purchases can be checked against each other.
 */
#include <gtest/gtest.h>

#include "core/stats/LevelStats.h"
#include "economy/buying/HoldableBuyButton.h"
#include "economy/money/Pay.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "support/Showing.h"

namespace {

struct BuyButtonTest : testing::Test, Showing {
    LevelStats& stats = process.container.Make<LevelStats>();
    HoldableBuyButton* button = nullptr;
    std::vector<double> bought; // seconds since the finger came

    void Open(double cost, double money) {
        stats.Money.Set(money);
        // Inactive until its parts are added and the inner button is set, so nothing wakes up half
        // built.
        Object& object = canvas->AddChild("Buy", false);
        object.Add<Rect>()._size = {200, 100};
        object.Add<Panel>();
        button = &object.Add<HoldableBuyButton>();
        button->_button = &object.Add<::Button>();
        object.SetActive(true);
        // Asks for the cost at the moment of paying, so a later UpdateCost counts without opening
        // the button again.
        button->OnOpened(cost, [this] { return Pay(stats, button->Cost()); });
        button->Bought.Subscribe([this] { bought.push_back(process.clock.GameTime()); }).ForGood();
    }
};

TEST_F(BuyButtonTest, HeldItBuysEverFaster) {
    Open(1, 1000);
    Touch(TouchPhase::Down, {0, 0});
    Wait(1.5);
    Touch(TouchPhase::Up, {0, 0});
    Wait(1);
    // Purchases fall at about 0, 0.5, 0.96 and 1.38 seconds. The next would come after 1.7, when
    // the finger has gone.
    ASSERT_EQ(bought.size(), 4u);
    for (const auto& [purchase, wait] : {std::pair{1, 0.5}, {2, 0.46}, {3, 0.42}})
        EXPECT_NEAR(bought[static_cast<std::size_t>(purchase)] - bought[static_cast<std::size_t>(purchase) - 1], wait,
                    0.02);
    // The wait shrinks by 0.04 at a time and stops at 0.1, however long the finger stays.
    EXPECT_FLOAT_EQ(button->GetTime(10), 0.1f);
    EXPECT_FLOAT_EQ(button->GetTime(99), 0.1f);
    EXPECT_EQ(stats.Money.Get(), 996);
}

TEST_F(BuyButtonTest, StopsOnceTwoFingersHaveLeftIt) {
    Open(1, 1000);
    // Both fingers land before either leaves. It all takes 0.4 seconds, less than the first wait
    // of 0.5, so the two purchases come from touches and not from holding.
    for (const TouchPhase phase : {TouchPhase::Down, TouchPhase::Up})
        for (const int finger : {0, 1}) {
            process.touches.Add({finger, phase, Canvas::TargetResolution * 0.5f});
            Wait(0.1);
        }
    EXPECT_EQ(bought.size(), 2u);
    Wait(2);
    EXPECT_EQ(bought.size(), 2u);
}

TEST_F(BuyButtonTest, HeldItBuysNothingMoreOnceAPurchaseClosesIt) {
    Open(1, 1000);
    // Closes the button from inside its own purchase, so the repeat has to check again after
    // telling others about it.
    button->Bought.Subscribe([this] { button->OnClosed(); }).ForGood();
    Touch(TouchPhase::Down, {0, 0});
    Wait(2);
    EXPECT_EQ(bought.size(), 1u);
}

TEST_F(BuyButtonTest, TakesWhatItShowsAndNeverMoreThanThereIs) {
    Open(3888, 5000);
    Tap({0, 0});
    Tap({0, 0});
    EXPECT_EQ(bought.size(), 1u);
    // 5000 less 3880, not less 3888: the price is cut to the digits on show. The second tap finds
    // 1120, too little, and takes nothing.
    EXPECT_EQ(stats.Money.Get(), 1120); // it shows 3.88K
    button->UpdateCost(0);
    Tap({0, 0});
    EXPECT_EQ(bought.size(), 2u);
    EXPECT_EQ(stats.Money.Get(), 1120);
    // The cost is still 0 here, so it is the lock and not the money that refuses the tap.
    button->Lock("Max");
    Tap({0, 0});
    EXPECT_EQ(bought.size(), 2u);
}

} // namespace
