/*
 * Runs the map of park rounds, its button on the main screen and the ranking of players in a test
 * park and checks what they show. The level number in GameStats fixes round and park, while Prefs
 * keep what was shown or registered, so that a later start can go on from it. Map tests set up the
 * state, initialize and open the window, let time pass and read its private parts. The moments
 * given to Pass follow the length of the animations and have to move with them.
 */
#include <gtest/gtest.h>

#include <set>

#include "config/GameConfig.h"
#include "engine/content/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "park/screen/FootButton.h"
#include "park/screen/GameScreen.h"
#include "progression/map/BusinessGrowthPopup.h"
#include "progression/map/LevelUpButton.h"
#include "progression/map/LevelView.h"
#include "progression/map/LevelsMapRound.h"
#include "progression/map/LevelsMapRoute.h"
#include "progression/map/LevelsMapScreen.h"
#include "progression/map/MapCyclePlaytimeCalculator.h"
#include "progression/map/MapLeaderboardController.h"
#include "progression/map/MapLeaderboardElement.h"
#include "progression/map/MapLeaderboardPopup.h"
#include "saves/Records.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/elements/ButtonUpscaler.h"
#include "ui/fade/FadeScreen.h"
#include "ui/screen/ScreenButton.h"

namespace {

struct LevelsMapTest : testing::Test, TestPark {
    const MUI& ui = scene->container.Get<MUI>();
    LevelsMapScreen& map = ui.GetWindow<LevelsMapScreen>();
    const int parks = Get<GameConfig>().UniqueLevelAmount(); // in a round

    LevelsMapTest() { Open(); }

    // The data names no park, so the level number has to be set before Initialize. It counts on
    // through the rounds: the first park of the second round is number parks, not 0.
    void Show(int park, bool levelCompleted, bool questsCompleted = true) {
        Get<GameStats>().SetLevelNumber(park);
        map.Initialize({.levelCompleted = levelCompleted, .questsCompleted = questsCompleted, .maxLevel = 100});
        map.Open();
        Pass(8); // with all that is shown the first time
    }
    std::string Rank() const { return map._round->_currentPrestigeLabel->Text(); }
    std::string Collected() const {
        return map._round->_barGO->IsActiveItself() ? map._round->_collectedPrestigeAmount->Text() : "highest";
    }

