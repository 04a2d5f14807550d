/*
 * Runs the scene loader in a simulated process and checks in which order a change covers the
 * screen, composes the new scene, reports it and calls back. The fixture gives three scenes a
 * composition that merely writes a name into one list, and the loader's event and the callbacks
 * write into the same list, so a test reads the whole order from it. Time passes through Run, so a
 * request is followed by a Run long enough for the step in question. Each test begins in the main
 * scene, with the cover lifted and the list empty.
 */
#include "core/scenes/MSceneLoader.h"

#include <gmock/gmock.h>

#include "core/scenes/MPrefabLoader.h"
#include "core/scenes/SceneCover.h"
#include "engine/content/Services.h"
#include "start/process/AddInterface.h"
#include "support/LogLines.h"
#include "support/SavedGame.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Both bases have a Run, and the one of testing::Test is private, so the name has to be taken from
// SavedGame explicitly.
struct MSceneLoaderTest : testing::Test, SavedGame {
    using SavedGame::Run;
    MSceneLoader* loader = nullptr;
    MPrefabLoader* levels = nullptr;
    SceneCover* cover = nullptr;
    std::vector<std::string> heard;

    MSceneLoaderTest() {
        AddInterface(*process);
        MakeServices(process->container, "config/Services");
        loader = &Get<MSceneLoader>();
        levels = &Get<MPrefabLoader>();
        cover = Get<SceneList>().Kept().Root().FindBelow<SceneCover>();
        const std::map<SceneIndices, std::string> names{
            {SceneIndices::Main, "park"}, {SceneIndices::Meta, "city"}, {SceneIndices::Event, "event"}};
        // Each lambda keeps its own copy of the name, because the map is gone once the constructor
        // ends.
        for (const auto& [index, name] : names)
            Get<SceneList>().Compose(index, [this, said = name](Scene&) { heard.push_back(said); });
        loader->SceneLoaded.Subscribe([this](SceneIndices) { heard.push_back("loaded"); }).ForGood();
        // The level is asked for before the scene, since a change waits until its level is there,
        // as WaitsForTheLevel shows.
        levels->PreLoadNextLevel(false);
        loader->LoadScene(SceneIndices::Main, Change("began"));
        Run(1);
        loader->HideScreen();
        Run(1);
        // Drops "park", "loaded" and "began", which the change above has written.
        heard.clear();
    }
    SceneChange Change(const std::string& then) {
        return {.onTransitionComplete = [this, then] { heard.push_back(then); }};
    }
    float Alpha() const { return cover->_fader->_alpha; }
};

} // namespace

TEST_F(MSceneLoaderTest, CoversTheScreenAndUncoversItByItself) {
    loader->LoadScene(SceneIndices::Event, Change("there"));
    Run(0.2);
    EXPECT_TRUE(heard.empty()) << "the player still sees the old scene";
    Run(0.3);
    EXPECT_THAT(heard, ElementsAre("event", "loaded", "there"));
    // A change without a scene mode replaces what was there; the additive ones in other tests
    // leave it loaded.
    EXPECT_FALSE(Get<SceneList>().IsLoaded(SceneIndices::Main));
    Run(2.5);
    // 3 seconds after the request the new scene has long been there, yet the cover is still
    // opaque.
    EXPECT_EQ(Alpha(), 1);
    Run(1);
    EXPECT_EQ(Alpha(), 0);
    EXPECT_FALSE(cover->Owner().IsActive());
}

TEST_F(MSceneLoaderTest, OnlyReturnsToWhatIsThereAlready) {
    // The main scene is loaded already, so it is reported without being composed again: "loaded"
    // comes without "park". Only the reload below builds it anew.
    loader->LoadScene(SceneIndices::Main, {.sceneMode = SceneMode::Additive});
    Run(1);
    EXPECT_THAT(heard, ElementsAre("loaded"));
    loader->ReloadActivePark();
    Run(1);
    EXPECT_THAT(heard, ElementsAre("loaded", "park", "loaded"));
    EXPECT_EQ(Alpha(), 0);
}

TEST_F(MSceneLoaderTest, WaitsForTheLevel) {
    std::string& level = Get<GameConfig>()._eventConfig._levelAssetReference;
    // The config is changed in place and the real path kept, to be put back once the wait has been
    // seen.
    const std::string known = std::exchange(level, "levels/nowhere/Park");
    loader->LoadScene(SceneIndices::Event, Change("there"));
    Run(1);
    EXPECT_TRUE(heard.empty());
    level = known;
    levels->LoadingLevelAsync(true);
    // A tenth of a second is enough now, though a whole change takes more than 0.2, because the
    // screen was covered during the wait.
    Run(0.1);
    EXPECT_THAT(heard, ElementsAre("event", "loaded", "there"));
}

