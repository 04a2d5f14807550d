/*
 * Follows the assistant through his visits in a whole game: the first lesson, the choice, his
 * work, the extension and the end. The fixture starts a game on a saved profile, lets time pass in
 * steps and can go on from a copy of the profile as if the game had been killed. AssistantTimer
 * holds the state that most checks read, while the clothes he brings show in OutfitBuffStats and
 * the boost sources, which have to agree with that state. Parks are replaced during the tests, so
 * the helpers look up the current one on each call.
 */
#include "assistant/SAssistant.h"

#include <gtest/gtest.h>

#include "app/game/Game.h"
#include "app/player/WindowGuide.h"
#include "assistant/candidates/AssistantItemsController.h"
#include "assistant/invites/AssistantInvitesPopup.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantInvitePlate.h"
#include "assistant/window/AssistantPopup.h"
#include "assistant/window/AssistantReloadPopup.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "economy/income/IncomeBoostSource.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/income/SStationIncome.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "park/stations/BuildingInfo.h"
#include "progression/map/MapController.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "support/EachWrite.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/input/UIClickableZone.h"

using enum AssistantState;

namespace {

// The second park of somebody who knows the assistant.
struct AssistantVisits : testing::Test {
    // Declared before the game, so the folder is still there when the game is destroyed.
    PassingFolder folder;
    // Where the current game saves: the folder itself at first, after a kill a numbered copy
    // inside it.
    std::filesystem::path profile = folder.path;
    std::unique_ptr<Game> game;
    int starts = 0;

