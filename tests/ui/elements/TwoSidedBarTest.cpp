#include "ui/elements/TwoSidedBar.h"

#include <gtest/gtest.h>

#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "support/Showing.h"

TEST(TwoSidedBar, BackLeadsAndFrontFollowsAlsoDownwards) {
    Showing showing;
    Object& object = showing.Put("widgets/Bar", {0, 0});
    Object& back = showing.process.templates.Instantiate("widgets/Bar", object);
    auto& bar = object.Add<TwoSidedBar>();
    bar._filling = object.FindNamed("Filling")->Find<Panel>();
    bar._fillingBack = back.FindNamed("Filling")->Find<Panel>();
    bar._progressLabel = object.FindNamed("Text")->Find<Label>();
    bar.SetProgress(4, 8);
    EXPECT_EQ(bar._progressLabel->Text(), "4/8");
    showing.Wait(0.3);
    EXPECT_GT(bar._fillingBack->_fill, bar._filling->_fill);
    showing.Wait(1);
    EXPECT_FLOAT_EQ(bar._filling->_fill, 0.5f);
    bar.SetProgress(2, 8);
    showing.Wait(1);
    EXPECT_FLOAT_EQ(bar._filling->_fill, 0.25f);
    EXPECT_FLOAT_EQ(bar._fillingBack->_fill, 0.25f);
    bar.SetProgress(0, 8); // is full once before it is empty
    showing.Wait(1.2);
    EXPECT_GT(bar._filling->_fill, 0.9f);
    showing.Wait(1);
    EXPECT_EQ(bar._filling->_fill, 0);
}
