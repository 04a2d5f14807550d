/*
 * Drives the dialogue window as a player would, with taps and waiting, and reads its labels and
 * signals after each step. The first test follows two texts through the locked start, the typing,
 * the skip, the switch and the closing. The second opens the window with and without a card to
 * show, in three window sizes, and compares where the bubble ends up. In both, the window's object
 * is made inactive first, then Initialize hands over the texts, then OpenByFade shows it.
 */
#include "park/speech/PlayerDialogueScreen.h"

#include <gtest/gtest.h>

#include "engine/widgets/Label.h"
#include "support/Showing.h"

TEST(PlayerDialogueScreen, TypesItsTextsAndClosesAfterTheLast) {
    Showing showing;
    auto& screen = *showing.Put("windows/speech/PlayerDialogue", {0, 0}).Find<PlayerDialogueScreen>();
    screen.Owner().SetActive(false);
    std::vector<int> printed;
    int early = 0;
    const Subscription typing = screen.PrintedText.Subscribe([&](int text) { printed.push_back(text); });
    const Subscription locked = screen.ClickedWhenLocked.Subscribe([&] { ++early; });
    screen.Initialize({.texts = {"Welcome <color=#FF6F61>to</color> the park!", "Bye"}, .appearDelay = 0.5f});
    screen.OpenByFade();
    showing.Tap({0, 0});
    EXPECT_EQ(early, 1);

    showing.Wait(1.2);                                                     // 0.3 s after it began to type
    EXPECT_EQ(screen._dialogueLabel->PlainText(), "Welcome to the park!"); // each word has its place from the beginning
    EXPECT_GT(screen._dialogueLabel->ShownPart(), 0);
    EXPECT_LT(screen._dialogueLabel->ShownPart(), 1);
    EXPECT_EQ(screen._tapToContinueLabel->_tint.a, 0);
    EXPECT_TRUE(printed.empty());
    // This tap comes in the middle of typing, so it completes the text instead of moving on.
    // PrintedText then reports 0, the index of the first text.
    showing.Tap({0, 0});
    showing.Wait(0.05);
    EXPECT_EQ(screen._dialogueLabel->ShownPart(), 1);
    EXPECT_EQ(printed, std::vector{0});

    // Starting at 1 makes the check fail also when the signal never comes.
    float shownAtOnce = 1;
    const Subscription next =
        screen.DialogueSwitched.Subscribe([&] { shownAtOnce = screen._dialogueLabel->ShownPart(); });
    showing.Tap({0, 0});
    EXPECT_EQ(shownAtOnce, 0) << "the whole text would flash before it is typed";
    showing.Wait(1);
    EXPECT_EQ(screen._dialogueLabel->PlainText(), "Bye");
    EXPECT_TRUE(screen.IsOpened.Get());
    // "Bye" has had a second to be typed, so this tap closes the window rather than completing the
    // text.
    showing.Tap({0, 0});
    showing.Wait(1);
    EXPECT_FALSE(screen.IsOpened.Get());
}

TEST(PlayerDialogueScreen, WhatItIsAboutStaysInSight) {
    Showing showing;
    showing.AddWindows();
    auto& screen = *showing.Put("windows/speech/PlayerDialogue", {0, 0}).Find<PlayerDialogueScreen>();
    screen.Owner().SetActive(false);
    Rect& card = showing.canvas->AddChild("Card").Add<Rect>();
    card.SetSize({1098, 1190});
    for (const Vec2 window : {Vec2{1080, 2340}, Vec2{1536, 2048}, Vec2{1920, 1080}}) {
        SCOPED_TRACE(window.x);
        showing.process.screen.Size.Set(window);
        showing.Wait(0.1);
        // Zero means not measured yet. The first round of each window size, without the card, sets
        // it, and the third shows that the bubble returns there after the card.
        Vec2 usual{0};
        for (const bool isAboutCard : {false, true, false}) {
            screen.Close();
            screen.Initialize({.texts = {"Look!"}, .shows = isAboutCard ? &card.Owner() : nullptr});
            screen.OpenByFade();
            showing.Wait(1.5);
            const Rect& words = *screen._bubbleRect;
            if (!isAboutCard) {
                if (usual == Vec2(0)) usual = words.MiddleOnScreen();
                EXPECT_EQ(words.MiddleOnScreen(), usual);
                continue;
            }
            const bool isBeside = words.Corners()[0].x > card.Corners()[2].x;
            EXPECT_TRUE(isBeside || words.Corners()[1].y < card.Corners()[0].y);
            // A wide window puts the bubble beside the card, a tall one below it: 1920 > 1080 is
            // beside, 1536 < 2048 is below.
            EXPECT_EQ(isBeside, window.x > window.y);
        }
    }
}
