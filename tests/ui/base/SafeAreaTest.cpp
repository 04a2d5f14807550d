/*
 * Checks how SafeArea turns screen margins and a banner into anchors, which are fractions of the
 * screen, and what becomes of an object that has no rect.
 */
#include "ui/base/SafeArea.h"

#include <gtest/gtest.h>

#include "support/LogLines.h"
#include "support/Showing.h"
#include "ui/base/SafeAreaHelper.h"

TEST(SafeArea, KeepsPanelsClearOfCutOutsAndBanner) {
    Showing showing;
    showing.process.screen.Size.Set({1080, 2400});
    auto& helper = showing.process.container.Get<SafeAreaHelper>();
    const auto add = [&](bool onlyTopEdge) -> Rect& {
        Object& panel = showing.canvas->AddChild("Panel", false);
        auto& rect = panel.Add<Rect>();
        rect.SetAnchors({{0, 0}, {1, 1}});
        panel.Add<SafeArea>()._onlyTopEdge = onlyTopEdge;
        panel.SetActive(true);
        return rect;
    };
    const Rect &panel = add(false), &head = add(true);
    EXPECT_EQ(panel.GetAnchors(), (Anchors{{0, 0}, {1, 1}}));
    helper.ShowBanner(150, true);
    EXPECT_EQ(panel.GetAnchors(), (Anchors{{0, 150.f / 2400}, {1, 1}}));
    helper.ShowBanner(150, false);
    // The flag chooses the side: with false the banner is on top and leaves 2400 - 150 = 2250
    // below it.
    EXPECT_EQ(panel.GetAnchors(), (Anchors{{0, 0}, {1, 2250.f / 2400}}));
    helper.HideBanner();
    showing.process.screen.Safe.Set({.left = 54, .top = 120, .bottom = 60});
    // 54 / 1080 = 0.05 at the left, 60 / 2400 = 0.025 below, 1 - 120 / 2400 = 0.95 above; the
    // hidden banner no longer counts.
    EXPECT_EQ(panel.GetAnchors(), (Anchors{{0.05f, 0.025f}, {1, 0.95f}}));
    EXPECT_EQ(head.GetAnchors(), (Anchors{{0, 0}, {1, 0.95f}}));
}

TEST(SafeArea, WhatHasNoPlaceOnTheScreenGoes) {
    Showing showing;
    const LogLines log;
    const Ref<Object> lost = showing.canvas->AddChild("Lost", false);
    // Without a Rect there are no anchors to set: the object is destroyed, which empties the Ref,
    // and its name is logged.
    lost->Add<SafeArea>();
    lost->SetActive(true);
    showing.Wait(0.1);
    EXPECT_FALSE(lost);
    EXPECT_TRUE(log.Has("Lost"));
}