TEST_F(MSceneLoaderTest, WaitsForWhatThePlayerIsAboutToGet) {
    auto ad = loader->HoldScene(), ticket = loader->HoldScene();
    loader->ReloadActivePark();
    // Letting go of one hold isn't enough: the reload goes on when the last of them is released.
    ad = nullptr;
    Run(1);
    EXPECT_TRUE(heard.empty());
    ticket = nullptr;
    Run(0.1);
    EXPECT_THAT(heard, ElementsAre("park", "loaded"));
}

TEST_F(MSceneLoaderTest, TheNextParkIsReadBehindTheCover) {
    Get<GameStats>().SetLevelNumber(1);
    loader->LoadNextLevel([this] { heard.push_back("covered"); });
    Run(1);
    EXPECT_THAT(heard, ElementsAre("covered", "park", "loaded"));
    // Compares addresses, so it relies on the templates handing out the same object for the same
    // path.
    EXPECT_EQ(levels->LoadedLevel, &process->templates.Get(Get<GameConfig>().GetLevelConfig(1)._levelAssetReference));
    EXPECT_EQ(Alpha(), 0);
}

// Whoever waits for the first change may have locked something until then.
TEST_F(MSceneLoaderTest, ASecondChangeDoesNotSwallowTheFirst) {
    loader->LoadScene(SceneIndices::Meta,
                      {.sceneMode = SceneMode::Additive, .onTransitionComplete = [this] { heard.push_back("first"); }});
    Run(0.1);
    loader->LoadScene(SceneIndices::Event, Change("second"));
    Run(1);
    EXPECT_THAT(heard, ElementsAre("city", "loaded", "first", "event", "loaded", "second"));
    Run(2.7);
    EXPECT_EQ(Alpha(), 0) << "the guard of the first is off, that of the second isn't";
}

TEST_F(MSceneLoaderTest, WhoIsLeavingCantAskForAnotherScene) {
    loader->LoadScene(SceneIndices::Meta, {.sceneMode = SceneMode::Additive});
    loader->LoadScene(SceneIndices::Event, Change("there"));
    EXPECT_TRUE(loader->IsLeaving()) << "though it has yet to wait for its turn";
    // Both requests are dropped, since the change to the event scene is already accepted: the list
    // has "city" once and no "park".
    loader->LoadScene(SceneIndices::Meta, {.sceneMode = SceneMode::Additive});
    loader->ReloadActivePark();
    Run(2);
    EXPECT_THAT(heard, ElementsAre("city", "loaded", "event", "loaded", "there"));
    EXPECT_FALSE(loader->IsLeaving());
}

TEST_F(MSceneLoaderTest, WhatFailsOnTheWayLeavesNobodyBehindTheCover) {
    const LogLines log;
    const auto fail = [] { throw std::logic_error("no such window"); };
    loader->LoadScene(SceneIndices::Event, {.onFadeInCompleted = fail, .onTransitionComplete = fail});
    // Dropped as well, because the game is already leaving for the event scene. The single "park"
    // in the list comes from the request below that says "home".
    loader->LoadScene(SceneIndices::Main, {});
    Run(4);
    EXPECT_TRUE(log.Has("no such window"));
    EXPECT_EQ(Alpha(), 0);
    loader->LoadScene(SceneIndices::Main, Change("home"));
    Run(1);
    EXPECT_THAT(heard, ElementsAre("event", "loaded", "park", "loaded", "home"));
}

TEST_F(MSceneLoaderTest, ALevelThatCannotBeReadEndsTheGameWithItsReason) {
    const LogLines log;
    Get<GameConfig>().LevelConfigs[0]._levelAssetReference = "levels/nowhere/Park";
    levels->PreLoadNextLevel(false);
    try {
        // The failure comes out of Run itself, after the attempts that the log tells of.
        Run(5);
        FAIL() << "it goes on without a level";
    } catch (const std::exception& failure) {
        EXPECT_THAT(failure.what(), HasSubstr("levels/nowhere/Park"));
    }
    EXPECT_TRUE(log.Has("can't be opened")) << "it was tried again before";
}
