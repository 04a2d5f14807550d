/*
 * Plays the first minutes of a park over several visits and reads from the log which tutorial
 * steps were reported, and how many seconds after the step before. Start ends the running game and
 * begins another on the same profile at a given time of the clock. Reach sets a station's level
 * directly, and Pass lets seconds of play go by. The log outlives the single games, so Reported
 * sees the steps of all visits in one list.
 */
#include <gmock/gmock.h>

#include <regex>

#include "analytics/settings/AnalyticsConfig.h"
#include "app/game/Game.h"
#include "core/stats/LevelStats.h"
#include "monetisation/investor/SInvestorIcon.h"
#include "saves/time/MAfkTimer.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"

namespace {

struct TutorialSteps : testing::Test {
    PassingFolder profile;
    LogLines log{spdlog::level::debug};
    // Declared last and so destroyed first, while the log and the folder are still there for it.
    std::unique_ptr<Game> game;

    void Start(const char* at) {
        // The old game has to let go of the profile first; the assignment alone would make the new
        // one while the old one still runs.
        game.reset();
        game = std::make_unique<Game>(GameOptions{.profile = profile.path, .seed = 1, .clock = WallClock::Read(at)});
        game->BeginInPark();
    }
    void Kill() {
        const PassingFolder left;
        std::filesystem::copy(profile.path, left.path, std::filesystem::copy_options::overwrite_existing);
        game.reset();
        std::filesystem::copy(left.path, profile.path, std::filesystem::copy_options::overwrite_existing);
    }
    void Pass(int seconds) {
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game->Step();
    }
    void Reach(StationType station, int level) {
        game->process.container.Get<LevelStats>().Station(station).UpgradedLevelNumber.Set(level);
    }
    // "name number seconds" of each report.
    std::vector<std::string> Reported() const {
        // Accepts a minus sign, so that a negative time would show up in the comparison instead of
        // being passed over.
        static const std::regex step("tutorial_step step_name=(\\w+) step_number=(\\d+) time_from_last_step=([-\\d]+)");
        // The matches point into this string, so it must live as long as the loop.
        const std::string text = log.Text();
        std::vector<std::string> all;
        for (std::sregex_iterator it(text.begin(), text.end(), step), end; it != end; ++it)
            all.push_back((*it)[1].str() + " " + (*it)[2].str() + " " + (*it)[3].str());
        return all;
    }
};

// The upgrade comes 5 seconds after the unlock. The slide follows after 20 more seconds and 10 in
// the second visit, which makes 30, and the pattern leaves room for 3 more; the two hours between
// must not count.
TEST_F(TutorialSteps, EachIsReportedOnceWithTheSecondsOfPlaySinceTheLast) {
    Start("2026-03-05 14:00:00 +00:00");
    Reach(StationType::Reception, 1);
    Pass(5);
    Reach(StationType::Reception, 3);
    Pass(20);
    Start("2026-03-05 16:00:25 +00:00"); // two hours later
    // Passing levels 2 and 3 once more must not report the upgrade again.
    Reach(StationType::Reception, 2);
    Reach(StationType::Reception, 3);
    Pass(10);
    Reach(StationType::Slide, 1);
    game->Step(); // reports leave with the next step
    EXPECT_THAT(Reported(), testing::ElementsAre("zone_unlock 1 0", "reception_upgrade 2 5",
                                                 testing::MatchesRegex("slide_unlock 3 3[0-3]")));
}

// Three visits of 5 seconds make 15, and the pattern takes 14 to 18. Neither the two hours nor the
// ten minutes between the visits may be added.
TEST_F(TutorialSteps, TimeAwayCountsOnceThoughThePlayerWasntPaidForIt) {
    Start("2026-03-05 14:00:00 +00:00");
    Reach(StationType::Reception, 1);
    Pass(5);
    Start("2026-03-05 16:00:05 +00:00");
    Pass(5);
    // The 7200 seconds are the whole first absence, from 14:00:05 to 16:00:05, still owed when the
    // next one begins.
    game->process.container.Get<MAfkTimer>().OweLevelTime(7200);
    Start("2026-03-05 16:10:10 +00:00");
    Pass(5);
    Reach(StationType::Reception, 3);
    game->Step();
    EXPECT_THAT(Reported(),
                testing::ElementsAre("zone_unlock 1 0", testing::MatchesRegex("reception_upgrade 2 1[4-8]")));
}

// The first visit gives 25 seconds and the two later ones 3 each, 31 in all. The pattern takes 25
// to 33, so the short visits may count or not, but the hours between them may not.
TEST_F(TutorialSteps, TimeAwayCountsOnceThoughAVisitBetweenWasKilledAtOnce) {
    Start("2026-03-05 14:00:00 +00:00");
    Reach(StationType::Reception, 1);
    Pass(25);
    for (const char* later : {"2026-03-05 16:00:25 +00:00", "2026-03-05 17:00:25 +00:00"}) {
        Kill();
        Start(later);
        Pass(3);
    }
    Reach(StationType::Reception, 3);
    game->Step();
    EXPECT_THAT(Reported(),
                testing::ElementsAre("zone_unlock 1 0", testing::MatchesRegex("reception_upgrade 2 (2[5-9]|3[0-3])")));
}

TEST_F(TutorialSteps, TheFirstTappedInvestorEndsTheTutorial) {
    Start("2026-03-05 14:00:00 +00:00");
    game->process.container.Get<AnalyticsConfig>().UseAttribution = true;
    const auto& park = game->process.scenes.All().back();
    const SInvestorIcon& investor = *park->Root().FindBelow<SInvestorIcon>();
    // Raised twice, so that one report for each tap can be told from one in all.
    investor.InvestorClicked.Raise();
    investor.InvestorClicked.Raise();
    const std::string text = log.Text(), ended = "[Installs] tutorial completed";
    ASSERT_NE(text.find(ended), text.npos);
    // The first and the last find are the same place only if the text is there once. Both would
    // also be npos if it were missing, hence the ASSERT before.
    EXPECT_EQ(text.find(ended), text.rfind(ended));
}

} // namespace
