#include <gtest/gtest.h>

#include "config/stations/StationType.h"
#include "core/texts/Texts.h"
#include "engine/content/Templates.h"
#include "engine/frame/Random.h"
#include "park/smalltalk/SRandomDialogueShower.h"
#include "park/speech/DialogueBubble.h"
#include "support/LogLines.h"
#include "support/TestPark.h"

// Marks, situations and lines, in groups of three columns.
TEST(RandomDialogueParams, TakesTheLinesOfTheNearestPark) {
    const LogLines log;
    const RandomDialogueParams chatter = RandomDialogueParams::Parse(
        "One,,,Two,,,Three,,\n"
        "VISITOR,,,,,,VISITOR,,\n"
        ",SLIDE,,,,,,BAR,\n"
        ",,\"Whee, one!\",,,,,,Cheers!\n"
        ",GENERAL,,,,,WORKER,,\n"
        ",,Nice.,,,,,IDLE,\n"
        "WORKER,,,,,,,,Zzz\n"
        ",WORKING,,,,,,,\n"
        ",,Busy!,,,,,,\n");
    EXPECT_TRUE(log.Has("VISITOR")); // the second park has no lines
    Random random;
    ASSERT_EQ(chatter.LevelParams.size(), 3);
    EXPECT_EQ(chatter.GetVisitorLine(2, "SLIDE", random), "Whee, one!");
    EXPECT_EQ(chatter.GetVisitorLine(0, "BAR", random), "Cheers!");
    EXPECT_EQ(chatter.GetVisitorLine(2, "YOGA", random), "Nice.");
    EXPECT_EQ(chatter.GetEmployeeLine(2, "WORKING", random), "Busy!");
    EXPECT_EQ(chatter.GetEmployeeLine(2, "YOGA", random), "");
    random.Script("DialogueLine", {0.9}); // a row of this block's own end
    EXPECT_EQ(chatter.GetEmployeeLine(0, "IDLE", random), "");
}

TEST(RandomDialogueParams, EachLanguageHasLinesForEachSituation) {
    Kinds kinds;
    Templates templates(SPLASHVALE_SOURCE_ASSETS, kinds);
    Texts texts(templates);
    for (const auto& [code, language] : texts.Languages()) {
        const std::filesystem::path file = templates.Folder() / "texts" / code / "Chatter.csv";
        if (!std::filesystem::exists(file)) continue; // speaks English
        const RandomDialogueParams chatter = RandomDialogueParams::Load(file);
        for (const StationType type : AllStationTypes) {
            const std::string situation = SRandomDialogueShower::SituationAt(type);
            const auto knows = [&](const RandomDialogueLevelParams& park) {
                return std::any_of(park.VisitorOptions.begin(), park.VisitorOptions.end(),
                                   [&](const RandomDialogueTypeParams& its) { return its.Type == situation; });
            };
            EXPECT_TRUE(std::any_of(chatter.LevelParams.begin(), chatter.LevelParams.end(), knows))
                << language << ": " << situation;
        }
    }
}

TEST(SRandomDialogueShower, PausesAnewOnceEnoughPeopleAreThereAgain) {
    TestPark park;
    auto& chatter = park.Rule<SRandomDialogueShower>();
    chatter._dialogueRange = {10, 10};
    chatter._minimalCharactersAmount = 1;
    park.stats.VisitorAmount.Set(6);
    park.Build({.type = StationType::Reception});
    park.Open();
    park.Pass(8);
    chatter._minimalCharactersAmount = 100; // as if the others had left
    park.Pass(1);
    chatter._minimalCharactersAmount = 1;
    const auto speaks = [&park] {
        return std::ranges::any_of(park.scene->All<DialogueBubble>(), [](const auto* it) { return it->IsActive(); });
    };
    EXPECT_NEAR(park.Until(speaks), 10, 0.1);
}
