/*
 * Runs a GameStartEventController in a bare scene of fake greetings and checks which ones it
 * shows, in what order and when it holds back. A fake only notes its type in the fixture's list,
 * so a test ends it by raising Hidden, which lets the controller move on. Begin replaces the scene
 * but not the process, so what one park leaves behind reaches the next, and the list keeps growing
 * across parks.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/widgets/Canvas.h"
#include "engine/widgets/Rect.h"
#include "park/levels/MGame.h"
#include "start/greetings/GameEventAnnouncer.h"
#include "start/greetings/GameStartEventController.h"
#include "start/process/AddInterface.h"
#include "support/SavedGame.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

using testing::ElementsAre;
using testing::IsEmpty;
using enum GameStartEventType;

namespace {

class Greeting : public GameStartEvent {
public:
    GameStartEventType type = OfflineIncome;
    std::vector<GameStartEventType> skips, *shown = nullptr;

    std::vector<GameStartEventType> SkipIfShown() const override { return skips; }
    GameStartEventType EventType() const override { return type; }
    // Overwrites _canShow, so a SetCanShow(false) made before this call would be lost.
    void Initialize() override { _canShow = true; }
    void Show() override { shown->push_back(type); } // the test hides it
    bool IsOwed() const override { return type == OfflineIncome; }
    void SetCanShow(bool on) { _canShow = on; }
};

// A scene with greetings and nothing else; `Begin` makes the next one.
struct GameStartEventsTest : testing::Test, SavedGame {
    using SavedGame::Run;
    Scene* scene = nullptr;
    MGame* game = nullptr;
    GameStartEventController* controller = nullptr;
    std::vector<GameStartEventType> shown;
    // Points into the current scene, so Begin clears it when that scene goes. Indexing a type that
    // wasn't given to Begin adds a null entry.
    std::map<GameStartEventType, Greeting*> greetings;

    GameStartEventsTest() {
        // The temporary stream closes at the end of this statement, so the file is complete before
        // Start. Its blank and unknown entries have to be passed over, and WelcomeMessage isn't in
        // it, which two tests rely on.
        std::ofstream(profile / "remote.json")
            << R"({"start_windows_queue": "StarterPack,,Nonsense,UltimateOffer,DailyOffer,OfflineIncome"})";
        Start();
        AddInterface(*process);
    }
    void Begin(std::vector<GameStartEventType> types = {DailyOffer, StarterPack, UltimateOffer}) {
        if (scene) process->scenes.Remove(*scene);
        greetings.clear();
        scene = &process->scenes.Add("Main");
        scene->container.Make<Tweens>(process->clock);
        Object& windows = scene->Root().AddChild("Windows");
        MUI& ui = scene->container.Make<MUI>();
        ui.TakeInjection(); // it has no windows of its own
        game = &scene->container.Make<MGame>();
        game->TakeInjection(); // it only tells what happens
        scene->container.Make<QueuedEventsController>(ui, process->park);
        Object& root = scene->Root().AddChild("Greetings", false);
        controller = &root.Add<GameStartEventController>();
        scene->container.Bind(*controller);
        scene->container.Get<GameStartEventController>();
        // Greetings are added to inactive objects, so type, list and skips are set before
        // activation. The order here is that of creation, not of showing.
        for (const GameStartEventType type : types) {
            auto& greeting = windows.AddChild("Greeting", false).Add<Greeting>();
            greeting.type = type;
            greeting.shown = &shown;
            if (type == StarterPack) greeting.skips = {UltimateOffer, DailyOffer};
            greetings[type] = &greeting;
            greeting.Owner().SetActive(true);
        }
        // The controller's object wakes only once the greetings are active. GameLoaded then sets
        // off the greeting, and the 0.7 s let the first one appear, so tests can look at the list
        // right after Begin.
        root.SetActive(true);
        game->GameLoaded.Raise();
        Run(0.7);
    }
};

} // namespace

TEST_F(GameStartEventsTest, GreetsInTheRemoteOrderAndLeavesOutWhatAShownOneForbids) {
    Begin();
    EXPECT_THAT(shown, ElementsAre(StarterPack));
    greetings[StarterPack]->Hidden.Raise();
    Run(1);
    EXPECT_THAT(shown, ElementsAre(StarterPack));

    // With StarterPack unable to show again, a new entry could only be one of the two offers it
    // forbade.
    greetings[StarterPack]->SetCanShow(false);
    game->GameResumedAgain.Raise(); // what was forbidden stays so
    Run(1);
    EXPECT_THAT(shown, ElementsAre(StarterPack));
}

// UltimateOffer comes first although DailyOffer was made before it, because the remote list
// decides. The next greeting appears within Hidden.Raise itself, without the clock running.
TEST_F(GameStartEventsTest, OneThatCannotShowIsPassedAndOneThatIsNotListedNeverShows) {
    Begin({WelcomeMessage, DailyOffer, UltimateOffer});
    EXPECT_THAT(shown, ElementsAre(UltimateOffer));
    greetings[UltimateOffer]->Hidden.Raise();
    EXPECT_THAT(shown, ElementsAre(UltimateOffer, DailyOffer));
}

TEST_F(GameStartEventsTest, GreetsOnceAStartAndAgainAfterEachPause) {
    Begin({DailyOffer});
    greetings[DailyOffer]->Hidden.Raise();
    Begin({DailyOffer}); // the next park
    EXPECT_EQ(shown.size(), 1u);
    game->GameResumedAgain.Raise();
    Run(0.7);
    EXPECT_EQ(shown.size(), 2u);
}

TEST_F(GameStartEventsTest, KnowsWhichOnesStillCome) {
    Begin({WelcomeMessage, DailyOffer, UltimateOffer});
    EXPECT_FALSE(greetings[WelcomeMessage]->WillShow()) << "the list doesn't name it";
    greetings[UltimateOffer]->Hidden.Raise();
    EXPECT_FALSE(greetings[UltimateOffer]->WillShow()) << "it has had its turn";
    // DailyOffer is already up by now, since its turn came when UltimateOffer hid; WillShow stays
    // true for the one on show.
    EXPECT_TRUE(greetings[DailyOffer]->WillShow());
    greetings[DailyOffer]->Hidden.Raise();
    Begin({DailyOffer});
    EXPECT_FALSE(greetings[DailyOffer]->WillShow()) << "the player was greeted in the park before";
    game->GameResumedAgain.Raise();
    EXPECT_TRUE(greetings[DailyOffer]->WillShow());
}

TEST_F(GameStartEventsTest, TheNextParkShowsWhatIsOwed) {
    Begin({DailyOffer});
    greetings[DailyOffer]->Hidden.Raise();
    Begin({DailyOffer, OfflineIncome});
    EXPECT_THAT(shown, ElementsAre(DailyOffer, OfflineIncome));
}

TEST_F(GameStartEventsTest, StaysQuietWhileLockedUntilAllGreetingsOfTheNextSceneHaveCome) {
    Begin({DailyOffer});
    controller->LockShow();
    greetings[DailyOffer]->Hidden.Raise(); // ends there
    // Without this reset the next park would stay quiet for having been greeted before, and its
    // silence would prove nothing about the lock.
    Get<GameStartMemory>().triggeredOnce = false;
    Begin({StarterPack, UltimateOffer}); // the list names more
    EXPECT_THAT(shown, ElementsAre(DailyOffer));
    EXPECT_FALSE(greetings[StarterPack]->Locked());
    EXPECT_FALSE(controller->IsLocked());
    game->GameResumedAgain.Raise();
    Run(0.7);
    EXPECT_THAT(shown, ElementsAre(DailyOffer, StarterPack));
}

// triggeredOnce is left alone here, so DailyOffer isn't repeated, while OfflineIncome still comes
// within Begin's 0.7 s.
TEST_F(GameStartEventsTest, WhatIsOwedIsOnlyPutOffByTheLock) {
    Begin({DailyOffer});
    controller->LockShow();
    greetings[DailyOffer]->Hidden.Raise();
    Begin({DailyOffer, OfflineIncome}); // in another language
    EXPECT_THAT(shown, ElementsAre(DailyOffer, OfflineIncome));
}

TEST_F(GameStartEventsTest, KilledWhileOneShowsNoOtherFollows) {
    Begin({DailyOffer, UltimateOffer});
    controller->KillEvent();
    greetings[UltimateOffer]->Hidden.Raise();
    EXPECT_THAT(shown, ElementsAre(UltimateOffer));
}

TEST_F(GameStartEventsTest, KilledWhileItWaitsItShowsNothing) {
    Begin({DailyOffer});
    greetings[DailyOffer]->Hidden.Raise();
    // Drops the entry from Begin, so that whatever is found later came after Enable. The kill
    // follows before any time passes.
    shown.clear();
    controller->Enable(true);
    controller->KillEvent();
    Run(1);
    EXPECT_THAT(shown, IsEmpty());
}

TEST_F(GameStartEventsTest, EventsThatBeginDuringPlayAreAnnouncedOneAfterTheOther) {
    struct Festival : IGameEventActiveHolder {
        EmptyWindow* window = nullptr;
        Window& GetActiveWindow() override { return *window; }
    } first, second;
    // No greetings are needed, but the scene still supplies the QueuedEventsController that lets
    // the second window open only after the first closes.
    Begin({});
    for (Festival* festival : {&first, &second}) {
        Object& object = scene->Root().AddChild("Festival", false);
        festival->window = &object.Add<EmptyWindow>();
        object.Inject();
    }
    auto& announcer = scene->Root().AddChild("Announcer").Add<GameEventActiveAnnouncer>();
    announcer.AddInGameplay(first);
    announcer.AddInGameplay(second);
    EXPECT_TRUE(first.window->IsOpened.Get());
    EXPECT_FALSE(second.window->IsOpened.Get());
    first.window->Close();
    EXPECT_TRUE(second.window->IsOpened.Get());
    second.window->Close();
    EXPECT_FALSE(scene->container.Get<QueuedEventsController>().HasCurrentEvent());
}
