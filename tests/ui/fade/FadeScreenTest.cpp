#include "ui/fade/FadeScreen.h"

#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "engine/widgets/Spotlight.h"
#include "start/process/AddInterface.h"
#include "support/Showing.h"
#include "ui/base/MUI.h"

TEST(FadeScreen, ShowsTheTargetOnlyAndLetsFingersReachItWhileTimeStandsStill) {
    Showing showing;
    MUI& ui = showing.AddWindows();
    Object& behind = showing.canvas->AddChild("Behind");
    behind.Add<Rect>();
    Object& target = showing.Put("widgets/Button", {200, 300}, &behind);
    Object& other = showing.Put("widgets/Button", {-300, -300}, &behind);
    auto& screen = ui.GetWindow<FadeScreen>();

    int tapped = 0;
    Subscriptions keep;
    for (const Object* object : {&target, &other})
        keep.Add(object->Find<Button>()->Clicked.Subscribe([&] { ++tapped; }));
    showing.process.clock.TimeScale = 0;
    screen.SetTarget({.TutorialName = TutorialName::Outfit, .Target = target}, false, true);
    screen.OpenByFade();
    EXPECT_EQ(screen._circleMode->Dark()._falloff, CircleFadeMaskMode::MaxFalloff);
    showing.Tap({-300, -300});
    EXPECT_EQ(tapped, 0) << "what will be dark is out of reach at once";
    showing.Wait(1);
    EXPECT_EQ(screen._circleMode->Dark()._falloff, 340);
    EXPECT_FLOAT_EQ(screen._circleMode->Dark()._tint.a, FadeScreen::DefaultAlpha);
    showing.Tap({-300, -300});
    EXPECT_EQ(tapped, 0);
    showing.Tap({200, 300});
    EXPECT_EQ(tapped, 1);

    screen.SetFadeOutDur(0.1f); // once
    screen.CloseByFade();
    showing.Wait(0.12);
    EXPECT_FALSE(screen.IsOpened.Get());
    screen.OpenByFade();
    screen.CloseByFade();
    showing.Wait(0.12);
    EXPECT_TRUE(screen.IsOpened.Get());
}

TEST(FadeScreen, ShowsAnArrowOverTheTargetToo) {
    Showing showing;
    MUI& ui = showing.AddWindows();
    Object& target = showing.Put("widgets/MainButton", {0, 0});
    auto& screen = ui.GetWindow<FadeScreen>();
    const auto isDark = [&](Vec2 place) {
        const Spotlight& dark = screen._circleMode->Dark();
        return dark.IsTouchedAt(*dark.Owner().Find<Rect>(), Canvas::TargetResolution * 0.5f + place);
    };
    for (const bool hasArrow : {false, true}) {
        if (hasArrow) showing.process.templates.Instantiate("widgets/Arrow", target).SetActive(true);
        screen.SetTarget({.Target = target}, false, true);
        screen.OpenByFade();
        showing.Wait(1);
        EXPECT_EQ(isDark({0, 320}), !hasArrow);
        EXPECT_TRUE(isDark({0, -320}));
        screen.Close();
    }
}
