/*
 * Checks how Obstacles finds the way for a box to leave the buttons that carry CoversPark, and who
 * gives way to whom. WayOff answers with a shift, zero where the box may stay, or with nothing
 * where it has no place at all.
 */
#include "ui/elements/CoversPark.h"

#include <gtest/gtest.h>

#include "support/Showing.h"

TEST(CoversPark, WhatAButtonCoversMovesToTheNearestPlaceWhereItIsSeen) {
    Showing showing;
    const MUI& ui = showing.AddWindows();
    for (const Vec2 place : {Vec2(480, 0), Vec2(480, 200)}) // at the right edge, one above the other
        showing.Put("widgets/Button", place).Add<CoversPark>();
    for (CoversPark* cover : showing.scene->All<CoversPark>()) cover->Owner().Find<Rect>()->SetSize({200, 200});

    const auto wayOf = [&](Vec2 middle) { return Obstacles(ui).WayOff(middle - 40.f, middle + 40.f); };
    EXPECT_EQ(wayOf({300, 0}), Vec2(0));
    // The box spans 360 to 440 and the buttons begin at 380; moved 72 to the left it ends at 368,
    // which leaves a gap of 12.
    EXPECT_EQ(wayOf({400, 100}), Vec2(-72, 0)); // beside both
    EXPECT_EQ(wayOf({560, -60}), Vec2(0, -92)); // below: there is no room at the edge
    EXPECT_EQ(wayOf({900, 0}), Vec2(0)) << "it is out of sight";
}

TEST(CoversPark, WhatMattersLessMakesWay) {
    Showing showing;
    const MUI& ui = showing.AddWindows();
    const auto put = [&](Vec2 place, int rank, Vec2 size = {200, 100}) -> Object& {
        Object& made = showing.Put("widgets/Button", place);
        made.Add<CoversPark>()._rank = rank;
        made.Find<Rect>()->SetSize(size);
        return made;
    };
    const auto wayOf = [&](const Object& own) {
        const Rect& rect = *own.Find<Rect>();
        const Vec2 low = rect.AnchoredPosition() - rect.Size() / 2.f;
        return Obstacles(ui, &own).WayOff(low, low + rect.Size());
    };
    const Object &price = put({0, 0}, 1), &tip = put({150, 0}, 2), &neighbour = put({-150, 10}, 2);
    EXPECT_EQ(wayOf(price), Vec2(0));
    // The lower rank stays and the higher one moves: the tip begins at 50, the price ends at 100,
    // and 50 + 62 = 112 keeps the gap of 12.
    EXPECT_EQ(wayOf(tip), Vec2(62, 0));
    EXPECT_EQ(wayOf(neighbour), Vec2(-62, 0));
    tip.Find<Rect>()->SetAnchoredPosition({0, 300});
    neighbour.Find<Rect>()->SetAnchoredPosition({0, 340});
    EXPECT_EQ(wayOf(tip), Vec2(0)) << "it was there first";
    // Of equal ranks the one made earlier stays. The tip ends at 350, the neighbour begins at 290,
    // and 290 + 72 = 362.
    EXPECT_EQ(wayOf(neighbour), Vec2(0, 72));

    put({0, -500}, 1, {1200, 800}); // it leaves no room
    // With nowhere to go it stays by default and covers the larger one.
    EXPECT_EQ(wayOf(put({0, -500}, 2)), Vec2(0));
    Object& badge = put({0, -500}, 4);
    badge.Find<CoversPark>()->_withoutRoom = WithoutRoom::StaysAway;
    EXPECT_FALSE(wayOf(badge));
    // As large as the one before but of rank 0, which is not to be covered even for want of room.
    put({0, -500}, 0, {1200, 800});
    EXPECT_FALSE(wayOf(put({0, -500}, 2)));
}

TEST(CoversPark, WordsNeverCoverOthersNorTheirTails) {
    Showing showing;
    const MUI& ui = showing.AddWindows();
    const auto speak = [&](Vec2 size) -> Object& {
        Object& made = showing.Put("widgets/Button", Vec2(0));
        auto& cover = made.Add<CoversPark>();
        cover._rank = 3;
        cover._tail = 40;
        cover._withoutRoom = WithoutRoom::SparesTexts;
        made.Find<Rect>()->SetSize(size);
        return made;
    };
    Object& first = speak({600, 100});
    const Object& second = speak({600, 100});
    const auto way = [&] { return Obstacles(ui, &second).WayOff({-300, -150}, {300, -50}); };
    // The first button reaches down to -50 and its tail to -90; the top of the box goes from -50
    // to -102, again 12 clear.
    EXPECT_EQ(way(), Vec2(0, -52)); // below the tail
    first.Find<Rect>()->SetSize({1200, 1500});
    EXPECT_FALSE(way());

    auto& mark = *first.Find<CoversPark>();
    mark._rank = 1;
    EXPECT_TRUE(way()) << "without room it may lie on a mark";
    mark._isText = true;
    EXPECT_FALSE(way()) << "but not on a hint";
}
