/*
 * Follows links into two events and checks when their announcements open, wait or stay away. One
 * fixture plays in a park that is already running and hands the link to the wrapper itself; the
 * other starts a whole game, with or without a link, and sends later links through AppLinks. A
 * link that was followed leaves nothing in the wrapper's pages, so empty pages at the end show
 * that it will not open something later.
 */
#include "events/links/DeepLinkEventHelper.h"

#include <gtest/gtest.h>

#include <set>

#include "analytics/links/DeeplinkWrapper.h"
#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "events/challenge/ChallengeAnnouncePopups.h"
#include "events/challenge/ChallengePark.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/icecream/HEAnnouncePopups.h"
#include "platform/links/AppLinks.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

constexpr const char* ToChallenge = "https://splashvale.example/go?to=Event-ChallengeEvent";
constexpr const char* ToIceCream = "https://splashvale.example/go?to=Event-IceCreamSeason";

struct DeepLinkEventHelperTest : testing::Test, ChallengePark {
    using TestPark::Run;
    // This and the next reference belong to the scene of this moment, so they hold as long as no
    // test here loads the park anew.
    const MUI& ui = scene->container.Get<MUI>();
    ActiveAnnouncePopup& announcement = ui.GetWindow<ChallengeActiveAnnouncePopup>();

    void Follow(const char* link) { Get<DeeplinkWrapper>().ParseLink(link); }
    void Leave() {
        announcement.Close();
        Run(0.1);
    }
};

TEST_F(DeepLinkEventHelperTest, LeadsIntoTheEventOnceItTakesPlace) {
    Begin("2025-03-10 14:20");
    Run(3); // the greetings are through, and what is new has found its place
    Follow(ToChallenge);
    Run(0.4);
    EXPECT_FALSE(announcement.IsOpened.Get());
    // With the 0.4 seconds above this makes 0.6, so the announcement comes about half a second
    // after the link, not at once.
    Run(0.2);
    ASSERT_TRUE(announcement.IsOpened.Get());
    EXPECT_TRUE(announcement._playToUnlockRoot->IsActive());
    const auto& greetings = scene->container.Get<GameStartEventController>();
    EXPECT_TRUE(greetings.IsLocked());
    Leave();
    EXPECT_FALSE(greetings.IsLocked()) << "who comes back later is greeted";

    PlayTo("2025-03-10 14:27");
    Leave();                                                           // it has told by itself that it begins
    scene->container.Get<QueuedEventsController>().AbandonAllEvents(); // a lesson has the screen
    Follow(ToChallenge);
    Run(2);
    ASSERT_TRUE(announcement.IsOpened.Get());
    EXPECT_FALSE(announcement._playToUnlockRoot->IsActive());
    announcement._enterButton->Clicked.Raise();
    auto& window = ui.GetWindow<ChallengeEventPopup>();
    ASSERT_TRUE(window.IsOpened.Get());

    Follow(ToChallenge); // the player is there already
    window.Close();
    Run(2);
    EXPECT_FALSE(announcement.IsOpened.Get());
    EXPECT_FALSE(scene->container.Get<QueuedEventsController>().HasCurrentEvent());
    EXPECT_TRUE(Get<DeeplinkWrapper>().Pages.Empty());
}

TEST_F(DeepLinkEventHelperTest, ASecondTapOnItChangesNothing) {
    Begin("2025-03-10 14:20");
    Run(3);
    for (const double after : {0.3, 0.4}) { // on the way, and just opened
        Follow(ToChallenge);
        Run(after);
    }
    Run(3);
    // The second link came 0.3 seconds after the first, before the announcement was up. Both
    // together lead to one announcement, no change of scene and nothing more after it is closed.
    EXPECT_TRUE(announcement.IsOpened.Get());
    EXPECT_FALSE(Get<MSceneLoader>().IsChanging());
    Leave();
    Run(1);
    EXPECT_FALSE(announcement.IsOpened.Get());
}

TEST_F(DeepLinkEventHelperTest, WaitsForWhatAnAdPays) {
    Begin("2025-03-10 14:20");
    Run(3);
    auto ad = Get<MSceneLoader>().HoldScene();
    Follow(ToChallenge);
    Run(2);
    EXPECT_FALSE(announcement.IsOpened.Get());
    // Letting go of the handle frees the scene, and the link that waited is followed without
    // another tap.
    ad = nullptr;
    Run(0.6);
    EXPECT_TRUE(announcement.IsOpened.Get());
}

struct DeepLinkStart : testing::Test {
    const PassingProfile profile;
    // Declared after the profile, so the game is destroyed before the profile whose path it was
    // given.
    std::unique_ptr<Game> game;

    void Start(const std::string& link) {
        SaveArrival(profile.path, 1);
        game = std::make_unique<Game>(GameOptions{
            .profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00"), .link = link});
        game->BeginInPark();
    }
    void Run(double seconds) {
        // A started step counts as a whole one, and zero seconds run none, which the last test
        // relies on.
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game->Step();
    }
    void Follow(const char* link) { game->process.container.Get<AppLinks>().Open(link); }
    // Looked up at each call, because loading the park again replaces the scene and its windows.
    const MUI& Ui() { return game->process.scenes.Find("Main")->container.Get<MUI>(); }
};

TEST_F(DeepLinkStart, AnnouncesItBeforeAllElseAndGivesWayToNothing) {
    Start(ToIceCream);
    Run(2);
    // A Ref and not a plain reference, since the window goes with the old park and the Ref then
    // tests false.
    const Ref<HEActiveAnnouncePopup> announcement = Ui().GetWindow<HEActiveAnnouncePopup>();
    ASSERT_TRUE(announcement->IsOpened.Get());

    Follow(ToChallenge);
    Run(4);
    EXPECT_FALSE(announcement) << "the park has begun anew";
    for (const Window* window : Ui().GetOpenedWindows()) EXPECT_FALSE(dynamic_cast<const AnnouncePopup*>(window));
    EXPECT_TRUE(game->process.container.Get<DeeplinkWrapper>().Pages.Empty());
}

TEST_F(DeepLinkStart, ALinkToAnotherEventWaitsUntilTheFirstWasRead) {
    Start(ToIceCream);
    Run(0.2);
    Follow(ToChallenge);
    // Holds type names, so the same announcement told twice would count once, and a size of 2
    // means two different ones.
    std::set<std::string_view> told;
    for (int i = 0; i < 2; ++i) {
        Run(3);
        for (Window* window : Ui().GetOpenedWindows())
            if (dynamic_cast<const AnnouncePopup*>(window)) {
                told.insert(window->_windowType().name);
                window->Close();
            }
    }
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(DeepLinkStart, IsFollowedWhereThePlayerArrives) {
    Start("");
    Run(3);
    // At -0.2 the link comes 0.2 seconds before the reload, at 0.6 it comes 0.6 seconds after it;
    // either way the new park has to open the announcement.
    for (const double moment : {-0.2, 0.1, 0.6, 1.2}) { // seconds after he leaves
        if (moment < 0) Follow(ToIceCream);
        Run(std::max(-moment, 0.));
        game->process.container.Get<MSceneLoader>().ReloadActivePark();
        Run(std::max(moment, 0.));
        if (moment > 0) Follow(ToIceCream);
        Run(4);
        auto& announcement = Ui().GetWindow<HEActiveAnnouncePopup>();
        EXPECT_TRUE(announcement.IsOpened.Get()) << moment;
        announcement.Close();
        Run(2);
    }
}

} // namespace
