/*
 * Checks the rules by which research boxes are opened and paid for: a free one, then three for
 * ads, with books and gems as other ways. The tests move the clock and the saved values, then let
 * the park run briefly or raise a cloud reload so that the attempts are worked out again. What was
 * found is read from the inventory, which is shared by all the ways of opening a box. Refused
 * attempts must leave books, attempts and cards as they were.
 */
#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "meta/cards/MetaInventory.h"
#include "meta/research/MResearchCenter.h"
#include "meta/research/MetaCardLoot.h"
#include "meta/research/ResearchAttemptController.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "support/EachWrite.h"
#include "support/Reports.h"
#include "support/TestPark.h"

namespace {

struct ResearchTest : testing::Test, TestPark {
    MResearchCenter& center = scene->container.Get<MResearchCenter>();
    ResearchAttemptController& attempts = Get<ResearchAttemptController>();
    MetaInventory& inventory = Get<MetaInventory>();
    GameStats& player = Get<GameStats>();

    ResearchTest() { Open(); }
    // A card counts once for itself and once per duplicate, so one with two duplicates adds 3. The
    // sum grows by one per box whether the draw brings a new card or a copy.
    std::size_t Copies() {
        std::size_t copies = 0;
        for (const auto& card : inventory.Cards()) copies += 1 + static_cast<std::size_t>(card->Duplicates());
        return copies;
    }
    // Shifting the clock alone isn't enough: the short pass afterwards gives the attempts a chance
    // to notice the new time.
    void Wait(std::chrono::seconds time) {
        process->clock.Shift(time);
        Pass(0.1);
    }
    // Makes the game read its saved values again, which is how a test gets edited prefs into
    // objects that already exist.
    void LoadAgain() { Get<CloudBootstrapPart>().CloudGameReload.Raise(); }
};

TEST_F(ResearchTest, TheFirstIsFreeThreeTakeAnAdAndADayLaterThreeMoreDo) {
    EXPECT_FALSE(attempts.IsRewarded());
    EXPECT_TRUE(center.OpenFreeBox());
    EXPECT_EQ(attempts.LeftAttempts().Get(), 3);
    EXPECT_TRUE(attempts.IsRewarded());
    EXPECT_FALSE(center.OpenFreeBox()) << "too soon";
    // The pause of 0.3 seconds matters, since a box asked for right after another is refused as
    // above.
    for (int i = 0; i < 3; ++i) {
        Pass(0.3);
        EXPECT_TRUE(center.OpenFreeBox());
    }
    EXPECT_EQ(Copies(), 4u);
    Wait(std::chrono::seconds(30));
    EXPECT_FALSE(attempts.CanResearch().Get());
    EXPECT_NEAR(attempts.TimeBeforeNextAttempt(), 86370, 1);
    player.BusinessBooks.Set(1);
    EXPECT_TRUE(attempts.CanResearch().Get()) << "for a book";
    // 30 + 86368 seconds is two short of a day, so there are still no attempts; the next two
    // seconds complete the 86400.
    Wait(std::chrono::seconds(86368));
    EXPECT_EQ(attempts.LeftAttempts().Get(), 0);
    Wait(std::chrono::seconds(2));
    EXPECT_EQ(attempts.LeftAttempts().Get(), 3);
    EXPECT_TRUE(attempts.FreeAttemptAvailable().Get());
}

TEST_F(ResearchTest, WhatIsSavedDecidesAtTheStart) {
    // Seven is more than the four there can be, one free and three for ads. Loading cuts it to 4
    // and writes the corrected number back.
    Prefs().SetInt("research_attempts", 7);
    LoadAgain();
    EXPECT_EQ(attempts.LeftAttempts().Get(), 4);
    EXPECT_EQ(Prefs().GetInt("research_attempts"), 4);

    center.OpenFreeBox();
    Prefs().SetInt("research_attempts", 0);
    // The next attempts are due 24 hours after the box. With the clock a day before the box, that
    // is 48 hours away, and the 49 hours below go past it.
    process->clock.Shift(-std::chrono::hours(24)); // set back
    LoadAgain();
    EXPECT_NEAR(attempts.TimeBeforeNextAttempt(), 2 * 86400, 2);
    process->clock.Shift(std::chrono::hours(49));
    LoadAgain();
    EXPECT_EQ(attempts.LeftAttempts().Get(), 3);
}

TEST_F(ResearchTest, AClockThatWasAheadLocksNothing) {
    for (const bool isRestarted : {false, true}) {
        Prefs().SetInt("research_attempts", 1);
        LoadAgain();
        // The box is opened a year ahead, so a wait counted from it would last 366 days once the
        // clock is right. The attempts must come back instead, both in a running game and after a
        // reload.
        process->clock.Shift(std::chrono::hours(24 * 365));
        center.OpenFreeBox();
        process->clock.Shift(-std::chrono::hours(24 * 365));
        isRestarted ? LoadAgain() : Pass(0.1);
        EXPECT_TRUE(attempts.FreeAttemptAvailable().Get()) << isRestarted;
        EXPECT_EQ(attempts.LeftAttempts().Get(), 3) << isRestarted;
    }
}

TEST_F(ResearchTest, ABookOrGemsPayForOneInTheSameWrite) {
    EXPECT_FALSE(center.BuyWithBooks());
    EXPECT_FALSE(center.BuyWithGems());
    player.BusinessBooks.Set(1);
    player.RegisterHardTransaction(40);
    TakeReports(Get<MAnalytics>());

    std::string shown;
    // The name of the card is kept for the checks below, which look for it as a key in the saved
    // profile.
    const Subscription listening = center.GotLoot.Subscribe([&](const auto& loot) {
        shown = loot.at(0).AnalyticsName;
        EXPECT_TRUE(Prefs().HasKey(shown)) << "it is saved before it is shown";
    });
    const EachWrite writes(profile);
    EXPECT_TRUE(center.BuyWithBooks());
    // Looks at the profile as a kill after a write would leave it. The default of 1 stands for a
    // book not yet spent, so a missing book must go together with a saved card. A count of 1 means
    // that both went out in one write.
    const int count = writes.Look([&](const PrefsManager& killed) {
        EXPECT_EQ(killed.GetInt(PrefKeys::BusinessBooks, 1) == 0, killed.HasKey(shown)) << "both or neither";
    });
    EXPECT_EQ(count, 1);
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"reward"}),
              std::vector<std::string>{"reward research_center_book ThinkTank card 1 " + shown + " -1"});
    EXPECT_TRUE(center.BuyWithGems());
    EXPECT_EQ(player.HardBalance().Get(), 0);
    EXPECT_EQ(Copies(), 2u);
}

