#include "events/periods/Announcer.h"

#include <gmock/gmock.h>

#include "events/challenge/ChallengeAnnouncePopups.h"
#include "events/challenge/ChallengePark.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"

namespace {

struct AnnouncerTest : testing::Test, ChallengePark {
    using TestPark::Run;
    static constexpr const char* IconKey = "PrefIconShownKey_ChallengeAnnouncer";

    // Looks at the greetings, or whatever else comes up, and closes it.
    std::string Told() {
        std::string told;
        const MUI& ui = scene->container.Get<MUI>();
        for (int i = 0; i < 40; ++i) {
            Run(0.5);
            for (Window* window : ui.GetOpenedWindows()) {
                if (window == ui.MainScreen()) continue;
                if (dynamic_cast<ChallengeActiveAnnouncePopup*>(window)) told += "begun ";
                if (dynamic_cast<ChallengeEndAnnouncePopup*>(window)) told += "over ";
                if (!dynamic_cast<FadeScreen*>(window)) window->CloseByButton();
            }
        }
        return told;
    }
    void PassLesson() { // which has the screen until the player has looked at the first reward
        auto& popup = scene->container.Get<MUI>().GetWindow<ChallengeEventPopup>();
        popup.OpenByFade();
        Run(1);
        popup.Close();
    }
    void Finish(Quest& quest) {
        Do(quest);
        event.Progress().Refresh();
    }
    void LeaveAllToDo() { // this park has no stars to get: some would be done at once
        for (const auto& quest : event.CurrentQuests()) quest->Init({.RequiredAmount = 10});
        event.Progress().Refresh();
    }
    std::string ToldAtStart(const std::string& now) {
        scene->container.Get<GameStartMemory>() = {}; // as in a new process
        ComeBackAt(now);
        return Told();
    }
};

TEST_F(AnnouncerTest, TellsOnceThatItTakesPlaceAndOnceThatItIsOver) {
    Begin("2025-03-10 14:20");
    EXPECT_EQ(Told(), "");
    PlayTo("2025-03-10 14:27");
    ASSERT_GE(Until([this] { return Prefs().HasKey(IconKey); }), 0);
    EXPECT_TRUE(event.Announcer().GetActiveWindow().IsOpened.Get()) << "the button hides when the window is there";
    EXPECT_EQ(Told(), "begun ");
    ComeBackAt("2025-03-11 10:00");
    EXPECT_EQ(Told(), "") << "the player knows";
    Finish(*event.CurrentQuests()[1]);
    ComeBackAt("2025-03-14 10:00");
    EXPECT_FALSE(Prefs().HasKey(IconKey));
    EXPECT_EQ(Told(), "over ");
    ComeBackAt("2025-03-18 10:00");
    EXPECT_EQ(Told(), "begun ");
    Finish(*event.CurrentQuests()[1]);
    ComeBackAt("2025-03-25 10:00");
    EXPECT_EQ(Told(), "over ");
    ComeBackAt("2025-03-25 18:00");
    EXPECT_EQ(Told(), "begun ") << "another one: two windows would be too many at once";
}

TEST_F(AnnouncerTest, WhoStartsTheGameAgainIsToldOnlyNews) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "begun ");
    PassLesson();
    EXPECT_EQ(ToldAtStart("2025-03-10 18:00"), "");
    Finish(*event.CurrentQuests()[1]);
    EXPECT_EQ(ToldAtStart("2025-03-10 19:00"), "") << "its button says so";
    DoAndClaimAll();
    EXPECT_EQ(ToldAtStart("2025-03-10 20:00"), "begun ") << "the box for all of them waits";
    EXPECT_EQ(ToldAtStart("2025-03-10 21:00"), "");
}

TEST_F(AnnouncerTest, ItsLastDayIsNoNewsWhileNothingWaitsThere) {
    SavePeriod(Prefs(), process->clock, Period,
               {Moment("2025-03-10 00:00"), Moment("2025-03-12 15:00"), ChallengeEventState::Active,
                EventTimerLogic::Calendar, true}); // on its own cycle it ends at midnight
    Begin("2025-03-11 10:00");
    LeaveAllToDo();
    EXPECT_EQ(Told(), "begun ");
    PassLesson();
    EXPECT_EQ(ToldAtStart("2025-03-11 16:00"), "");
    Finish(*event.CurrentQuests()[1]);
    EXPECT_EQ(ToldAtStart("2025-03-11 16:30"), "");
}

TEST_F(AnnouncerTest, WhoHasFinishedItIsNotTroubledOnItsLastDay) {
    SavePeriod(Prefs(), process->clock, Period,
               {Moment("2025-03-10 00:00"), Moment("2025-03-12 15:00"), ChallengeEventState::Active,
                EventTimerLogic::Calendar, true});
    Begin("2025-03-11 10:00");
    EXPECT_EQ(Told(), "begun ");
    PassLesson();
    event.IsLookedAt.Set(true);
    DoAndClaimAll();
    event.IsLookedAt.Set(false);
    EXPECT_EQ(ToldAtStart("2025-03-11 16:00"), "");
}

TEST_F(AnnouncerTest, WhoIsOnAVisitElsewhereIsToldAtHome) {
    auto& announcer = scene->container.Get<GameEventActiveAnnouncer>();
    announcer._isAtHome = false;
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "");
    PassLesson();
    Prefs().DeleteKey("GameEventsTold"); // as if only the lesson had been there
    announcer._isAtHome = true;
    ComeBackAt("2025-03-10 14:40");
    EXPECT_EQ(Told(), "begun ");
}

TEST_F(AnnouncerTest, TellsNothingOfOneThatThePlayerNeverSaw) {
    Begin("2025-03-10 14:20");
    ComeBackAt("2025-03-20 10:00"); // one has passed, and the next takes place
    EXPECT_EQ(Told(), "begun ");
}

TEST_F(AnnouncerTest, WhoDidNothingThereNeedsNoFarewell) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "begun ");
    LeaveAllToDo();
    ComeBackAt("2025-03-14 10:00");
    EXPECT_EQ(Told(), "");
}

TEST_F(AnnouncerTest, TellsItsEndOnceThePlayerHasLookedUp) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "begun ");
    PlayTo("2025-03-13 23:59");
    Finish(*event.CurrentQuests()[1]);
    event.IsLookedAt.Set(true);
    ComeBackAt("2025-03-14 00:05");
    EXPECT_EQ(Told(), "");
    event.IsLookedAt.Set(false);
    EXPECT_EQ(Told(), "over ");
}

TEST_F(AnnouncerTest, TellsNothingWhileATutorialDoes) {
    Begin("2025-03-10 14:20");
    event.Announcer().LockedByTut = true;
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(Prefs().HasKey(IconKey));
    event.Announcer().OnTaught();
    EXPECT_EQ(ToldAtStart("2025-03-10 18:00"), "") << "the player knows";
}

} // namespace
