#include "ui/elements/TipController.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/widgets/Rect.h"
#include "settings/RedeemCodePopup.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/ITipOwner.h"

namespace {

struct Locked : ITipOwner {
    const Rect* button = nullptr;
    TipAlignment alignment = TipAlignment::Center;
    TipAlignment Alignment() const override { return alignment; }
    const Rect& SpawnPoint() const override { return *button; }
    std::string Label() const override { return "Opens at\nstar level 4"; }
};

TEST(TipController, ATipStandsWholeBesideWhatItExplains) {
    TestPark park;
    park.Open();
    park.Pass(0.1);
    const MUI& ui = park.scene->container.Get<MUI>();
    const auto& tips = *ui.Owner().Find<TipController>();
    Rect& button = tips._parent->Owner().AddChild("Button").Add<Rect>();
    button.SetSize({128, 128});
    Locked owner;
    owner.button = &button;
    const Vec2 edge = ui.ScaledRectSize() / 2.f;
    using enum ITipOwner::TipAlignment;
    using enum TipDirection;
    struct Case {
        Vec2 at;
        ITipOwner::TipAlignment alignment;
        TipDirection asked, stands;
    };
    for (const Case& c : {Case{{0, 0}, Center, Up, Up}, Case{{0, 0}, Right, Up, Up}, Case{{0, 0}, Left, Down, Down},
                          Case{{edge.x - 64, 0}, Center, Up, Up}, Case{{0, edge.y - 64}, Center, Up, Down},
                          Case{{-edge.x + 64, -edge.y + 64}, Right, Down, Up}}) {
        button.SetAnchoredPosition(c.at);
        owner.alignment = c.alignment;
        tips.ShowTip(owner, false, c.asked);
        park.Pass(1.2);
        const auto shown = tips._parent->Owner().FindAllBelow<SpammedTip>();
        const auto tip = std::ranges::find_if(shown, [](const SpammedTip* each) { return each->IsActive(); });
        ASSERT_NE(tip, shown.end());
        const auto body = (*tip)->_rect->Corners(), of = button.Corners();
        const Vec2 low = ui.GetUIPositionCentred(Vec3(body[0], 0)), high = ui.GetUIPositionCentred(Vec3(body[2], 0));
        EXPECT_TRUE(c.stands == Up ? body[0].y > of[2].y : body[2].y < of[0].y)
            << c.at.x << " " << c.at.y << ": " << body[0].y << " to " << body[2].y << " beside " << of[0].y << " to "
            << of[2].y;
        EXPECT_TRUE(glm::all(glm::greaterThan(low, -edge + 23.f)) && glm::all(glm::lessThan(high, edge - 23.f)));
        if (c.at != Vec2(0)) continue;
        if (c.alignment == Center) EXPECT_NEAR(body[0].x + body[2].x, of[0].x + of[2].x, 0.2f);
        if (c.alignment == Right) EXPECT_NEAR(body[2].x, of[2].x, 0.1f);
        if (c.alignment == Left) EXPECT_NEAR(body[0].x, of[0].x, 0.1f);
    }
}

TEST(TipController, ATipLiesOverNoOtherWindow) {
    TestPark park;
    park.Open();
    park.Pass(0.1);
    MUI& ui = park.scene->container.Get<MUI>();
    const auto& tips = *ui.Owner().Find<TipController>();
    Locked owner;
    owner.button = &tips._parent->Owner().AddChild("Button").Add<Rect>();
    auto& window = ui.GetWindow<RedeemCodePopup>();
    for (const auto& act : {&Window::ContinueOpenByFade, &Window::CloseByFade}) {
        tips.ShowTip(owner, false, TipDirection::Up);
        park.Pass(0.1);
        EXPECT_EQ(park.scene->All<SpammedTip>().size(), 1u);
        (window.*act)();
        park.Pass(0.1);
        EXPECT_TRUE(park.scene->All<SpammedTip>().empty());
    }
}

} // namespace