TEST_F(ResearchTest, NothingIsPaidWhereNothingCanBeFound) {
    // Puts all the cards out of reach of the player's level, so there is nothing to draw and the
    // book and the attempts must stay.
    for (MetaCardConfig& card : Get<MetaConfig>()._cards) card.UnlockLevel = 100;
    LoadAgain();
    player.BusinessBooks.Set(1);
    EXPECT_FALSE(center.BuyWithBooks());
    EXPECT_FALSE(center.OpenFreeBox());
    EXPECT_EQ(player.BusinessBooks.Get(), 1);
    EXPECT_EQ(attempts.LeftAttempts().Get(), 4);
}

TEST_F(ResearchTest, ItRestsOnceEachIdeaHasTheCopiesForItsStars) {
    player.BusinessBooks.Set(1);
    // Adds copies of a card until it can't be found any more. The bound of 3 + 5 allows nine
    // passes and keeps the loop finite if that never happens; the book rules out a lack of payment
    // as the reason for a refusal.
    for (const MetaCardConfig& card : Get<MetaConfig>().Cards())
        for (int copies = 0; inventory.CanBeFound(card) && copies <= 3 + 5; ++copies) {
            EXPECT_TRUE(attempts.CanResearch().Get());
            inventory.AddItem(card);
        }
    EXPECT_FALSE(attempts.CanResearch().Get());
    EXPECT_FALSE(center.BuyWithBooks());
    EXPECT_TRUE(inventory.NextParkHasNew());
    // The next park brings cards that still can be found, so research opens again with the same
    // unspent book.
    player.SetLevelNumber(1);
    game->LevelUpped.Raise();
    EXPECT_TRUE(attempts.CanResearch().Get());
    EXPECT_TRUE(center.BuyWithBooks());
}

TEST_F(ResearchTest, CopiesComeOnceThereAreCardsForThePark) {
    EXPECT_EQ(MetaCardLoot::GetDuplicateChance(1, 12, 0), 0);
    EXPECT_EQ(MetaCardLoot::GetDuplicateChance(3, 12, 3), 0);
    EXPECT_EQ(MetaCardLoot::GetDuplicateChance(4, 12, 3), 0.8f);
    EXPECT_NEAR(MetaCardLoot::GetDuplicateChance(10, 12, 6), 0.8333f, 1e-4);
    EXPECT_EQ(MetaCardLoot::GetDuplicateChance(12, 12, 6), 1);
    player.BusinessBooks.Set(4);
    // Even the lowest draw, 0, brings new cards for the first two boxes. Then 0.81 brings a third
    // card, while 0.79 brings a copy and leaves the count at 3.
    process->random.Script("DuplicateCard", {0, 0, 0.81, 0.79});
    for (const std::size_t found : {1u, 2u, 3u, 3u}) {
        center.BuyWithBooks();
        EXPECT_EQ(inventory.Cards().Count(), found);
    }
}

TEST_F(ResearchTest, ABoxMayHoldOneKindOnly) {
    DefiniteTypeMetaCardLoot loot;
    loot._definiteType = MetaCardType::Business;
    player.SetLevelNumber(1); // where several of them can be found
    // GetData puts its card into the inventory itself, so the result can be dropped and 20 calls
    // make 20 copies.
    for (int i = 0; i < 20; ++i) loot.GetData(scene->container);
    EXPECT_GT(inventory.Cards().Count(), 1u);
    for (const auto& card : inventory.Cards()) EXPECT_EQ(card->Config.Type, MetaCardType::Business);
    EXPECT_EQ(Copies(), 20u);
}

} // namespace