    AssistantVisits() {
        Start("2026-03-05 14:00:00 +00:00", [](PrefsManager& prefs) {
            prefs.SetInt(PrefKeys::GameStartIsEnded, 1);
            prefs.SetInt(PrefKeys::LevelNumber, 1);
            prefs.SetInt("AssistantOpenTutorial", 1);
        });
    }
    // Starts a game on the current profile. With prepare the saves are changed first, which needs
    // the old game to have ended and the store to be closed again before the new game opens it;
    // hence the reset and the inner block.
    void Start(const std::string& when, const std::function<void(PrefsManager&)>& prepare = {}) {
        game.reset();
        if (prepare) {
            SaveStore store(profile, false);
            PrefsManager prefs(store);
            prepare(prefs);
        }
        game = std::make_unique<Game>(GameOptions{.profile = profile, .seed = 1, .clock = WallClock::Read(when)});
        game->BeginInPark();
        Pass(1);
    }
    // The copy is made while the old game still lives. What that one writes as it ends goes to the
    // old folder, so the new game knows only what was saved at the moment of the kill.
    void KillAndStart(const std::string& when) {
        const std::filesystem::path copy = folder.path / std::to_string(++starts);
        // Copies the files but doesn't descend into folders, so earlier copies inside the first
        // profile are not carried along.
        std::filesystem::copy(profile, copy);
        profile = copy;
        Start(when);
    }
    void Pass(double seconds) {
        for (long i = 0; i < std::lround(seconds * Clock::StepsPerSecond); ++i) game->Step();
    }
    // Don't keep references from here across a reload or a new level: they belong to the park that
    // goes away.
    Container& Park() { return game->process.infos.OfType<PlayerInfo>().items.front()->In().container; }
    template <class T>
    T& Get() {
        return game->process.container.Get<T>();
    }
    AssistantState State() { return Park().Get<AssistantTimer>().State.Get(); }
    float Left() { return Park().Get<AssistantTimer>().UsedTimeLeft(); }
    AssistantPopup& Window() { return Park().Get<MUI>().GetWindow<AssistantPopup>(); }
    int Chosen() { return Park().Get<AssistantItemsController>().AssistantIndex(); }
    // Looks once a second of game time and fails if the state hasn't come after the given number
    // of seconds.
    void Await(AssistantState state, int most = 1000) {
        for (int i = 0; i < most && State() != state; ++i) Pass(1);
        ASSERT_EQ(State(), state);
    }
    // Two steps on from the first candidate, index 0, lead to index 2, which Chosen() returns
    // afterwards.
    void ChooseThird() {
        Await(Available, 10);
        Window().NextOfferClicked.Raise();
        Window().NextOfferClicked.Raise();
        Window().InviteClicked.Raise();
        ASSERT_EQ(State(), Used);
    }
    void ExpectBuffs(const std::string& when) {
        const auto& buffs = Get<OutfitBuffStats>();
        const float set = Get<OutfitsConfig>().GetFullSetPercentage(OutfitRarity::Epic);
        // Pieces and set are added before they multiply: 48 percent and 7.5 percent would give
        // 1.555, not 1.48 times 1.075. Clothes counted twice after a reload would show here.
        EXPECT_NEAR(buffs.AllProfitMultiplier.Get(), 1 + (static_cast<float>(buffs.AssistantProfitPercent) + set) / 100,
                    1e-4)
            << when;
        EXPECT_GT(buffs.AssistantProfitPercent, 0) << when;
        EXPECT_EQ(Get<MIncomeBoostSources>().BoostSources().size(), 4u) << when << ": three pieces and the set";
    }
    // Checks the sources as well as the multiplier, since a source left in the list would still be
    // shown or counted later.
    void ExpectNoBuffs(const std::string& when) {
        EXPECT_NEAR(Get<OutfitBuffStats>().AllProfitMultiplier.Get(), 1, 1e-4) << when;
        EXPECT_TRUE(Get<MIncomeBoostSources>().BoostSources().empty()) << when;
    }
};

// Who drags the park or taps a building as the lesson begins disturbs nothing: he is in the picture, and all else
// locked.
TEST_F(AssistantVisits, WhoMeetsHimFirstIsLedToTheBestOne) {
    // Starts again on the same profile without the mark of the lesson, so that it is due once
    // more.
    Start("2026-03-05 14:00:00 +00:00", [](PrefsManager& prefs) { prefs.DeleteKey("AssistantOpenTutorial"); });
    auto& ui = Park().Get<MUI>();
    auto& words = ui.GetWindow<PlayerDialogueScreen>();
    while (!words.IsOpened.Get()) {
        // Ends the test after a minute of game time if the lesson doesn't come.
        ASSERT_LT(game->process.clock.GameTime(), 60);
        WindowGuide::Leave(ui);
        // Taps him in each round from the moment he exists. Until the lesson speaks, neither of
        // his windows may open from that.
        if (AssistantInfo* him = Park().Get<SAssistant>().Assistant()) him->AssistantPushed.Raise();
        EXPECT_FALSE(ui.GetWindow<AssistantReloadPopup>().IsOpened.Get() || Window().IsOpened.Get()) << "not yet";
        Pass(0.1);
    }
    EXPECT_EQ(State(), Available);
    EXPECT_FALSE(Park().Get<UIClickableZone>().IsUnlocked());
    // Clicks through the dialogue until it closes or fades, then looks for the words in the last
    // text, which the label still holds. The second afterwards lets the lesson take its next step.
    const auto listen = [&](const std::string& what) {
        while (words.IsOpened.Get() && !words.IsFadingAway()) {
            words._clickedBack->Click();
            Pass(0.1);
        }
        EXPECT_NE(words._dialogueLabel->Text().find(what), std::string::npos) << words._dialogueLabel->Text();
        Pass(1);
    };
    listen("hello");
    const AssistantInfo& him = *Park().Get<SAssistant>().Assistant();
    const Vec2 screen = game->process.container.Get<Screen>().Size.Get();
    // The place is divided by the size of the screen, so 0 to 1 spans it; he has to be within the
    // middle, from 0.2 to 0.8 both ways.
    const auto isSeen = [&] {
        const Vec2 place = Park().Get<MCamera>().WorldCamera().WorldToScreen(him.FadeTarget->Position()) / screen;
        return glm::all(glm::greaterThan(place, Vec2(0.2f))) && glm::all(glm::lessThan(place, Vec2(0.8f)));
    };
    EXPECT_TRUE(isSeen());
    // Eleven touches of one finger: down at (0.5, 0.63), nine moves of 0.03 each, and up at (0.8,
    // 0.93). An unlocked camera would follow.
    for (int i = 0; i <= 10; ++i) { // a finger that begins on him
        const TouchPhase phase = i == 0 ? TouchPhase::Down : i < 10 ? TouchPhase::Move : TouchPhase::Up;
        game->process.touches.Add({0, phase, screen * (Vec2(0.5f, 0.63f) + static_cast<float>(i) * 0.03f)});
        Pass(1. / 60);
    }
    Pass(2);
    EXPECT_TRUE(isSeen());
    EXPECT_EQ(ui.GetWindow<FadeScreen>().Target(), him.FadeTarget.Get());

    him.AssistantPushed.Raise();
    const auto& candidates = Park().Get<AssistantItemsController>();
    // Worked out from the candidate on show at the time of the call, so each round expects another
    // number in the text.
    const auto promise = [&] {
        return std::to_string(candidates.CurrentOutfit().GetTotalProfitPercent(Get<OutfitsConfig>())) + "%";
    };
    for (int i = 0; i < 3; ++i) {
        Pass(1.5);
        ASSERT_TRUE(words.IsOpened.Get()) << i;
        Button& next = Window().CurrentPlate().NextOfferButton();
        // Locked while the player still has something to hear.
        EXPECT_FALSE(next._isInteractable);
        Window()._veil->Click();
        listen(promise());
        EXPECT_TRUE(Window().IsOpened.Get()) << "nobody gets past the lesson";
        // Two clicks for three candidates: the last one stays on show and is the one invited,
        // index 2.
        if (i < 2) next.Click();
    }
    Window().CurrentPlate().InviteButton().Click();
    Pass(1);
    EXPECT_EQ(State(), Used);
    EXPECT_EQ(Chosen(), 2);
    EXPECT_FALSE(Window().IsOpened.Get());
    EXPECT_TRUE(ui.GetWindow<GameScreen>().Button("Assistant").Owner().IsActive());
    // The lesson ran as a queued event; if it stayed current, others in the queue would have to
    // wait.
    EXPECT_FALSE(Park().Get<QueuedEventsController>().HasCurrentEvent());
}

TEST_F(AssistantVisits, OtherParksWriteWhileThePlayerIsAway) {
    auto& outfits = Get<MInventory>();
    outfits.ApplyItem(outfits.AddNewItem(Get<OutfitsConfig>().GetItem(OutfitSet::Shark, OutfitBodyPart::Head)));
    // The pause comes before the kill, as when a player leaves. The next start is 22 hours later.
    game->process.application.Paused.Raise(true);
    KillAndStart("2026-03-06 12:00:00 +00:00");
    const auto& letters = Park().Get<MUI>().GetWindow<AssistantInvitesPopup>();
    const double gems = Get<GameStats>().HardBalance().Get();
    // The loop asks whether the letters are open before Leave closes windows, so they are still
    // open when it ends. It gives them 600 times 0.1 seconds, a minute.
    for (int i = 0; i < 600 && !letters.IsOpened.Get(); ++i) {
        WindowGuide::Leave(Park().Get<MUI>());
        Pass(0.1);
    }
    EXPECT_TRUE(letters.IsOpened.Get()) << "by themselves";
    EXPECT_TRUE(Park().Get<QueuedEventsController>().IsCurrentEventGlobal()) << "buttons wait meanwhile";
    WindowGuide::Leave(Park().Get<MUI>());
    Pass(5);
    // At least two, because other gems may come in during the same seconds.
    EXPECT_GE(Get<GameStats>().HardBalance().Get(), gems + 2);
}

TEST_F(AssistantVisits, HisButtonGlowsWhenItIsShownAgainWhileHeWorks) {
    ChooseThird();
    Object& button = Park().Get<MUI>().GetWindow<GameScreen>().Button("Assistant").Owner();
    const Object& glow = *button.FindPath("Face/Glow");
    // The glow is not lit by the choice itself while the button stays in sight; switching the
    // button off and on is what brings it.
    EXPECT_FALSE(glow.IsActiveItself());
    button.SetActive(false);
    button.SetActive(true);
    EXPECT_TRUE(glow.IsActiveItself());
}

// One whole visit: work with pay, the way back, an extension, a kill in the middle of it and the
// end. The clothes must count in each stretch of work and in none of the pauses between.
TEST_F(AssistantVisits, HeWorksWalksBackAsksOnceAndGoes) {
    ChooseThird();
    ExpectBuffs("at work");
    // Opens a station with guests to serve, as payouts are needed below.
    Park().Get<MGame>().LevelNow().Buildings.at(StationType::Reception)->BuildingComponent->Unlock();
    const CharacterInfo& him = *Park().Get<SAssistant>().Assistant()->EmployeeInfo->CharacterInfo;
    int payouts = 0;
    const Subscription paid = Park().Get<SStationIncome>().Paid.Subscribe([&](const Payout& payout) {
        ++payouts;
        // About 0.309. His share is the 48 percent of the pieces, measured against the plain 100
        // plus 55.5 of all bonuses.
        EXPECT_NEAR(payout.assistantShare / payout.amount, 48 / 155.5, 0.005) << "his pieces, of all";
    });
    for (int i = 0; i < 60 && him.State.Get() != CharacterState::Processing; ++i) Pass(1);
    EXPECT_EQ(him.State.Get(), CharacterState::Processing) << "he serves guests as all do";
    Pass(20);
    EXPECT_GT(payouts, 0);
    // Ended before his time is over, because payouts without him would have another share. The
    // handler also writes to a local variable and must not outlive its use.
    paid.End();
    // His work lasts 300 seconds; the other 40 are for the walk back.
    Await(AwaitingRestart, 340);
    ExpectNoBuffs("back at his place");

    Window().ExtendClicked.Raise();
    ASSERT_EQ(State(), Used);
    ExpectBuffs("once more");
    Pass(100);
    // He was 100 seconds into the extension, so enough of his 300 must be left at the new start
    // for him to go on.
    KillAndStart("2026-03-05 14:08:10 +00:00");
    EXPECT_EQ(State(), Used);
    EXPECT_EQ(Chosen(), 2);
    ExpectBuffs("after a kill");
    Await(NotAvailable, 340);
    ExpectNoBuffs("gone, without a second question");
}

TEST_F(AssistantVisits, TimeAwayIsPaidWithoutHimOnceHisOwnIsOver) {
    ChooseThird();
    game->process.application.Paused.Raise(true);
    // The hour passes between the two messages, so the game learns of it only on return. No step
    // runs before the check: the clothes have to be off by the time the return has been handled.
    game->process.clock.Shift(std::chrono::hours(1));
    game->process.application.Paused.Raise(false);
    ExpectNoBuffs("back after an hour");
}

// Whatever becomes of the park: his clothes count while he works, once.
TEST_F(AssistantVisits, ParksAndLanguagesChangeAroundHim) {
    ChooseThird();
    Pass(10);
    // Each round changes the language with a reload and then moves on to a new park, with four
    // seconds after each.
    for (int park = 0; park < 3; ++park) {
        game->process.texts.SetLanguage(park % 2 == 0 ? "de" : "en");
        Get<MSceneLoader>().ReloadActivePark();
        Pass(4);
        EXPECT_EQ(State(), Used);
        ExpectBuffs("another language");
        Park().Get<MapController>().LevelUp();
        Pass(4);
        EXPECT_EQ(State(), Used);
        EXPECT_EQ(Chosen(), 2);
        ExpectBuffs("another park");
    }
    // Of 300 seconds 10 passed before the loop and 3 times 8 within it, which leaves 266. Neither
    // a reload nor a new park may set the time back.
    EXPECT_NEAR(Left(), 300 - 10 - 24, 4);
    Await(AwaitingRestart, 340);
    Get<MSceneLoader>().ReloadActivePark();
    Pass(2);
    EXPECT_EQ(State(), NotAvailable) << "nobody asks any more";
    ExpectNoBuffs("gone");
}

// Before he was asked, and from when his time is over, he comes anew.
TEST_F(AssistantVisits, AVisitThatIsCutShortLeavesNothing) {
    for (const AssistantState cut : {Animating, Available, WalkingBack, AwaitingRestart}) {
        SCOPED_TRACE(static_cast<int>(cut));
        // Fetched anew in each round and not used after the reload, which replaces the park it
        // belongs to.
        auto& timer = Park().Get<AssistantTimer>();
        timer.StartAssistantEarly();
        // Animating is the state right after the early start; the other three are reached by way
        // of Available.
        if (cut != Animating) Await(Available, 10);
        if (cut == WalkingBack || cut == AwaitingRestart) {
            Window().InviteClicked.Raise();
            Pass(3);
            // After three seconds of work his time is ended, which sends him back; AwaitingRestart
            // follows when he has arrived.
            timer.EndAssistantEarly();
        }
        if (cut == AwaitingRestart) Await(cut, 60);
        ASSERT_EQ(State(), cut);
        game->process.texts.SetLanguage(cut == Available ? "de" : "en");
        Get<MSceneLoader>().ReloadActivePark();
        Pass(0.5);
        EXPECT_EQ(State(), NotAvailable);
        ExpectNoBuffs("in the new park");
        const float left = Left();
        // Cut before he was asked, he may come again within a second. Cut after his work, the long
        // wait has begun, with more than 470 seconds to go.
        EXPECT_TRUE(cut == Animating || cut == Available ? left < 1 : left > 470) << left;
    }
}

// Killed at any moment, he works and is known, or nothing has happened.
TEST_F(AssistantVisits, AChoiceIsOneWrite) {
    Await(Available, 10);
    Pass(2);
    // The first round invites the best candidate, the second extends his visit once he is back.
    for (const bool isLater : {false, true}) {
        if (isLater) {
            // Brings the time of the first choice to its end, so that the second round starts from
            // a finished visit.
            Park().Get<AssistantTimer>().EndAssistantEarly();
            Await(AwaitingRestart, 60);
            Pass(2);
        }
        // Made when all is quiet and just before the click, so that what it looks at are the
        // writes of the choice.
        const EachWrite writes(profile);
        (isLater ? Window().ExtendClicked : Window().InviteBestClicked).Raise();
        EXPECT_GT(writes.Look([&](const PrefsManager& killed) {
            const bool works = killed.GetInt("AssistantCooldownType") == 1;
            // Index, cache and state must change together: a save in which he works without being
            // known, or is known without working, fails here.
            EXPECT_EQ(works, killed.GetInt("AssistantSelectedIndex") == 2);
            EXPECT_EQ(works, killed.GetString("AssistantCache").size() > 2);
            // In the first round the right side must stay unset throughout; in the second it has
            // to turn in the same write as the state.
            EXPECT_EQ(works && isLater, killed.GetInt("AssistantExtended") == 1);
        }),
                  0);
    }
}

} // namespace
