/*
 * Follows the choice of a difficulty from the start of an event to its end, in memory and in the
 * save, and then through the windows. The current choice lasts as long as its event, while the
 * marks of completion outlast it. The window test takes the reports in steps, so that each check
 * sees just what was told since the one before.
 */
#include "candyshop/difficulty/CandyShopDifficulty.h"

#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "candyshop/CandyShopPark.h"
#include "candyshop/window/CandyShopDifficultyPopup.h"
#include "candyshop/window/CandyShopEventPopup.h"
#include "engine/widgets/Button.h"
#include "support/Reports.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

TEST(CandyShopDifficultyTest, IsChosenForAnEventAndRemembersWhatWasFinished) {
    CandyShopPark park;
    auto& difficulty = park.The<CandyShopDifficulty>();
    EXPECT_EQ(park.Prefs().GetString("CandyShopDifficulty"),
              R"({"DifficultyData":[{"_difficulty":0,"_completed":false},{"_difficulty":1,"_completed":false}],)"
              R"("CurrentDifficulty":-1})");
    // Without a choice, which is -1 in the save, there is no entry to mark, so both stay
    // uncompleted.
    difficulty.SaveEventCompletion(); // of none
    EXPECT_FALSE(difficulty.WasAnyCompleted());

    park.Begin(Difficulty::Hard);
    EXPECT_EQ(difficulty.CurrentDifficulty(), Difficulty::Hard);
    EXPECT_EQ(GetDifficultyExternally(park.Prefs()), Difficulty::Hard);
    difficulty.SaveEventCompletion();
    // The end of the event puts the choice back to None but must not touch the completion saved
    // just before.
    park.Force(ChallengeEventState::Inactive);
    EXPECT_EQ(difficulty.CurrentDifficulty(), Difficulty::None);
    EXPECT_TRUE(difficulty.WasAnyCompleted());
    EXPECT_EQ(park.Prefs().GetString("CandyShopDifficulty"),
              R"({"DifficultyData":[{"_difficulty":0,"_completed":false},{"_difficulty":1,"_completed":true}],)"
              R"("CurrentDifficulty":-1})");
}

TEST(CandyShopDifficultyTest, TheWindowOfTheEventMakesWayForTheChoice) {
    CandyShopPark park;
    park.Begin(Difficulty::Normal);
    park.The<CandyShopDifficulty>().SaveEventCompletion();
    park.The<CandyShopDifficulty>().Forget();
    park.The<QueuedEventsController>().Mediator.AddToExceptions<CandyShopEventPopup>(1);
    MUI& ui = park.The<MUI>();
    const auto told = [&park] { return TakeReports(park.The<MAnalytics>(), {"window_opened", "window_closed"}); };
    using testing::Contains, testing::ElementsAre, testing::Not, testing::StartsWith;

    ui.ShowWindowByFade<CandyShopEventPopup>();
    told();
    ui.GetWindow<CandyShopEventPopup>()._enterButton->Click();
    // ElementsAre fixes the order as well: the choice is reported open before the event window is
    // reported closed.
    EXPECT_THAT(told(), ElementsAre(StartsWith("window_opened CandyShopDifficultyPopup"),
                                    StartsWith("window_closed CandyShopEventPopup")));
    park.Run(1);
    ui.GetWindow<CandyShopDifficultyPopup>().CloseByFade();
    park.Run(1);
    EXPECT_FALSE(ui.GetWindow<CandyShopEventPopup>().IsOpened.Get());
    EXPECT_THAT(told(), Not(Contains(StartsWith("window_closed CandyShopEventPopup")))) << "it was told already";
}
