#include <gtest/gtest.h>

#include <numbers>

#include "core/pool/MPool.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Panel.h"
#include "support/Showing.h"
#include "ui/elements/IconedProgressBarUIElement.h"
#include "ui/elements/IdleWidgets.h"
#include "ui/elements/StarAnimator.h"

namespace {

struct IdleWidgets : testing::Test, Showing {
    Object& widget = canvas->AddChild("Widget", false);
    IdleWidgets() { widget.Add<Rect>(); }
};

TEST_F(IdleWidgets, FadeInAndOutFromFullyShown) {
    const auto& image = widget.Add<Image>();
    auto& fading = widget.Add<AlphaTweener>();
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
    EXPECT_EQ(rect.AnchoredPosition(), Vec2(105, 200));
    Wait(std::numbers::pi / 4); // a quarter of the way round
    EXPECT_NEAR(rect.AnchoredPosition().x, 100, 0.3f);
    EXPECT_NEAR(rect.AnchoredPosition().y, 190, 0.3f);
}

TEST_F(IdleWidgets, LittleStarsComeAndGoWithTheirWindow) {
    Object& pool = scene->Root().AddChild("Pool", false);
    const auto& stars = scene->container.Bind(pool.Add<MPool>());
    pool.SetActive(true);
    widget.Add<StarAnimator>()._starTemplate.it = &process.templates.Get("widgets/LittleStar");
    const auto shown = [&] {
        return stars.GetTotalCount() - stars.GetFreeCount(&process.templates.Get("widgets/LittleStar"));
    };
    widget.SetActive(true);
    EXPECT_EQ(shown(), 3);
    Wait(10);
    EXPECT_GT(shown(), 2);
    EXPECT_LT(shown(), 10);
    widget.SetActive(false);
    EXPECT_EQ(shown(), 0);
}

TEST_F(IdleWidgets, AnIconRidesOnTheEdgeOfABar) {
    widget.Find<Rect>()->_size = {500, 50};
    auto& icon = widget.AddChild("Icon").Add<Rect>();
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
