/*
 * Opens the research window on a visited street and checks which ways to a box it offers as books,
 * attempts and gems change. The window and the research model live in the same street, so a test
 * can spend an attempt on the model and read the result from the buttons and the timer label. Time
 * has to run on after an attempt before the next offer shows. The last test counts analytics
 * reports to tell a new ad offer from one that merely stays visible.
 */
#include "meta/research/ResearchScreen.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "meta/VisitedStreet.h"
#include "meta/research/MResearchCenter.h"
#include "meta/research/ResearchButtons.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "support/Reports.h"

namespace {

struct ResearchScreenTest : VisitedStreet {
    ResearchScreen& screen = Window<ResearchScreen>();
    MResearchCenter& research = Street().Get<MResearchCenter>();

    // Words come in a fixed order, each with a trailing space: a book and gems read "book gems ",
    // and no offer at all reads as an empty string.
    std::string Offered() { // what can be tapped now
        const ResearchButtons& buttons = screen.Buttons();
        std::string offered;
        if (buttons._booksButton->IsUsable()) offered += "book ";
        if (buttons._freeButton->IsUsable()) offered += "free ";
        if (buttons._rewardedButton->Owner().IsActive()) offered += "ad ";
        if (buttons._gemsButton->IsUsable()) offered += "gems ";
        return offered;
    }
};

TEST_F(ResearchScreenTest, ATapBesideItClosesItUnlessALessonGoesOn) {
    screen.Open();
    park.Run(0.1);
    // The lesson has to come first, because the tap outside a lesson closes the screen for good.
    for (const bool isLesson : {true, false}) {
        screen.SetTutorialMode(isLesson);
        screen.Owner().FindNamed("Veil")->Find<Button>()->Click();
        park.Run(0.5);
        EXPECT_EQ(screen.IsOpened.Get(), isLesson);
    }
}

TEST_F(ResearchScreenTest, OffersTheCheapestWay) {
    GameStats& player = Get<GameStats>();
    // Takes away whatever gems the player starts with, so that "gems " can't appear until 40 are
    // granted below.
    player.RegisterHardTransaction(-player.HardBalance().Get());
    screen.Open();
    park.Run(0.1);
    EXPECT_EQ(Offered(), "free ");
    player.BusinessBooks.Set(1);
    EXPECT_EQ(Offered(), "book free ") << "one doesn't hide the other";
    screen.SetTutorialMode(true);
    EXPECT_EQ(Offered(), "book ");
    screen.SetTutorialMode(false);
    player.BusinessBooks.Set(0);
    screen.Buttons()._freeButton->Click();
    EXPECT_EQ(Offered(), "") << "a moment later";
    // The box is opened on the model, without an ad being watched, so the label counts 3, 2, 1 and
    // the loop ends with none left.
    for (int left = 3; left > 0; --left) {
        park.Run(0.4);
        EXPECT_EQ(Offered(), "ad ");
        EXPECT_EQ(screen._timerLabel->Text(), "Ideas left today: " + std::to_string(left));
        research.OpenFreeBox();
    }
    // About 30 seconds into a wait of 24 hours, 23:59:30 remains, and the label leaves out the
    // seconds.
    park.Run(30);
    EXPECT_EQ(Offered(), "");
    EXPECT_EQ(screen._timerLabel->Text(), "Next free: 23h 59m");
    player.RegisterHardTransaction(40);
    EXPECT_EQ(Offered(), "gems ");
    player.BusinessBooks.Set(1);
    EXPECT_EQ(Offered(), "book gems ");
}

TEST_F(ResearchScreenTest, AnAdCountsAsOfferedOnlyToWhoHasNoBook) {
    GameStats& player = Get<GameStats>();
    research.OpenFreeBox(); // from now on they take an ad
    park.Run(1);
    const auto offersAfter = [this](const auto& act) {
        // Drops what was reported earlier, so that the count covers act alone.
        TakeReports(Get<MAnalytics>());
        act();
        return TakeReports(Get<MAnalytics>(), {"ad_view_interaction"}).size();
    };
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_EQ(offersAfter([this] { screen.Open(); }), 1u);
        EXPECT_EQ(offersAfter([&] { player.RegisterHardTransaction(1); }), 0u) << "it is still the same offer";
        EXPECT_EQ(offersAfter([&] { player.BusinessBooks.Set(1); }), 0u);
        // Spending the book brings the ad back as a new offer, hence one more report.
        EXPECT_EQ(offersAfter([&] { player.BusinessBooks.Set(0); }), 1u);
        screen.Close();
    }
    player.BusinessBooks.Set(1);
    EXPECT_EQ(offersAfter([this] { screen.Open(); }), 0u);
    EXPECT_FALSE(screen.Buttons()._rewardedButton->IsLocked()) << "it works nevertheless";
}

} // namespace