    MapLeaderboardController& StartRanking() { // as the next start does
        // Added inactive, so that the component doesn't start before the fields below are filled;
        // SetActive(true) starts it. Objects of earlier calls stay in the scene, and what one
        // start leaves to the next goes through Prefs.
        Object& object = scene->Root().AddChild("Ranking", false);
        auto& ranking = object.Add<MapLeaderboardController>();
        ranking._minTime = {1000, 2000};
        ranking._maxTime = {9000, 10000};
        ranking._cappedTime = 5000;
        ranking._dayIntervalTimeDelta = {100, 4000};
        ranking._dayIntervalSubtractChance = {1, 1};
        ranking._nicknames = "config/Nicknames";
        object.SetActive(true);
        return ranking;
    }
};

TEST_F(LevelsMapTest, TellsHowFarRoundThePlayerHasCome) {
    static constexpr int Highest = -1;
    struct Case {
        int round, park;
        bool isDone;
        int collected;
        const char* rank;
    };
    // Finishing the last park turns the round over at once: round 0 with its last park done reads
    // Bronze with 0 parks. Round 3 reaches the top rank in the same way, and from there on the bar
    // with the count is hidden.
    for (const Case& it :
         {Case{0, 0, false, 0, "First round"}, Case{0, 0, true, 1, "First round"}, Case{0, 2, true, 3, "First round"},
          Case{0, parks - 1, true, 0, "Bronze"}, Case{1, 2, false, 2, "Bronze"}, Case{1, 2, true, 3, "Bronze"},
          Case{3, 3, false, 3, "Gold"}, Case{3, parks - 1, true, Highest, "Platinum"},
          Case{4, 3, false, Highest, "Platinum"}, Case{8, 0, true, Highest, "Platinum"}})
        for (const char* time : {"first", "again"}) {
            SCOPED_TRACE(fmt::format("round {}, park {}{}, {}", it.round, it.park, it.isDone ? " done" : "", time));
            Show(it.round * parks + it.park, it.isDone);
            EXPECT_EQ(Collected(),
                      it.collected == Highest ? "highest" : fmt::format("Parks done: {}/{}", it.collected, parks));
            EXPECT_EQ(Rank(), it.rank);
            EXPECT_FALSE(map._fullScreenButton->Owner().IsActiveItself());
            map.Close();
        }
}

TEST_F(LevelsMapTest, AMedalIsWholeAlsoIfTheMapWasClosedWhileItChanged) {
    Get<GameStats>().SetLevelNumber(1);
    const LevelsMapData done{.levelCompleted = true, .questsCompleted = true, .maxLevel = 100};
    for (const double moment : {0.6, 1.2, 1.9, 2.2, 2.4}) {
        // Forgets that the change was shown; otherwise it would play in the first turn of the loop
        // alone.
        Prefs().DeleteKey("MapLastAnimatedLevelBadge");
        map.Initialize(done);
        map.Open();
        Pass(moment);
        map.Close();
        Pass(0.1);
        const LevelView& park = map._route->CurrentView();
        const Object& medal = park._mainBadge->Owner();
        EXPECT_EQ(medal.LocalScale(), Vec3(1)) << moment;
        EXPECT_EQ(medal.LocalRotation(), Quat(1, 0, 0, 0)) << moment;
        // With alpha between 0 and 1, a difference of 1 leaves one solution: the medal at 1 and
        // its glow at 0.
        EXPECT_EQ(park._mainBadge->_tint.a - park._badgeGlow->_tint.a, 1) << moment;
    }
}

TEST_F(LevelsMapTest, TheWayOnRestsUntilTheRoundIsFilled) {
    Get<GameStats>().SetLevelNumber(1);
    const LevelsMapData done{.levelCompleted = true, .questsCompleted = true, .maxLevel = 100};
    // The long moment comes first, so that the last showing is the one cut off after 1 second,
    // which the check after the loop relies on.
    for (const double moment : {3., 1.}) {
        Prefs().DeleteKey("MapLastAnimatedLevelBadge");
        map.Initialize(done);
        map.Open();
        EXPECT_FALSE(map._buttonUpscaler->IsEnabled());
        Pass(moment);
        EXPECT_EQ(map._buttonUpscaler->IsEnabled(), moment > 2);
        map.Close();
    }
    // The key stays this time. Closing early has to count as shown, so the button is ready from
    // Initialize on, even before Open.
    map.Initialize(done);
    EXPECT_TRUE(map._buttonUpscaler->IsEnabled()) << "it was closed meanwhile";
}

TEST_F(LevelsMapTest, TheLightIsOnTheFirstMedalWhileItChangesAndThenOnTheRound) {
    const auto& light = ui.GetWindow<FadeScreen>();
    map.Initialize({.levelCompleted = true, .questsCompleted = true, .maxLevel = 100});
    map.Open();
    const Image& medal = *map.Route().CurrentView()._mainBadge;
    const std::string before = medal._icon.name;
    // Counted from the opening, the checks fall at 0.8, 1.8, 2.4, 3.4 and 5.4 seconds. The icon
    // changes between the first two, the light is on the round by the third, the count has gone
    // from 0 to 1 by the fourth, and the light is out by the fifth.
    Pass(0.8);
    EXPECT_EQ(light.Target(), &medal.Owner());
    EXPECT_EQ(medal._icon.name, before);
    Pass(1);
    EXPECT_EQ(light.Target(), &medal.Owner());
    EXPECT_NE(medal._icon.name, before);
    Pass(0.6);
    EXPECT_EQ(light.Target(), &map._round->Owner());
    EXPECT_EQ(Collected(), fmt::format("Parks done: 0/{}", parks));
    Pass(1);
    EXPECT_EQ(Collected(), fmt::format("Parks done: 1/{}", parks));
    Pass(2);
    EXPECT_FALSE(light.IsOpened.Get());
    EXPECT_TRUE(map.LevelUpButton().IsUsable());
}

TEST_F(LevelsMapTest, LeadsOnOnlyWhenAllIsDone) {
    for (const auto& [levels, quests, state] : {std::tuple{false, true, LevelViewState::InProgress},
                                                {true, false, LevelViewState::ClaimQuests},
                                                {true, true, LevelViewState::Claim}}) {
        // Park 1 is shown so that there is an earlier one, which has to read as Completed whatever
        // the current park still waits for.
        Show(1, levels, quests);
        EXPECT_EQ(map.Route().CurrentView().State(), state);
        EXPECT_EQ(map.Route().FirstLevelView().State(), LevelViewState::Completed);
        EXPECT_EQ(map.LevelUpButton().Owner().IsActive(), state == LevelViewState::Claim);
        map.Close();
    }
}

TEST_F(LevelsMapTest, EachIslandTellsWhatItPays) {
    Show(1, false);
    std::vector<std::string> told, paid;
    for (const auto& island : map.Route()._viewsParent->Children())
        told.push_back(island->Find<LevelView>()->_rewardAmount->Text());
    for (const LevelConfig& park : Get<GameConfig>().LevelConfigs)
        paid.push_back(fmt::format("x{}", park._amountOfParkBoxes));
    EXPECT_EQ(told, paid);
}

TEST_F(LevelsMapTest, TheFirstAnnouncementStaysUntilItsButtonIsTapped) {
    auto& announcement = ui.GetWindow<BusinessGrowthPopup>();
    // For park 0, CloseByButton has no effect even a second later, so the direct Close is needed
    // before the next turn. For park 1 it closes the popup within that second.
    for (const int park : {0, 1}) {
        announcement.Initialize(park, 1);
        announcement.Open();
        announcement.CloseByButton();
        Pass(1);
        EXPECT_EQ(announcement.IsOpened.Get(), park == 0);
        announcement.Close();
    }
}

TEST_F(LevelsMapTest, ItsButtonOpensWithABuildingAtLevel25) {
    const ScreenButton& button = ui.GetWindow<GameScreen>().Button("NextPark");
    const FootButton& view = *button.Owner().Find<FootButton>();
    button.Owner().SetActive(true);
    // 24 and 25 pin the exact boundary. The label is read while the button is still closed, since
    // it names the condition.
    stats.MaxAchievedBuildingLevel.Set(24);
    EXPECT_FALSE(view.IsOpen());
    EXPECT_EQ(button.Owner().Find<LevelUpButton>()->Label(), "Map: with any\nbuilding at level 25");
    stats.MaxAchievedBuildingLevel.Set(25);
    EXPECT_TRUE(view.IsOpen());
}

TEST_F(LevelsMapTest, WhoMayGoIsToldOnTheMainScreen) {
    const ScreenButton& map = ui.GetWindow<GameScreen>().Button("NextPark");
    map.Owner().SetActive(true);
    for (const bool mayGo : {false, true}) {
        game->LevelCompleted.Set(mayGo);
        EXPECT_EQ(map._name == "NextParkPlace", mayGo);
    }
}

TEST_F(LevelsMapTest, ARoundIsTimedFromItsFirstPark) {
    const auto timeIn = [this](int park) {
        Get<GameStats>().SetLevelNumber(park);
        // A new calculator for each question, added after the level number and the stored time are
        // set, so that it finds both as a fresh start would.
        const float time = scene->Root().AddChild("Time").Add<MapCyclePlaytimeCalculator>().TimeOnCycle();
        return time;
    };
    Prefs().SetFloat("MapTimeOnCycle", 5400);
    // Number parks - 1 is the last park of the first round and keeps the stored time; number parks
    // begins the next round at 0. The second pair repeats this one round later.
    EXPECT_EQ(timeIn(parks - 1), 5400);
    EXPECT_EQ(timeIn(parks), 0);
    Prefs().SetFloat("MapTimeOnCycle", 60);
    EXPECT_EQ(timeIn(2 * parks - 1), 60);
    EXPECT_EQ(timeIn(2 * parks), 0);
}

TEST_F(LevelsMapTest, RanksTheBestRoundAmongThePlayers) {
    std::string players;
    // Players 0 to 39 take 6000 to 6039 and are slower than 5400; the 59 from 40 to 98 take 5360
    // down to 5302 and are quicker. A time of 5400 is therefore place 60, counted from 1.
    for (int i = 0; i < 99; ++i)
        players += fmt::format(R"({}{{"Name":"{}","Playtime":{}}})", i ? "," : "", i, i < 40 ? 6000 + i : 5400 - i);
    Prefs().SetString("MapLeaderboardData", R"({"List":[)" + players + "]}");
    MapLeaderboardController& ranking = StartRanking();
    EXPECT_FALSE(ranking.ShouldShowRedMarker());
    ranking.RegisterPlayerLoop(5400);
    ranking.RegisterPlayerLoop(7000);
    EXPECT_EQ(ranking.RegisteredPlayerTime(), 5400);

    // This start knows the player's time from the saves alone. The marker shows until the place is
    // noted as known, and that note has to outlast the next start too.
    MapLeaderboardController& next = StartRanking();
    EXPECT_EQ(next.PlaceOf(5400), 60);
    EXPECT_TRUE(next.ShouldShowRedMarker());
    next.UpdateLastKnownPlayerIndex();
    EXPECT_FALSE(StartRanking().ShouldShowRedMarker());
}

TEST_F(LevelsMapTest, PlayersGrowQuickerDayByDayDownToALimit) {
    Prefs().SetString("MapLeaderboardData", "{broken");
    std::set<std::string> names;
    for (const auto& player : StartRanking().LeaderboardData()) names.insert(player.Name);
    EXPECT_EQ(names.size(), 99u);

    std::string renamed = Prefs().GetString("MapLeaderboardData");
    // Swaps one saved name for another text, which the next start has to replace.
    renamed.replace(renamed.find(*names.begin()), names.begin()->size(), "Given up");
    Prefs().SetString("MapLeaderboardData", renamed);
    for (const auto& player : StartRanking().LeaderboardData()) EXPECT_NE(player.Name, "Given up");

    // Read after that name was replaced, so that a later difference comes from the passing days
    // alone.
    const std::string first = Prefs().GetString("MapLeaderboardData");
    process->clock.Shift(std::chrono::hours(24));
    StartRanking();
    EXPECT_EQ(Prefs().GetString("MapLeaderboardData"), first) << "only after more than a day";
    process->clock.Shift(std::chrono::hours(24));
    for (const auto& player : StartRanking().LeaderboardData()) {
        // The lower bound is _cappedTime. The upper one is the slowest time there can be at first,
        // 10000, less the smallest daily step, 100.
        EXPECT_GE(player.Playtime, 5000);
        EXPECT_LE(player.Playtime, 9900);
    }
    EXPECT_NE(Prefs().GetString("MapLeaderboardData"), first);
}

TEST_F(LevelsMapTest, TheRankingShowsThePlayerAlsoAsTheLast) {
    auto& popup = ui.GetWindow<MapLeaderboardPopup>();
    auto& ranking = scene->container.Get<MapLeaderboardController>();
    popup.Initialize();
    EXPECT_EQ(popup.Views().size(), 99u);
    EXPECT_TRUE(popup._inactivePlayerView->IsActiveItself());
    // The slow time has to come first, as a later one replaces it only when it is better. With 1e6
    // seconds the player is in row 99, the last of 100 counted from 0; with 1 second in row 0,
    // which is in sight when the popup opens.
    for (const auto& [time, row] : {std::pair{1e6f, 99u}, {1.f, 0u}}) {
        ranking.RegisterPlayerLoop(time);
        popup.Initialize();
        ASSERT_EQ(popup.Views().size(), 100u);
        EXPECT_EQ(popup.Views()[row]->_name->Text(), "You");
        EXPECT_FALSE(popup._inactivePlayerView->IsActiveItself());
        popup.Open();
        Pass(1);
        EXPECT_EQ(popup._ownPlace->Owner().IsActiveItself(), row > 0) << "only while the row is out of sight";
        popup.Close();
    }
    // Hours don't turn into days: 108000 seconds read as 30h.
    EXPECT_EQ(MapLeaderboardElement::TimeText(30 * 3600), "30h");
}

} // namespace
