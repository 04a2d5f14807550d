/*
 * Plays the launch from the Bootstrap scene to an empty park and measures, on the game's clock,
 * how long each service may hold it up. A test sets the fixture's fields, calls Launch and then
 * steps the process through Until, reading the loading bar or the preferences on the way. Launch
 * builds a new process each time while the profile folder stays, so a second launch in the same
 * test meets what the first one saved.
 */
#include "start/loading/Bootstrap.h"

#include <gmock/gmock.h>

#include "core/scenes/MPrefabLoader.h"
#include "core/scenes/SceneList.h"
#include "engine/content/Services.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "platform/attribution/LocalAttribution.h"
#include "platform/cloud/LocalCloud.h"
#include "start/loading/LoadingScreen.h"
#include "start/process/AddInterface.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"
#include "support/SavedGame.h"
#include "ui/elements/ProgressBarUIElement.h"

namespace {

// Starts the game again and again on one profile, up to a park that has nothing in it.
struct BootstrapTest : testing::Test {
    PassingFolder profile;
    std::unique_ptr<Process> process;
    std::map<std::string, std::string> services; // that aren't simply ready
    std::string attributionKey;
    float minWaitTime = 2;
    std::filesystem::path cloud;

    void Launch() {
        // The old process has to go first: assigning straight away would build the new one while
        // the old still lives on the same profile. Service states are set before MakeServices, the
        // key and the cloud folder after it, as they belong to objects it provides.
        process.reset();
        process = std::make_unique<Process>(SPLASHVALE_SOURCE_ASSETS);
        for (const auto& [service, state] : services) process->services.Set(service, state);
        AddInterface(*process);
        AddSaves(*process, profile.path, false);
        MakeServices(process->container, "config/Services");
        process->container.Get<LocalAttribution>().key = attributionKey;
        process->container.Get<LocalCloud>().folder = cloud;
        auto& scenes = process->container.Get<SceneList>();
        // Reaching the park stores FirstSession in the profile, so the next launch no longer
        // counts as the first and may wait for an ad.
        scenes.Compose(SceneIndices::Main, [this](Scene&) { Prefs().SetInt(PrefKeys::FirstSession, 1); });
        scenes.Compose(SceneIndices::Bootstrap, [this](Scene& scene) {
            FillScene(scene, "scenes/Bootstrap");
            // Must follow FillScene, which creates the Bootstrap found here and brings its own
            // value.
            scene.Root().FindBelow<Bootstrap>()->_minWaitTime = minWaitTime;
        });
        process->scenes.tasks.Start("begin", {}, scenes.Load(SceneIndices::Bootstrap, SceneMode::Single));
    }
    PrefsManager& Prefs() { return process->container.Get<PrefsManager>(); }
    LoadingScreen& Screen() { return *process->container.Get<SceneList>().Kept().Root().FindBelow<LoadingScreen>(); }
    float Bar() { return Screen()._loadingProgressBar->CurrentFill(); }
    bool IsParkThere() { return process->container.Get<SceneList>().IsLoaded(SceneIndices::Main); }
    double Now() { return process->clock.UnscaledTime(); }

    template <class Holds>
    double Until(Holds holds) { // the seconds it took
        // Gives up after 60 s, so a condition that never holds yields 60 or more instead of
        // hanging the test. One that already holds yields 0 without a step.
        const double began = Now();
        while (!holds() && Now() - began < 60) process->scenes.Step();
        return Now() - began;
    }
    double UntilPark() {
        return Until([this] { return IsParkThere(); });
    }
};

} // namespace

TEST_F(BootstrapTest, WaitsForServicesAsLongAsTheyNeedWithinItsBounds) {
    services = {{"analytics", "late 0.8"}, {"remote", "late 1.4"}}; // fetched 0.2 s into the second phase
    Launch();
    // Launch only starts the load as a task, so a step runs before Bar reaches for the
    // LoadingScreen.
    process->scenes.Step();
    float last = 0;
    // While the bar is below 0.3 the comma expression stores its value and returns false, so last
    // keeps the final reading before the jump.
    const double first = Until([&] { return Bar() >= 0.3f || (last = Bar(), false); });
    EXPECT_NEAR(first, 2, 0.1);
    // The first share of the bar, 0.3, is spread over the longest wait of 5 s, so 2 s fill 0.3 * 2
    // / 5 = 0.12.
    EXPECT_NEAR(last, 0.12, 0.002);
    EXPECT_EQ(Screen()._versionTexts.front()->Text(), "v2.28.0");
    process->services.Set("remote", "ready");
    const double second = Until([this] { return Bar() > 0.36f; }); // it stands still when the phase is over
    EXPECT_NEAR(second, 0.55, 0.1);
    EXPECT_LT(UntilPark(), 0.6) << "nobody waits for an ad at the first launch";
}

