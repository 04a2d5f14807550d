/*
 * Checks how a window opens and closes with and without its animations. The fixture builds one
 * window with an animated body and counts the events it raises by name, so a test can compare
 * which came and how often.
 */
#include "ui/base/Window.h"

#include <gtest/gtest.h>

#include "engine/widgets/CanvasGroup.h"
#include "support/Showing.h"
#include "ui/base/UIPopupAnimator.h"

namespace {

class TestWindow : public Window {
public:
    WindowType _windowType() const override { return {"Settings"}; }
};

struct Windows : testing::Test, Showing {
    TestWindow* window = nullptr;
    UIPopupAnimator* animator = nullptr;
    Subscriptions keep;
    std::map<std::string, int> heard;

    Windows() {
        Object& object = canvas->AddChild("Window", false);
        object.Add<Rect>();
        window = &object.Add<TestWindow>();
        animator = &object.Add<UIPopupAnimator>();
        Object& body = object.AddChild("Body");
        animator->Body = body.Add<Rect>();
        animator->BodyCanvasGroup = body.Add<CanvasGroup>();
        animator->_openAnimation = std::make_unique<UIPopupDefaultAnimation>();
        animator->_closeAnimation = std::make_unique<UIPopupClosingAnimation>();
        // A name enters the map with its first event, so an empty map means that none of these was
        // raised.
        keep.Add(window->Closing.Subscribe([&] { ++heard["Closing"]; }));
        keep.Add(window->Closed.Subscribe([&](Window*) { ++heard["Closed"]; }));
        keep.Add(window->Closed1.Subscribe([&] { ++heard["Closed1"]; }));
        keep.Add(window->OpeningDiscarded.Subscribe([&] { ++heard["OpeningDiscarded"]; }));
        keep.Add(window->BaseOpened.Subscribe([&](Window*) { ++heard["BaseOpened"]; }));
    }
};

} // namespace

TEST_F(Windows, StaysOpenUntilItHasFadedAway) {
    window->Open();
    window->CloseByFade();
    Wait(0.1);
    window->OpenByFade(); // too early: discarded, and it closes all the same
    Wait(0.1);
    EXPECT_TRUE(window->IsOpened.Get());
    EXPECT_TRUE(window->Owner().IsActive());
    Wait(0.05);
    EXPECT_FALSE(window->IsOpened.Get());
    Wait(1);
    EXPECT_FALSE(window->IsOpened.Get());
    EXPECT_FALSE(window->Owner().IsActive());
    // Closing is raised as the fade begins and again as it ends, between 0.2 and 0.25 seconds
    // later.
    const std::map<std::string, int> expected{
        {"BaseOpened", 1}, {"Closing", 2}, {"Closed", 1}, {"Closed1", 1}, {"OpeningDiscarded", 1}};
    EXPECT_EQ(heard, expected);
}

TEST_F(Windows, ComesBackWholeAfterAClosingWasCutShort) {
    window->OpenByFade();
    Wait(1);
    window->CloseByFade();
    Wait(0.2);
    // Stops the fade on its way, leaving the body shrunk; the next opening has to restore scale
    // and alpha.
    window->Close();
    EXPECT_LT(animator->Body->Owner().LocalScale().x, 1);
    window->OpenByFade();
    Wait(1);
    EXPECT_EQ(animator->Body->Owner().LocalScale(), Vec3(1));
    EXPECT_EQ(animator->BodyCanvasGroup->_alpha, 1);
}

TEST_F(Windows, IsSeenAgainHoweverItComes) {
    // The second round counts: by then a fade has run over the body, and Open must undo that
    // without an animation.
    for (int i = 0; i < 2; ++i) {
        window->Open(); // as do those with an entrance of their own
        EXPECT_EQ(animator->Body->Owner().LocalScale(), Vec3(1));
        EXPECT_EQ(animator->BodyCanvasGroup->_alpha, 1);
        window->CloseByFade();
        Wait(1);
    }
}

TEST_F(Windows, FadesAwayOnceHoweverOftenItIsTold) {
    window->Open();
    // Twenty calls over a third of a second go on past the end of the fade; they neither restart
    // it nor raise Closing again.
    for (int i = 0; i < 20; ++i) {
        window->CloseByFade();
        Wait(1. / 60);
    }
    EXPECT_FALSE(window->IsOpened.Get());
    EXPECT_EQ(heard["Closing"], 2); // at the beginning and at the end
}

TEST_F(Windows, WithoutAnAnimationClosesInTheNextStep) {
    animator->_closeAnimation.reset();
    window->Open();
    window->CloseByFade();
    // Still open right after the call: the closing is put off by a step even with nothing to play.
    EXPECT_TRUE(window->IsOpened.Get());
    Wait(1. / 60);
    EXPECT_FALSE(window->IsOpened.Get());
}

TEST_F(Windows, ASlidingOneComesFromAboveTheScreen) {
    process.screen.Size.Set({720, 1280});
    window->Owner().Find<Rect>()->SetAnchors({{0, 0}, {1, 1}});
    animator->Body->SetSize({600, 400});
    animator->_openAnimation = std::make_unique<UIPopupSlidingAnimation>();
    window->OpenByFade();
    // Heights grow upwards and corner 0 is a lower one, so the body starts just above the upper
    // edge at 1280 and ends in the middle, at 1280 / 2 = 640.
    EXPECT_NEAR(animator->Body->Corners()[0].y, 1280, 0.1);
    Wait(1);
    EXPECT_NEAR(animator->Body->MiddleOnScreen().y, 640, 0.1);
}

TEST_F(Windows, WaitsAtItsGate) {
    int asked = 0;
    // Refuses the first question and would agree to the second; ContinueOpenByFade opens without
    // asking, so asked stays at 1.
    window->InvokeFadedOpening = [&](Window&) { return ++asked > 1; };
    window->OpenByFade();
    EXPECT_TRUE(heard.empty());
    window->ContinueOpenByFade();
    EXPECT_TRUE(window->IsOpened.Get());
    EXPECT_EQ(asked, 1);
}
