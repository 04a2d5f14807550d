#include "ui/elements/CoversPark.h"

#include <gtest/gtest.h>

#include "support/Showing.h"

TEST(CoversPark, WhatAButtonCoversMovesToTheNearestPlaceWhereItIsSeen) {
    Showing showing;
    const MUI& ui = showing.AddWindows();
    for (const Vec2 place : {Vec2(480, 0), Vec2(480, 200)}) // at the right edge, one above the other
        showing.Put("widgets/Button", place).Add<CoversPark>();
    for (CoversPark* cover : showing.scene->All<CoversPark>()) cover->Owner().Find<Rect>()->SetSize({200, 200});

    const auto wayOf = [&](Vec2 middle) { return CoversPark::WayOff(ui, middle - 40.f, middle + 40.f); };
    EXPECT_EQ(wayOf({300, 0}), Vec2(0));
    EXPECT_EQ(wayOf({400, 100}), Vec2(-72, 0)); // beside both
    EXPECT_EQ(wayOf({560, -60}), Vec2(0, -92)); // below: there is no room at the edge
    EXPECT_EQ(wayOf({900, 0}), Vec2(0)) << "it is out of sight";
}
