/*
 * Starts one change of scene and breaks into it with another, for each pair of six ways to change.
 * The fixture begins in the bay with the event under way and offers the ways as small methods,
 * several of which do nothing where they don't apply. After each pair the player must be in a
 * scene that is uncovered and active, with no failure in the log. GoHome brings all pairs to the
 * same start.
 */
#include <gtest/gtest.h>

#include "analytics/links/DeeplinkWrapper.h"
#include "app/PassingProfile.h"
#include "app/WayToSweetBay.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "core/scenes/MSceneLoader.h"
#include "meta/StreetVisitor.h"
#include "progression/map/MapController.h"
#include "support/LogLines.h"

namespace {

// The profile is declared before the game, so it exists when the game is made and is removed only
// after the game has ended.
struct SceneChanges : testing::Test {
    PassingProfile profile;
    std::unique_ptr<Game> game;

    SceneChanges() {
        // Has to be written before the game is made on this profile.
        SaveArrival(profile.path, 1);
        game = std::make_unique<Game>(
            GameOptions{.profile = profile.path, .seed = 1, .clock = WallClock::Read(FirstDayOfSweetBay)});
        game->BeginInPark();
        GoToSweetBay(*game, Difficulty::Normal); // as soon as the event has begun
    }
    void Pass(double seconds) const {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game->Step();
    }
    template <class T>
    T& Get() const {
        return game->process.container.Get<T>();
    }
    Container& Park() const { return SensiblePlayer::FindPark(*game)->container; }
    // Null as long as no scene of that name is there, which is why IsOnStreet asks for it first.
    Scene* Street() const { return game->process.scenes.Find("Meta"); }
    bool IsOnStreet() const { return Street() && Street()->container.Get<MUI>().Owner().IsActive(); }
    bool IsInBay() const { return Get<SceneList>().Active() == SceneIndices::Event; }

    void Travel() const { Park().Get<MCandyShopEvent>().Travel(); }
    void GoToStreet() const {
        if (IsInBay()) return;
        ScreenButton& button = Park().Get<MUI>().GetWindow<GameScreen>().Button("WharfStreet");
        // Switched on first, so that the click doesn't depend on whether the park shows the button
        // yet.
        button.Owner().SetActive(true);
        button.Click();
    }
    void LeaveStreet() const {
        if (IsOnStreet()) Street()->container.Get<MUI>().GetWindow<MetaMainScreen>().Exited.Raise();
    }
    void GoOn() const {
        // A park without a map has no next one, and then nothing is asked for.
        if (Park().Has<MapController>()) Park().Get<MapController>().LevelUp();
    }
    // Leaves the street before the bay, with time for each change to end. Travel is called only in
    // the bay, since at home it would lead away.
    void GoHome() const {
        LeaveStreet();
        Pass(1.5);
        if (IsInBay()) Travel();
        Pass(1.5);
        StreetVisitor(*game).FreeScreen(); // of all that is new
    }
};

} // namespace

// A queue that plays, a link, an approval or a finger may ask for a scene at any moment of the way to another.
TEST_F(SceneChanges, AnyTwoAtOnceLeaveThePlayerInOneThatWorks) {
    const std::vector<std::pair<const char*, std::function<void()>>> changes{
        {"next park", [this] { GoOn(); }},
        {"to the street", [this] { GoToStreet(); }},
        {"home from the street", [this] { LeaveStreet(); }},
        {"to the bay or home", [this] { Travel(); }},
        {"another language", [this] { Get<MSceneLoader>().ReloadActivePark(); }},
        {"link", [this] { Get<DeeplinkWrapper>().OpenPage(DeeplinkPage::ChallengeEvent); }},
    };
    GoHome();
    GoToStreet();
    Pass(1.5);
    // GoToStreet may do nothing without a word, so it is shown to work once before the pairs rely
    // on it.
    ASSERT_TRUE(IsOnStreet());
    const LogLines log;
    for (const auto& [first, begin] : changes)
        for (const auto& [second, interrupt] : changes) {
            SCOPED_TRACE(std::string(first) + ", then " + second);
            GoHome();
            // Leaving the street means something only for somebody who is there.
            if (first == std::string("home from the street")) GoToStreet();
            Pass(1.5);
            begin();
            Pass(0.3); // the screen isn't covered yet
            interrupt();
            Pass(3);
            EXPECT_FALSE(Get<MSceneLoader>().IsCovered());
            // The log is kept over all pairs, so after one failure each later pair would report it
            // again; the test stops instead.
            ASSERT_FALSE(log.Has(" failed: ")) << log.Text();
            const MUI& ui = IsOnStreet() ? Street()->container.Get<MUI>() : Park().Get<MUI>();
            EXPECT_TRUE(ui.Owner().IsActive());
        }
    GoHome();
    EXPECT_FALSE(IsInBay() || IsOnStreet());
}
