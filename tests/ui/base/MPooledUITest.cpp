/*
 * Checks with a bare popup that the pool closes one window when another opens, puts the opened one
 * last among its siblings, and hands out closed windows again.
 */
#include "ui/base/MPooledUI.h"

#include <gtest/gtest.h>

#include "support/Showing.h"
#include "ui/base/MUI.h"

namespace {

// Raises the pooled events itself, after the base class has done its part.
class StationPopup : public PoolableWindow {
    WindowType _windowType() const override { return {"BuildingUpgradeWindow"}; }
    void OnOpened() override {
        Window::OnOpened();
        PooledOpened.Raise(this);
    }
    void OnClosed() override {
        Window::OnClosed();
        PooledClosed.Raise(this);
    }
};
BOOST_DESCRIBE_STRUCT(StationPopup, (), ())

} // namespace

TEST(MPooledUI, KeepsOneWindowOpenAndUsesClosedOnesAgain) {
    Showing showing;
    showing.process.kinds.Add<StationPopup>();
    const Template popup{"Popup", ParseContent(R"({ "components": { "Rect": {}, "StationPopup": {} } })").get_object()};
    MPooledUI& pool = showing.AddWindows().PooledUI();
    pool._templates = {{&popup}};

    auto& slide = pool.GetNewPooledWindow<StationPopup>();
    auto& bar = pool.GetNewPooledWindow<StationPopup>();
    EXPECT_NE(&slide, &bar);
    slide.Open();
    bar.Open();
    EXPECT_FALSE(slide.IsOpened.Get());
    EXPECT_EQ(bar.Owner().Parent()->Children().back().get(), &bar.Owner());

    bar.Close();
    auto& taken = pool.GetPooledWindow<StationPopup>();
    // A window handed out counts as taken even before it opens, so a second request gets another;
    // closing it sets it free.
    EXPECT_NE(&pool.GetPooledWindow<StationPopup>(), &taken);
    taken.Open();
    taken.Close();
    EXPECT_EQ(&pool.GetPooledWindow<StationPopup>(), &taken);
}
