#include "events/challenge/window/ChallengeEventPopup.h"

#include <gmock/gmock.h>

#include "analytics/MAnalytics.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "events/challenge/ChallengePark.h"
#include "events/challenge/window/ChallengeContentController.h"
#include "events/rivals/LeaderBoardPanel.h"
#include "events/rivals/LeaderBoardPopup.h"
#include "events/screen/OpenEventButton.h"
#include "park/screen/GameScreen.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "rewards/boxes/window/LootBoxInfoPopup.h"
#include "support/Reports.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct ChallengeEventPopupTest : testing::Test, ChallengePark {
    using TestPark::Run;
    MUI& ui = scene->container.Get<MUI>();

    // In the middle of the challenge, for whose quests so much is done.
    void BeginWith(const std::vector<double>& parts) {
        SetClock("2025-03-18 00:00");
        SaveActive("2025-03-18 00:00", "2025-03-21 00:00");
        Begin("2025-03-18 00:00");
        for (std::size_t i = 0; i < event.CurrentQuests().size(); ++i)
            Do(*event.CurrentQuests()[i], i < parts.size() ? parts[i] : 0);
    }
    template <class T>
    T& Open() {
        scene->container.Get<QueuedEventsController>().Mediator.AddToExceptions<T>(1);
        ui.ShowWindowByFade<T>();
        Run(0.5);
        return ui.GetWindow<T>();
    }
    LeaderBoardPanel& RowOf(const std::string& name) {
        auto& popup = Open<ChallengeEventPopup>();
        popup.OpenLeaderBoardClicked.Raise();
        Run(0.5);
        for (LeaderBoardPanel* row : ui.GetWindow<LeaderBoardPopup>()._list->FindAllBelow<LeaderBoardPanel>())
            if (row->_name->Text() == name) return *row;
        throw std::logic_error(name + " isn't there");
    }
};

TEST_F(ChallengeEventPopupTest, WhatCanBeTakenComesFirstAndWhatWasTakenLast) {
    BeginWith({1, 0.4, 1, 0.8});
    ASSERT_TRUE(event.Claim(*event.CurrentQuests()[2]));
    auto panels = Open<ChallengeEventPopup>().ContentController()._list->Owner().FindAllBelow<LevelQuestPanel>();
    std::ranges::sort(panels, std::greater(),
                      [](const LevelQuestPanel* it) { return it->Owner().Find<Rect>()->AnchoredPosition().y; });
    ASSERT_EQ(panels.size(), 10u);
    const auto placeOf = [&](std::size_t quest) {
        return std::ranges::find(panels, event.CurrentQuests()[quest]->Description(),
                                 [](const LevelQuestPanel* it) { return it->_description->Text(); }) -
               panels.begin();
    };
    EXPECT_THAT((std::vector{placeOf(0), placeOf(3), placeOf(1), placeOf(2)}), ElementsAre(0, 1, 2, 9));
}

TEST_F(ChallengeEventPopupTest, ShowsTheBoxThatCanBeWonAndWhatIsInItButNotInALesson) {
    BeginWith({});
    auto& popup = Open<ChallengeEventPopup>();
    EXPECT_EQ(popup._chestIcons.front()->_model.name, "rewards/SmallBox");
    const auto& info = ui.GetWindow<LootBoxInfoPopup>();
    popup.SwitchLockedTo(true);
    popup._infoZone->Click();
    EXPECT_FALSE(info.IsOpened.Get());
    popup.SwitchLockedTo(false);
    popup._infoZone->Click();
    EXPECT_TRUE(info.IsOpened.Get());
    EXPECT_EQ(info._label->_term, "SmallBox");
}

TEST_F(ChallengeEventPopupTest, TheRankingTellsHowFarEverybodyIs) {
    Prefs().SetString("fake_leader_board_player_data", R"({"_playerData":[{"_name":"Slippy","_passingTime":162000}]})");
    BeginWith({1, 1, 1, 1, 1, 1, 1, 1, 1. / 3});
    EXPECT_EQ(RowOf("You")._percent->Text(), "83.33%");
    ui.GetWindow<LeaderBoardPopup>().CloseByButton();
    Run(1);
    PlayTo("2025-03-18 22:30");
    EXPECT_EQ(RowOf("Slippy")._percent->Text(), "50.00%");
    ui.GetWindow<LeaderBoardPopup>().CloseByButton();
    Run(1);
    PlayTo("2025-03-19 21:00");
    const LeaderBoardPanel& done = RowOf("Slippy");
    EXPECT_TRUE(done._done->IsActive());
    EXPECT_THAT(done._time->Text(), HasSubstr("1d 21h"));
}

TEST_F(ChallengeEventPopupTest, WhoHasTakenAllSeesItOnTheMainScreen) {
    const auto& button = *ui.GetWindow<GameScreen>().Button("Challenge").Owner().Find<OpenEventButton>();
    BeginWith({});
    DoAndClaimAll();
    EXPECT_FALSE(button._completedView->IsActiveItself());
    auto& reports = scene->container.Get<MAnalytics>();
    TakeReports(reports);
    ASSERT_TRUE(event.ClaimChest());
    EXPECT_TRUE(button._completedView->IsActiveItself());
    EXPECT_THAT(TakeReports(reports), Contains(HasSubstr("challenge_event_all_mission_completed")));
}

} // namespace
