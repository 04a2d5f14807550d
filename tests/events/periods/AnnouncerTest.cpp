#include "events/periods/Announcer.h"

#include <gmock/gmock.h>

#include "events/challenge/ChallengeAnnouncePopups.h"
#include "events/challenge/ChallengePark.h"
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
    ComeBackAt("2025-03-14 10:00");
    EXPECT_FALSE(Prefs().HasKey(IconKey));
    EXPECT_EQ(Told(), "over ");
    ComeBackAt("2025-03-18 10:00");
    EXPECT_EQ(Told(), "begun ");
    ComeBackAt("2025-03-25 10:00");
    EXPECT_EQ(Told(), "over begun ") << "another one";
}

TEST_F(AnnouncerTest, TellsNothingOfOneThatThePlayerNeverSaw) {
    Begin("2025-03-10 14:20");
    ComeBackAt("2025-03-20 10:00"); // one has passed, and the next takes place
    EXPECT_EQ(Told(), "begun ");
}

TEST_F(AnnouncerTest, TellsItsEndOnceThePlayerHasLookedUp) {
    Begin("2025-03-10 14:20");
    PlayTo("2025-03-10 14:27");
    EXPECT_EQ(Told(), "begun ");
    PlayTo("2025-03-13 23:59");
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
}

} // namespace