TEST_F(BootstrapTest, OpensTheParkWhateverServicesDo) {
    struct Case {
        std::string service, state;
        double shortest, longest;
    };
    minWaitTime = 0.5f;
    Launch();
    EXPECT_LT(UntilPark(), 1.8) << "services that answer at once keep nobody waiting";
    // Each row changes one service and leaves the rest ready, with bounds in seconds. All run on a
    // profile that has already seen the park, so the ad rows include the wait for an ad: about 1 s
    // for the launch and 3 s for the ad give 4 to 5.
    for (const Case& c : std::vector<Case>{{"analytics", "silent", 5, 6.6},
                                           {"analytics", "fail", 5, 6.6},
                                           {"analytics", "late 1.5", 2, 3},
                                           {"remote", "silent", 4.5, 5.5},
                                           {"remote", "fail", 1, 2},
                                           {"remote", "late 0.7", 1.5, 3},
                                           {"consent", "silent", 6, 7},
                                           {"consent", "fail", 1, 2},
                                           {"consent", "late 1", 2, 3},
                                           {"ads", "empty", 4, 5},
                                           {"ads", "silent", 4, 5},
                                           {"ads", "late 2", 2, 3.2},
                                           {"network", "fail", 1, 2},
                                           {"attribution", "silent", 1, 2}}) {
        SCOPED_TRACE(c.service + " " + c.state);
        const LogLines log;
        services = {{c.service, c.state}};
        Launch();
        const double took = UntilPark();
        EXPECT_GE(took, c.shortest);
        EXPECT_LE(took, c.longest);
    }
}

TEST_F(BootstrapTest, TheFirstWaitEndsJustBelowItsShareOfTheBar) {
    const LogLines log;
    services = {{"analytics", "silent"}};
    Launch();
    process->scenes.Step();
    float highest = 0;
    const double took = Until([&] { return Bar() > 0.31f || (highest = Bar(), false); }); // then it fills
    EXPECT_NEAR(took, 5, 0.2);
    EXPECT_NEAR(highest, 0.3, 0.01);
}

TEST_F(BootstrapTest, ALaterLaunchWaitsThreeSecondsForAnAd) {
    // This launch only makes the profile a returning one; the measured launch is the second.
    Launch();
    UntilPark();
    services = {{"ads", "empty"}};
    Launch();
    process->scenes.Step();
    Until([this] { return Bar() >= 0.6f; });
    EXPECT_NEAR(Until([this] { return Bar() >= 1; }), 3, 0.05);
    EXPECT_LT(UntilPark(), 0.1);
}

TEST_F(BootstrapTest, LearnsOnceWhereThePlayerCameFrom) {
    const LogLines log;
    minWaitTime = 0.5f;
    attributionKey = "studio";
    const auto source = [this] { return Prefs().GetString(PrefKeys::AttrNetwork); };

    // Both of the first two launches take 9 s, but only the second stores Organic. With that
    // settled, the third doesn't wait.
    Launch();
    EXPECT_NEAR(UntilPark(), 9, 0.2); // known after 8 s, and one more
    EXPECT_EQ(source(), "") << "who found the game alone may only look so for now";
    Launch();
    EXPECT_NEAR(UntilPark(), 9, 0.2);
    EXPECT_EQ(source(), "Organic");
    Launch();
    EXPECT_LT(UntilPark(), 2);

    for (const bool isKnown : {true, false}) {
        // Clearing the count makes the game ask again although a source is stored. An answer
        // replaces Organic with Banners and leaves the count at 2; silence then turns Banners back
        // into Organic and leaves it at 1.
        Prefs().DeleteKey(PrefKeys::AttrAttempts);
        services = {{"attribution", isKnown ? "ready" : "silent"}};
        Launch();
        // Launch makes a new LocalAttribution, so the record is filled in afterwards, before the
        // first step.
        process->container.Get<LocalAttribution>().record = {"Banners", "Summer", "Duck"};
        UntilPark();
        EXPECT_EQ(source(), isKnown ? "Banners" : "Organic");
        EXPECT_EQ(Prefs().GetInt(PrefKeys::AttrAttempts), isKnown ? 2 : 1);
    }
}

TEST_F(BootstrapTest, LetsThePlayerChooseWhetherThereIsACloud) {
    minWaitTime = 0.5f;
    Launch();
    UntilPark();
    EXPECT_EQ(Prefs().GetInt(PrefKeys::IsAuthorized), -1);

    // The launch without a cloud has stored -1, which must go before the choice can be offered.
    Prefs().DeleteKey(PrefKeys::IsAuthorized);
    cloud = profile.path / "cloud";
    Launch();
    process->scenes.Step();
    Until([this] { return Screen()._logButtonOptions->IsActive(); });
    EXPECT_FALSE(Screen()._progressBar->IsActive());
    // The 60 s are the limit of Until, not a timeout of the game: the park hasn't opened yet, and
    // the click below is what opens it.
    EXPECT_GE(UntilPark(), 60) << "it waits for the choice";
    Screen()._guestButton->Clicked.Raise();
    EXPECT_LT(UntilPark(), 0.1);
    EXPECT_EQ(Prefs().GetInt(PrefKeys::IsAuthorized), -1);
}
