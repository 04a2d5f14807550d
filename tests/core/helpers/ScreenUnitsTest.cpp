#include "core/helpers/ScreenUnits.h"

#include <gtest/gtest.h>

#include "core/Process.h"

TEST(ScreenUnitsTest, EveryScreenIsAbout750Wide) {
    EXPECT_EQ(UIScreenSize({1080, 1920}), Vec2(750, 1333));
    EXPECT_EQ(UIScreenSize({1536, 2048}), Vec2(1000, 1334));
    EXPECT_EQ(UIScreenSize({1920, 1080}), Vec2(1333, 750));
    EXPECT_EQ(InputToVirtualCoords({540, 960}, {1080, 1920}), Vec2(375, 666.5f));
}

TEST(ScreenUnitsTest, AWidgetFindsItsPlaceOverAnother) {
    Process process(SPLASHVALE_SOURCE_ASSETS);
    Object& root = process.scenes.Add("Widgets").Root();
    const auto add = [](Object& parent, Vec2 place) -> Rect& {
        Rect& rect = parent.AddChild("Widget", false).Add<Rect>();
        rect._size = {20, 10};
        rect._position = place;
        rect.Owner().SetActive(true);
        return rect;
    };
    const Rect& from = add(root, {300, 200});
    Rect& around = add(root, {100, 50});
    around.Owner().SetLocalScale(Vec3(2));
    Rect& to = add(around.Owner(), {5, 5});
    to.SetAnchoredPosition(SwitchToRectTransform(from, to));
    EXPECT_NEAR(glm::distance(to.MiddleOnScreen(), from.MiddleOnScreen()), 0, 1e-3);
}
