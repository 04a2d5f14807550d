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
    showing.Tap({0, 0});
    showing.Wait(0.05);
    EXPECT_EQ(screen._dialogueLabel->ShownPart(), 1);
    EXPECT_EQ(printed, std::vector{0});

    float shownAtOnce = 1;
    const Subscription next =
        screen.DialogueSwitched.Subscribe([&] { shownAtOnce = screen._dialogueLabel->ShownPart(); });
    showing.Tap({0, 0});
    EXPECT_EQ(shownAtOnce, 0) << "the whole text would flash before it is typed";
    showing.Wait(1);
    EXPECT_EQ(screen._dialogueLabel->PlainText(), "Bye");
    EXPECT_TRUE(screen.IsOpened.Get());
    showing.Tap({0, 0});
    showing.Wait(1);
    EXPECT_FALSE(screen.IsOpened.Get());
}
