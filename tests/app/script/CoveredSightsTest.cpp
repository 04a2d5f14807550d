/*
 * Lays pictures and a veil over, under and beside a text and checks when CoveredSights reports the
 * text as covered. The fixture puts the text in the middle of the canvas, and LookFor gathers the
 * names from repeated looks.
 */
#include "app/script/CoveredSights.h"

#include <gmock/gmock.h>

#include "engine/widgets/Image.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/Label.h"
#include "support/Showing.h"

using testing::ElementsAre;
using testing::IsEmpty;

struct CoveredSightsTest : testing::Test, Showing {
    Object& text = Put("widgets/Text", {0, 0});
    CoveredSights sights{process.container.Get<Interface>(), process.container.Get<WidgetArt>(), process.screen};

    CoveredSightsTest() {
        text.name = "Words";
        text.Find<Label>()->SetText("More guests, more fun!");
    }
    // No time passes here, only looks are counted: LookFor(1) looks twice and LookFor(5) six
    // times.
    std::vector<std::string> LookFor(int seconds) {
        std::vector<std::string> all;
        for (int i = 0; i <= seconds; ++i)
            for (const std::string& name : sights.Look()) all.push_back(name);
        return all;
    }
};

TEST_F(CoveredSightsTest, ATextUnderAPictureIsNamedAfterAMoment) {
    Object& picture = Put("widgets/Picture", {-200, 0});
    EXPECT_THAT(LookFor(1), IsEmpty()); // it may only pass by
    // Six more looks name the pair once, not again and again.
    EXPECT_THAT(LookFor(5), ElementsAre("Test/Canvas/Words is covered by Test/Canvas/" + picture.name));
}

TEST_F(CoveredSightsTest, WhatLiesBesideOrBehindOrDarkensAllCoversNothing) {
    // The first place among the siblings puts the picture behind the text, where the same position
    // no longer hides it.
    Put("widgets/Picture", {-200, 0}).SetPlaceAmongSiblings(0);
    Put("widgets/Picture", {0, 120});
    EXPECT_THAT(LookFor(5), IsEmpty());
    Put("widgets/Veil", {0, 0}); // a window opens
    // Lies over the text just as in the test above, but with the veil between them nothing is
    // reported.
    Put("widgets/Picture", {-200, 0});
    EXPECT_THAT(LookFor(5), IsEmpty());
}
