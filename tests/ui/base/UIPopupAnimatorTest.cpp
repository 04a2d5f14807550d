/*
 * Checks for opening and closing alike that destroying a window in the middle of its animation
 * drops the callback given to Then.
 */
#include "ui/base/UIPopupAnimator.h"

#include <gtest/gtest.h>

#include "support/Showing.h"

TEST(UIPopupAnimator, WhoWaitsForAWindowThatGoesMeanwhileHearsNothing) {
    Showing showing;
    showing.AddWindows();
    for (const auto play : {&UIPopupAnimator::PlayOpenAnimation, &UIPopupAnimator::PlayCloseAnimation}) {
        Object& window = showing.canvas->AddChild("Window");
        auto& animator = window.Add<UIPopupAnimator>();
        animator.Body = window.Add<Rect>();
        animator._openAnimation = std::make_unique<UIPopupGrowingAnimation>();
        animator._closeAnimation = std::make_unique<UIPopupVanishingAnimation>();
        bool isToldOf = false;
        (animator.*play)().Then([&] { isToldOf = true; });
        // Destroyed before a single step has passed, so the animation cannot have run to its end.
        window.Destroy();
        showing.Wait(1);
        EXPECT_FALSE(isToldOf);
    }
}
