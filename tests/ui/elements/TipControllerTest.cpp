#include "ui/elements/TipController.h"

#include <gtest/gtest.h>

#include "engine/widgets/Rect.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/SpammedTip.h"

namespace {

struct Locked : ITipOwner {
    const Rect* button = nullptr;
    TipAlignment alignment = TipAlignment::Center;
    TipAlignment Alignment() const override { return alignment; }
    const Rect& SpawnPoint() const override { return *button; }
    std::string Label() const override { return "Opens at\nstar level 4"; }
};

TEST(TipController, ATipEndsWhereItsOwnerDoes) {
    TestPark park;
    park.Open();
    park.Pass(0.1);
    const MUI& ui = park.scene->container.Get<MUI>();
    const auto& tips = *ui.Owner().Find<TipController>();
    Rect& button = tips._parent->Owner().AddChild("Button").Add<Rect>();
    button.SetSize({128, 128});
    button.SetAnchoredPosition({540, 0}); // at the edge of the screen, which changes nothing
    Locked owner;
    owner.button = &button;
    const auto shown = [&] {
        tips.ShowTip(owner, false, TipDirection::Up);
        park.Pass(0.2);
        for (const SpammedTip* tip : tips._parent->Owner().FindAllBelow<SpammedTip>())
            if (tip->IsActive()) return tip->_rect->Corners();
        return std::array<Vec2, 4>{};
    };
    EXPECT_NEAR((shown()[0].x + shown()[2].x) / 2, button.MiddleOnScreen().x, 0.1f);
    owner.alignment = ITipOwner::TipAlignment::Right;
    EXPECT_NEAR(shown()[2].x, button.Corners()[2].x, 0.1f);
    owner.alignment = ITipOwner::TipAlignment::Left;
    EXPECT_NEAR(shown()[0].x, button.Corners()[0].x, 0.1f);
}

} // namespace
