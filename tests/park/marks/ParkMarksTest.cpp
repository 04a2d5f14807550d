/*
 * Tests the words, sums and coins that pop up over the park by what is really drawn. Marks are
 * shown at a point in the park, time passes, and the drawing is searched for letters in the colour
 * of words or of money. The area around them is compared with other areas, with buttons or with
 * itself under another zoom. Coins are checked only by whether they were sent.
 */
#include "park/marks/ParkMarks.h"

#include <gtest/gtest.h>

#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "park/marks/EarnedCoins.h"
#include "park/speech/DialogueBubbleController.h"
#include "park/speech/DialogueInfo.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/elements/CoversPark.h"
#include "view/camera/MCamera.h"

namespace {

struct ParkMarksTest : testing::Test, TestPark {
    ParkMarks& marks = scene->container.Get<ParkMarks>();

    struct Area { // pixels
        // Starts inside out, so the first letter sets all four sides, and an area that got none
        // can be told by low lying above high.
        Vec2 low{1e6f}, high{-1e6f};
        bool IsEmpty() const { return low.x > high.x; }
        // Strict comparison: areas that only touch, such as 0 to 10 and 10 to 20, don't meet.
        bool Meets(const Area& o) const {
            return glm::all(glm::lessThan(low, o.high)) && glm::all(glm::greaterThan(high, o.low));
        }
    };
    Area AreaOf(Color color) const { // of all letters in it
        Sheet sheet(process->container.Get<WidgetArt>());
        sheet.Begin(*marks.Owner().Find<Rect>(), 1, {}, nullptr);
        // The plan has to place the marks before they are drawn, or the drawing would show them
        // where they were before.
        scene->container.Get<MarkPlan>().PlaceAll();
        marks.Draw(sheet);
        // Colours are compared as whole bytes, 0.2 becoming 51, so small rounding differences
        // don't matter. Opacity is left out, which lets fading letters still count.
        const glm::u8vec3 wanted(glm::round(Vec3(color) * 255.f));
        Area area;
        for (const SheetQuad& letter : sheet.Quads()) {
            if (letter.kind != SheetQuad::Field || glm::u8vec3(letter.top) != wanted) continue;
            // The half size is scaled by the length of the letter's axes: 0.5 along an axis of
            // length 40 makes 20 pixels.
            const Vec2 half(letter.half.x * glm::length(letter.right), letter.half.y * glm::length(letter.up));
            area.low = glm::min(area.low, letter.middle - half);
            area.high = glm::max(area.high, letter.middle + half);
        }
        return area;
    }
    // Goes from a pixel back to the spot on the ground, at height 0, that the camera shows there.
    Vec3 InParkAt(Vec2 onScreen) const {
        const Ray ray = scene->container.Get<MCamera>().WorldCamera().ScreenToRay(onScreen);
        return ray.from - ray.direction * (ray.from.y / ray.direction.y);
    }
};

TEST_F(ParkMarksTest, WhatIsNewerLiesBelowWhatWasSaidBefore) {
    Open();
    Pass(0.1);
    const Vec3 place = InParkAt(process->screen.Size.Get() / 2.f);
    marks.ShowWord("CheerSuper", place);
    Pass(0.2);
    marks.ShowMoney(1234, place);
    Pass(0.25); // it has its size
    int seen = 0;
    // Looks at each step until the word has gone. Money was shown later and must still be there
    // the whole time.
    for (; !AreaOf(marks._wordColor).IsEmpty(); Pass(Step), ++seen) {
        const Area word = AreaOf(marks._wordColor), money = AreaOf(marks._moneyColor);
        ASSERT_FALSE(money.IsEmpty());
        EXPECT_FALSE(word.Meets(money)) << seen;
    }
    // Without this the test would pass even if the word had vanished before the first look.
    EXPECT_GT(seen, 30);
}

TEST_F(ParkMarksTest, SumsShowBesideButtonsAndWhatPeopleSay) {
    Open();
    Pass(0.1);
    Object& head = scene->Root().AddChild("Head");
    head.SetPosition(InParkAt(process->screen.Size.Get() / 2.f));
    auto& speaker = head.Add<DialogueInfo>();
    speaker.DialoguePoint = &head;
    scene->container.Get<DialogueBubbleController>().GetDialogue(speaker, {.text = "Best. Day. Ever."});
    // Gives the bubble time to come up before the covers are listed.
    Pass(0.5);
    int buttons = 0;
    for (const CoversPark* cover : scene->All<CoversPark>()) {
        const auto corners = cover->Owner().Find<Rect>()->Corners();
        const Area button{corners[0], corners[2]};
        marks.ShowMoney(1234, InParkAt((button.low + button.high) / 2.f));
        Pass(0.5);
        const Area money = AreaOf(marks._moneyColor);
        EXPECT_FALSE(money.IsEmpty()) << cover->Owner().name;
        EXPECT_FALSE(money.Meets(button)) << cover->Owner().name;
        // Waits until the sum has gone. The area takes in letters of that colour from the whole
        // drawing, so the next sum would otherwise be measured together with this one.
        Pass(ParkMarks::ShownFor);
        ++buttons;
    }
    EXPECT_GT(buttons, 0);
}

TEST_F(ParkMarksTest, SumsAreAsLargeFromAfarAsFromNear) {
    Open();
    Pass(0.1);
    marks.ShowMoney(1234, InParkAt(process->screen.Size.Get() / 2.f));
    Pass(0.5);
    float heights[2];
    // No time passes between the two drawings, so only the zoom differs. A sum that shrank with
    // the park would be 50 / 15, more than three times, smaller from afar.
    for (const bool isFar : {false, true}) {
        scene->container.Get<MCamera>().WorldCamera()._orthographicSize = isFar ? 50 : 15;
        const Area money = AreaOf(marks._moneyColor);
        heights[isFar] = money.high.y - money.low.y;
    }
    EXPECT_GT(heights[0], 10);
    EXPECT_NEAR(heights[0], heights[1], 1);
}

TEST_F(ParkMarksTest, WhatIsCarriedShowsWhatItWillBringUntilItIsThere) {
    Open();
    Pass(0.1);
    Object& sweet = scene->Root().AddChild("Sweet");
    sweet.SetPosition(InParkAt(process->screen.Size.Get() / 2.f));
    marks.ShowCarried(1234, sweet);
    // Far longer than the other tests wait for a sum; what ends this one is the carried object's
    // destruction, seen one step later.
    Pass(10);
    EXPECT_FALSE(AreaOf(marks._moneyColor).IsEmpty());
    sweet.Destroy();
    Pass(Step);
    EXPECT_TRUE(AreaOf(marks._moneyColor).IsEmpty());
}

TEST_F(ParkMarksTest, CoinsOfTwoPaymentsFlyToTheCounterAtOnceAndNoneBehindAWindow) {
    Open();
    Pass(0.1);
    auto& coins = scene->container.Get<EarnedCoins>();
    const Vec2 middle = process->screen.Size.Get() / 2.f;
    const auto send = [&] { return coins.Leap(middle, middle, 3, Now()); };
    // The second payment is sent only if the first succeeded, so two are on their way when the
    // third is refused. A second later there is room again.
    EXPECT_TRUE(send() && send());
    EXPECT_FALSE(send());
    Pass(1);
    EXPECT_TRUE(send());
    // The send just before has succeeded, and only one payment is in the air, so the refusal comes
    // from the window.
    scene->container.Get<MUI>().ShowWindow<LevelQuestPopup>();
    EXPECT_FALSE(send());
}

} // namespace
