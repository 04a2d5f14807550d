/*
 * Tests how marks over the park share the screen with each other and with buttons. Marks are hung
 * at the middle and buttons are placed by hand; Look then lets time pass and has the plan place
 * everything step by step. The plan writes position and opacity back into the marks, and the tests
 * read them there. As marks glide and fade, one step shows the start of a change and a whole
 * second its result.
 */
#include "park/marks/MarkPlan.h"
#include "ui/elements/CoversPark.h"

#include <gtest/gtest.h>

#include "engine/widgets/Rect.h"
#include "support/TestPark.h"
#include "view/camera/MCamera.h"

namespace {

using enum PlacedMark::Rank;
using enum PlacedMark::Side;
using enum PlacedMark::WithoutRoom;

// Owns the mark and hands that same object to the plan, so a test that keeps a reference sees
// where it was placed.
struct Hanging : Component, HasMarks {
    PlacedMark mark{Sum, Middle, Hides};
    void AddTo(MarkPlan& plan) override { plan.Add(mark); }
};

struct MarkPlanTest : testing::Test, TestPark {
    MarkPlan& plan = scene->container.Get<MarkPlan>();

    MarkPlanTest() {
        Open();
        Pass(0.1);
    }
    // Over the middle of the screen.
    PlacedMark& Hang(PlacedMark::Rank rank, Vec2 size, PlacedMark::WithoutRoom withoutRoom = Hides) {
        PlacedMark& mark = scene->Root().AddChild("Mark").Add<Hanging>().mark;
        // Assigns the whole mark, which would wipe a size or place set earlier; both are therefore
        // filled in afterwards.
        mark = {rank, Middle, withoutRoom};
        mark.size = size;
        const Ray ray = scene->container.Get<MCamera>().WorldCamera().ScreenToRay(process->screen.Size.Get() / 2.f);
        // Follows the ray to the ground at height 0. From a height of 30 with a direction of -0.5
        // in y it goes 60 units along the ray. A camera looking level would divide by zero.
        mark.of = ray.from - ray.direction * (ray.from.y / ray.direction.y);
        return mark;
    }
    Rect& PutButton(Vec2 size, Vec2 middle) {
        // Hangs below the plan's own object, so its position counts from the same middle as that
        // of the marks.
        Object& button = plan.Owner().AddChild("Button");
        Rect& rect = button.Add<Rect>();
        rect.SetSize(size);
        rect.SetAnchoredPosition(middle);
        button.Add<CoversPark>();
        return rect;
    }
    void Look(double seconds = Step) {
        // The half step of slack absorbs rounding: the default time gives exactly one round, and a
        // second neither loses nor gains one.
        for (double left = seconds; left > Step / 2; left -= Step) {
            Pass(Step);
            plan.PlaceAll();
        }
    }
};

TEST_F(MarkPlanTest, WhatMattersMoreKeepsItsPlaceAndTheOthersGlideBesideIt) {
    const PlacedMark& word = Hang(Word, {200, 100});
    Look();
    const Vec2 own = word.middle;
    EXPECT_LT(glm::length(own), 1) << "it hangs where it belongs";
    const PlacedMark& price = Hang(Building, {300, 100});
    Look();
    EXPECT_EQ(price.middle, own);
    const float first = glm::distance(word.middle, own);
    EXPECT_GT(first, 1);
    EXPECT_LT(first, 50) << "it glides";
    Look(1);
    // Both are 100 high, so their middles must be more than 100 apart to be clear of each other;
    // up to 120 leaves room for the margin.
    EXPECT_NEAR(std::abs(word.middle.y - own.y), 100, 20) << "as near as it can";
    EXPECT_GT(std::abs(word.middle.y - own.y), 100) << "with a margin between them";
}

TEST_F(MarkPlanTest, WithoutRoomSomeHideAndOthersCoverMarksButNeverButtons) {
    // Fills so much of the screen that neither of the smaller marks finds a free place.
    Hang(Building, {1000, 1500});
    const PlacedMark &sum = Hang(Sum, {200, 100}), &tips = Hang(Tips, {200, 100}, CoversMarks);
    Look();
    EXPECT_EQ(sum.opacity, 0);
    EXPECT_EQ(tips.opacity, 1);
    EXPECT_FALSE(tips.IsAside());
    const Vec2 own = tips.middle;
    PutButton({200, 100}, own);
    Look(1);
    EXPECT_GT(glm::distance(tips.middle, own), 100);
    PutButton({1000, 1200}, own);
    Look(1);
    EXPECT_NEAR(tips.opacity, 0, 0.01) << "it would lie under the button";
}

TEST_F(MarkPlanTest, LessIsSeenOfWhatSlidesBelowAButton) {
    // The button reaches down to -50. An area that ends at -60 is seen fully, and one up to -40
    // partly. Up to 40 nothing is seen, though more than half of it lies free: the result isn't
    // the plain share of the area.
    PutButton({200, 100}, {0, 0});
    Look();
    EXPECT_EQ(plan.SeenPart({-50, -200}, {50, -60}), 1);
    EXPECT_GT(plan.SeenPart({-50, -200}, {50, -40}), 0.5f);
    EXPECT_LT(plan.SeenPart({-50, -200}, {50, -40}), 1);
    EXPECT_EQ(plan.SeenPart({-50, -200}, {50, 40}), 0);
}

TEST_F(MarkPlanTest, NothingHangsUnderTheTailOfABubble) {
    const PlacedMark& mark = Hang(Sum, {60, 60});
    Rect& bubble = PutButton({400, 100}, {0, 100});
    Look(1);
    EXPECT_FALSE(mark.IsAside());
    // The bubble ends at 50, clear of the mark's upper edge at 30. The tail, 84 high around the
    // bubble's lower edge, reaches down to 8 and so into the mark. It has no cover component
    // itself and counts as part of the bubble.
    Rect& tail = bubble.Owner().AddChild("Tail").Add<Rect>();
    tail.SetSize({84, 84});
    tail.SetAnchoredPosition({0, -50});
    Look(1);
    EXPECT_TRUE(mark.IsAside());
}

TEST_F(MarkPlanTest, NothingJumpsToAndFroWhilePeopleHopNextToIt) {
    const PlacedMark& mark = Hang(Building, {200, 100});
    PutButton({200, 1000}, {-220, 0}); // there is room above and below only
    PutButton({200, 1000}, {220, 0});
    Rect& speaks = PutButton({200, 100}, {0, 103});
    Look();
    EXPECT_TRUE(mark.IsAside());
    float way = 0;
    for (int hop = 0; hop < 20; ++hop) {
        // The lower edge moves between 49 and 60 while the mark's own place ends at 50, so that
        // place is by turns covered and free. The mark must stay aside all the same, moving less
        // than one unit in twenty hops.
        speaks.SetAnchoredPosition({0, hop % 2 == 0 ? 99.f : 110.f});
        const Vec2 before = mark.middle;
        Look(0.2);
        way += glm::distance(mark.middle, before);
    }
    EXPECT_LT(way, 1);
    speaks.SetAnchoredPosition({0, 600});
    Look(1);
    EXPECT_FALSE(mark.IsAside()) << "there is room again where it belongs";
}

} // namespace
