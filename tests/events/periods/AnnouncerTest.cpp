/*
 * Plays through the periods of the challenge event and writes down which announcements come up, as
 * a string such as "over begun ". Told runs the park and closes what opens, so the order of the
 * words is the order of the windows. The two helpers on top of it bring the player back at a later
 * time, with or without the memory of this start. What was told carries over from one call to the
 * next, so the order of the calls matters.
 */
#include "events/periods/Announcer.h"

#include <gmock/gmock.h>

#include "events/challenge/ChallengeAnnouncePopups.h"
#include "events/challenge/ChallengePark.h"
#include "settings/SettingsPopup.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct AnnouncerTest : testing::Test, ChallengePark {
    using TestPark::Run;
    static constexpr const char* IconKey = "PrefIconShownKey_ChallengeAnnouncer";

    // Looks at the greetings, or whatever else comes up, and closes it.
    std::string Told() {
        std::string told;
        const MUI& ui = scene->container.Get<MUI>();
        // 40 rounds of half a second make 20 seconds. A window is closed in the round that sees
        // it, so one that came twice would be written twice.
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
    std::string ToldOnReturn(const std::string& now) {
        scene->container.Get<QueuedEventsController>().AbandonAllEvents(); // a lesson has the screen
        ComeBackAt(now);
        return Told();
    }
    std::string ToldAtStart(const std::string& now) {
        // Without this memory a running event is told again, which is the one difference from a
        // plain return.
        scene->container.Get<GameStartMemory>() = {}; // as in a new process
        return ToldOnReturn(now);
    }
};

TEST_F(AnnouncerTest, TellsOfEachBeginningAndOfEachEnd) {
    Begin("2025-03-10 14:20");
    EXPECT_EQ(Told(), "");
    PlayTo("2025-03-10 14:27");
    EXPECT_TRUE(Prefs().HasKey(IconKey));
    EXPECT_EQ(Told(), "begun ");
    EXPECT_EQ(ToldOnReturn("2025-03-11 10:00"), "") << "the player knows";
    EXPECT_EQ(ToldAtStart("2025-03-11 12:00"), "begun ");
    EXPECT_EQ(ToldOnReturn("2025-03-14 10:00"), "over ");
    EXPECT_FALSE(Prefs().HasKey(IconKey));
    EXPECT_EQ(ToldOnReturn("2025-03-18 10:00"), "begun ");
    EXPECT_EQ(ToldOnReturn("2025-03-25 10:00"), "over begun ") << "of that one, and of another one";
}

TEST_F(AnnouncerTest, TellsNothingOfOneThatThePlayerNeverSaw) {
    Begin("2025-03-10 14:20");
    // The first event began and ended while the player was away, so neither of its announcements
    // comes.
    EXPECT_EQ(ToldOnReturn("2025-03-20 10:00"), "begun ") << "one has passed, and the next takes place";
}

TEST_F(AnnouncerTest, TellsItsEndOnceThePlayerHasLookedUp) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "begun ");
    // While the event is looked at its end is put off, so coming back after midnight tells nothing
    // yet.
    event.IsLookedAt.Set(true);
    EXPECT_EQ(ToldOnReturn("2025-03-14 00:05"), "");
    event.IsLookedAt.Set(false);
    EXPECT_EQ(ToldOnReturn("2025-03-14 00:10"), "over ");
}

TEST_F(AnnouncerTest, OfOneThatIsOverBeforeItsBeginningWasToldOnlyTheEndIs) {
    Begin("2025-03-10 14:20");
    EXPECT_EQ(Told(), "");
    auto& settings = scene->container.Get<MUI>().GetWindow<SettingsPopup>();
    settings.Open();
    // Begins and ends with no step run in between, so the beginning has no chance to show before
    // the end takes its place.
    event.Timer().ForceStateForDebug(ChallengeEventState::Active);
    event.Timer().ForceStateForDebug(ChallengeEventState::Inactive);
    EXPECT_EQ(Told(), "over ");
}

TEST_F(AnnouncerTest, WhatALinkHasShownIsNotToldAgain) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "begun ");
    scene->container.Get<GameStartMemory>() = {}; // as in a new process
    scene->container.Get<QueuedEventsController>().AbandonAllEvents();
    ComeBackAt("2025-03-11 10:00");
    auto& announcement = scene->container.Get<MUI>().GetWindow<ChallengeActiveAnnouncePopup>();
    // Opened directly, not by the announcer, yet it counts as told; otherwise the emptied memory
    // would bring "begun " once more.
    announcement.Open();
    announcement.Close();
    EXPECT_EQ(Told(), "");
}

TEST_F(AnnouncerTest, AnEndWaitsWhileNoGreetingShows) {
    Begin("2025-03-10 14:20");
    Run(1);
    auto& greetings = scene->container.Get<GameStartEventController>();
    greetings.LockShow();
    PlayTo("2025-03-10 14:27");
    // The lock holds back the end but not the beginning. The end is told on the first return after
    // unlocking, and then not again.
    EXPECT_EQ(Told(), "begun ");
    EXPECT_EQ(ToldOnReturn("2025-03-14 10:00"), "");
    greetings.UnlockShow();
    EXPECT_EQ(ToldOnReturn("2025-03-14 11:00"), "over ");
    EXPECT_EQ(ToldOnReturn("2025-03-14 12:00"), "");
}

TEST_F(AnnouncerTest, TellsNothingWhileATutorialDoes) {
    Begin("2025-03-10 14:20");
    event.Announcer().LockedByTut = true;
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(Prefs().HasKey(IconKey));
    event.Announcer().LockedByTut = false;
    EXPECT_EQ(ToldAtStart("2025-03-10 18:00"), "begun ");
}

} // namespace
