/*
 * Checks small widgets that move, fade or resize by themselves, by letting time pass and
 * measuring. Many tests add a component to an inactive widget, set its fields and then switch the
 * widget on, so that it starts with those values. Some also hide or touch it on the way, to see
 * that it still ends in the right state.
 */
#include <gtest/gtest.h>

#include <numbers>

#include "core/pool/MPool.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "support/Showing.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/ButtonUpscaler.h"
#include "ui/elements/Entrance.h"
#include "ui/elements/HugsContent.h"
#include "ui/elements/IconedProgressBarUIElement.h"
#include "ui/elements/IdleWidgets.h"
#include "ui/elements/StarAnimator.h"
#include "ui/elements/SwitchButton.h"

namespace {

struct IdleWidgets : testing::Test, Showing {
    Object& widget = canvas->AddChild("Widget", false);
    IdleWidgets() { widget.Add<Rect>(); }
};

TEST_F(IdleWidgets, FadeInAndOutFromFullyShown) {
    const auto& image = widget.Add<Image>();
    auto& fading = widget.Add<AlphaTweener>();
    // At pi a second half a wave takes one second: alpha goes from 1 to 0.2 in the first and back
    // to 1 in the second.
    fading._speed = std::numbers::pi_v<float>;
    fading._minAlpha = 0.2f;
    widget.SetActive(true);
    EXPECT_EQ(image._tint.a, 1);
    for (const float alpha : {0.2f, 1.f}) {
        Wait(1);
        EXPECT_NEAR(image._tint.a, alpha, 0.01f);
    }
}

TEST_F(IdleWidgets, SwayRoundTheirPlace) {
    auto& rect = *widget.Find<Rect>();
    rect._position = {100, 200};
    widget.Add<MoveAround>();
    widget.SetActive(true);
    // The round starts 5 to the right of the place; a quarter later it is 10 below, so the path is
    // higher than it is wide.
    EXPECT_EQ(rect.AnchoredPosition(), Vec2(105, 200));
    Wait(std::numbers::pi / 4); // a quarter of the way round
    EXPECT_NEAR(rect.AnchoredPosition().x, 100, 0.3f);
    EXPECT_NEAR(rect.AnchoredPosition().y, 190, 0.3f);
}

TEST_F(IdleWidgets, AreAsHighAsWhatTheyHoldButNeverHigherThanDrawn) {
    auto& own = *widget.Find<Rect>();
    own._size = {300, 1000};
    auto& held = widget.AddChild("Held").Add<Rect>();
    held._size = {300, 200};
    auto& hugs = widget.Add<HugsContent>();
    hugs._content = held;
    // The height is the content plus these 100, but at least 250 and at most the 1000 it was drawn
    // with: 200 gives 300, 2000 is held at 1000, and 0 is raised to 250.
    hugs._margins = 100;
    hugs._leastHeight = 250;
    widget.SetActive(true);
    Wait(0.05);
    EXPECT_EQ(own.Size().y, 300) << "nobody sees it shrink while it opens";

    held.SetHeight(400);
    Wait(0.05);
    EXPECT_GT(own.Size().y, 300);
    EXPECT_LT(own.Size().y, 500) << "smoothly";
    // At 300 high and centred on 0 the upper edge was at 150; growing has to move the middle down
    // to keep it there.
    EXPECT_NEAR(own.AnchoredPosition().y + own.Size().y / 2, 150, 0.01f) << "its upper edge stays";
    for (const auto& [content, height] : {std::pair(400, 500), {2000, 1000}, {0, 250}}) {
        held.SetHeight(static_cast<float>(content));
        Wait(2);
        EXPECT_EQ(own.Size().y, static_cast<float>(height));
    }
}

TEST_F(IdleWidgets, StandRightFromTheFirstMomentWhatsoeverTheyHold) {
    auto& own = *widget.Find<Rect>();
    own._size = {300, 1000};
    widget.Add<HugsContent>()._margins = 100;
    Object& list = widget.AddChild("List");
    widget.Find<HugsContent>()->_content = list.Add<Rect>();
    list.Add<Column>()._fitsContent = true;
    list.AddChild("Item").Add<Rect>()._size = {300, 200};
    widget.SetActive(true);
    Wait(1);
    EXPECT_EQ(own.Size().y, 300);
    // Growing later would hold the upper edge and push the middle off 0, so 0 shows that the
    // height was right from the start.
    EXPECT_EQ(own.AnchoredPosition().y, 0);
}

TEST_F(IdleWidgets, ComeInToTheirPlaceEvenWhenHiddenOnTheWay) {
    auto& rect = *widget.Find<Rect>();
    rect._position = {100, 200};
    widget.Add<Entrance>()._offset = {0, 160};
    widget.SetActive(true);
    EXPECT_EQ(widget.LocalScale(), Vec3(0));
    Wait(0.5);
    EXPECT_NE(rect.AnchoredPosition(), Vec2(100, 200));
    // Hidden on its way: the next entrance has to aim at the place it was given, not at where the
    // first one was broken off.
    widget.SetActive(false);
    widget.SetActive(true);
    Wait(1);
    EXPECT_EQ(rect.AnchoredPosition(), Vec2(100, 200));
    EXPECT_EQ(widget.LocalScale(), Vec3(1));
}

TEST_F(IdleWidgets, LittleStarsComeAndGoWithTheirWindow) {
    Object& pool = scene->Root().AddChild("Pool", false);
    const auto& stars = scene->container.Bind(pool.Add<MPool>());
    pool.SetActive(true);
    widget.Add<StarAnimator>()._starTemplate.it = &process.templates.Get("widgets/stars/LittleStar");
    // Stars in use: the pool's whole count less those lying free.
    const auto shown = [&] {
        return stars.GetTotalCount() - stars.GetFreeCount(&process.templates.Get("widgets/stars/LittleStar"));
    };
    widget.SetActive(true);
    EXPECT_EQ(shown(), 3);
    Wait(10);
    EXPECT_GT(shown(), 2);
    EXPECT_LT(shown(), 10);
    widget.SetActive(false);
    EXPECT_EQ(shown(), 0);
}

TEST_F(IdleWidgets, APassingTipFloatsAwayFromWhereItIsPut) {
    AddWindows();
    Object& pool = scene->Root().AddChild("Pool", false);
    auto& tips = scene->container.Bind(pool.Add<MPool>());
    pool.SetActive(true);
    const TemplateOf<SpammedTip> kind{&process.templates.Get("widgets/PassingTip")};
    // The second round takes the tip the first one gave back, so it shows that a used tip starts
    // afresh.
    for (int use = 0; use < 2; ++use) {
        SpammedTip& tip = tips.Get(kind, {.parent = canvas});
        tip.Show([](Vec2 size) { return Vec2(-size.x, 200); }, "Not yet", TipDirection::Up);
        Wait(0.5);
        // _mainRect stands where the function put it, to the left by the tip's own width, while
        // _rect does the floating.
        EXPECT_EQ(tip._mainRect->AnchoredPosition(), Vec2(-tip._rect->Size().x, 200));
        EXPECT_GT(tip._rect->AnchoredPosition().y, 20);
        // With the 0.5 before, this ends 0.1 short of the delay; the next wait goes 0.4 past it.
        Wait(static_cast<double>(tip._fadeOutDelay) - 0.6);
        EXPECT_EQ(tips.GetFreeCount(kind.it), 0) << "nobody could read it";
        Wait(0.5);
        EXPECT_EQ(tips.GetFreeCount(kind.it), 1);
    }
}

TEST_F(IdleWidgets, AButtonPulsesButUnderTheFinger) {
    Object& button = Put("widgets/Button", {0, 0});
    button.SetActive(false);
    button.Add<ButtonUpscalerWithBounce>()._target = &button;
    button.SetActive(true);
    const auto size = [&] { return button.LocalScale().x; };
    float most = 0;
    for (int i = 0; i < 180; ++i) {
        Wait(1. / 60);
        most = std::max(most, size());
    }
    EXPECT_NEAR(most, 1.08, 0.01);
    Touch(TouchPhase::Down, {0, 0});
    Wait(3);
    // Held down, it stays at 1.1 even after three seconds; a pulse running on would show as a
    // different size.
    EXPECT_FLOAT_EQ(size(), 1.1f);
    Touch(TouchPhase::Up, {0, 0});
    Wait(0.3);
    EXPECT_FLOAT_EQ(size(), 1);
}

TEST_F(IdleWidgets, ASwitchSlidesUnderTheFingerAndStandsAtOnceWhereItIsPut) {
    auto& toggle = *Put("widgets/Toggle", {0, 0}).Find<SwitchButton>();
    const auto knob = [&] { return toggle._handle->AnchoredPosition().x; };
    toggle.SetValue(false);
    EXPECT_EQ(knob(), toggle._handleStartX);
    Tap({0, 0});
    Wait(0.05);
    EXPECT_GT(knob(), toggle._handleStartX);
    EXPECT_LT(knob(), toggle._handleEndX);
    // Turns it round on its way: the knob runs back, and the colour is that of the off state.
    Tap({0, 0}); // before it has arrived
    Wait(0.3);
    EXPECT_EQ(knob(), toggle._handleStartX);
    EXPECT_EQ(toggle._background->_color, toggle._inactiveColor);
}

TEST_F(IdleWidgets, AButtonRocksWhileItMayAndNotUnderTheFinger) {
    Object& button = Put("widgets/Button", {0, 0});
    button.SetActive(false);
    auto& upscaler = button.Add<ButtonUpscalerWithRotation>();
    upscaler._target = &button;
    button.SetActive(true);
    float largest = 0, farthest = 0, leastFar = 0;
    for (int i = 0; i < 240; ++i) {
        Wait(1. / 60);
        const float angle = AnglesOf(button.LocalRotation()).z;
        largest = std::max(largest, button.LocalScale().x);
        farthest = std::max(farthest, angle);
        // Both extremes start at 0, so the two checks below prove a swing to either side.
        leastFar = std::min(leastFar, angle);
    }
    EXPECT_NEAR(largest, 1.08, 0.01);
    EXPECT_NEAR(farthest, 5, 0.2);
    EXPECT_NEAR(leastFar, -5, 0.2);
    const auto rests = [&] { return button.LocalRotation() == Quat(1, 0, 0, 0); };
    Touch(TouchPhase::Down, {0, 0});
    Wait(0.5);
    EXPECT_TRUE(rests());
    Touch(TouchPhase::Up, {0, 0});
    Wait(0.3);
    EXPECT_FALSE(rests());
    const Reactive<bool> mayPulse(false);
    // The condition stops the rocking without a finger, and the button comes back to rest.
    upscaler.SetBounceCondition(mayPulse);
    Wait(0.3);
    EXPECT_TRUE(rests());
}

TEST_F(IdleWidgets, ABarHasTheColourOfItsFilling) {
    auto& bar = widget.Add<ProgressBarUIElement>();
    const Panel& filling = widget.Add<Panel>();
    bar._filling = *widget.Find<Panel>();
    bar._useColorFilling = true;
    bar._gradient = {Color(0), Color(0.5f), Color(1)};
    for (const float fill : {0.f, 0.25f, 0.5f, 1.f}) {
        bar.SetFill(fill);
        // The gradient rises evenly, so the expected shade equals the fill: 0.25 lies between the
        // keys 0 and 0.5 and gives 0.25.
        EXPECT_EQ(filling._color, Gradient(Color(fill)));
    }
}

TEST_F(IdleWidgets, AnIconRidesOnTheEdgeOfABar) {
    widget.Find<Rect>()->_size = {500, 50};
    auto& icon = widget.AddChild("Icon").Add<Rect>();
    // Anchored at the left edge, so its x counts from there: half of 500 is 250, and the offset of
    // 50 does not show at this fill.
    icon._anchors = {{0, 0.5f}, {0, 0.5f}};
    auto& bar = widget.Add<IconedProgressBarUIElement>();
    bar._filling = widget.Add<Panel>();
    bar._iconRect = icon;
    bar._rootRect = *widget.Find<Rect>();
    bar._offset = 50;
    widget.SetActive(true);
    bar.SetFill(0.5f);
    EXPECT_EQ(icon.AnchoredPosition().x, 250);
}

} // namespace
