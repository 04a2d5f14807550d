#include "ui/elements/PopupAlignmentSetter.h"

#include <gtest/gtest.h>

#include "support/Showing.h"

TEST(PopupAlignmentSetter, PutsTheTipOfTheTailWhereTheBubbleIsPlaced) {
    Showing showing;
    Object& object = showing.canvas->AddChild("Bubble");
    auto& body = object.Add<Rect>();
    body.SetSize({400, 200});
    auto& tail = object.AddChild("Tail").Add<Rect>();
    tail.SetSize({40, 50});
    auto& setter = object.Add<PopupAlignmentSetter>();
    setter._body = body;
    setter._tail = tail;
    setter._tailHorizontalOffset = 30;
    setter._tailVerticalOffset = 10;
    struct {
        Alignment alignment;
        Vec2 middleOfBody; // from the tip
    } const cases[] = {
        {Alignment::TopCenter, {0, 140}},   {Alignment::BottomCenter, {0, -140}}, {Alignment::TopLeft, {150, 140}},
        {Alignment::TopRight, {-150, 140}}, {Alignment::BottomLeft, {150, -140}},
    };
    for (const auto& [alignment, middle] : cases) {
        setter.SetAlignment(alignment);
        const Vec2 fromTip = body.MiddleOnScreen() - Canvas::TargetResolution * 0.5f;
        EXPECT_NEAR(fromTip.x, middle.x, 0.01f) << static_cast<int>(alignment);
        EXPECT_NEAR(fromTip.y, middle.y, 0.01f) << static_cast<int>(alignment);
    }
}
