/*
 * Registers the benchmarks of parks, events and visits, and turns what they play into one number
 * each: a speed, a share, or a count of things missed, where 0 is best. The pace benchmarks play
 * several seeds, join them with Pace::Mean and pass the result to the CountMissed functions, which
 * print what they check and return how much of it failed. AddParkBenchmarks at the end ties names,
 * units and functions together. Parks are counted from 0 in the code and from 1 in names and
 * output.
 */
#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <iostream>
#include <stdexcept>

#include "app/PassingProfile.h"
#include "app/benchmarks/Benchmarks.h"
#include "app/benchmarks/EventPace.h"
#include "app/benchmarks/GrownPark.h"
#include "app/benchmarks/Pace.h"
#include "app/benchmarks/Soak.h"
#include "app/benchmarks/SweetBayPace.h"
#include "app/benchmarks/VisitPace.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "config/GameConfig.h"
#include "core/texts/DoubleConverter.h"
#include "economy/calculators/StationLevelUpgradeCalculator.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "park/levels/RunningLevel.h"

namespace {

// How many times as fast as in real life the grown first park runs.
double TimesRealTime(int visitors) {
    // The warm-up runs outside the measurement, so the start of the park doesn't blur the result.
    // If the measured 600 seconds take 4 real ones, the answer is 150.
    static constexpr int WarmUp = 600, Measured = 600; // seconds of the game
    GrownPark park(7, visitors);
    park.Run(WarmUp);
    return Measured / Benchmarks::SecondsOf([&] { park.Run(Measured); });
}

// Two runs for each park, of a day, in the bay as long as its week allows; the second is interrupted all the time.
double CountFaultsOfLongRuns(int park) {
    const bool isSweetBay = park == GrownPark::SweetBay;
    const std::string name = isSweetBay ? "Sweet Bay" : "park " + std::to_string(park + 1);
    // The bay takes the number after the last park, which gives it seeds of its own below.
    const int number = isSweetBay ? Pace::Parks : park;
    std::size_t faults = 0;
    for (const bool isInterrupted : {false, true}) {
        // A park runs 24 hours both times; the bay runs 167 hours undisturbed and 96 with
        // interruptions.
        const double hours = !isSweetBay ? 24 : isInterrupted ? 4 * 24 : 7 * 24 - 1; // without the interruptions
        // No two runs share a seed: the first park has 1 and 2, the fifth 9 and 10, the bay 11 and
        // 12. A fault can so be found again by its park and seed.
        const std::uint64_t seed = static_cast<std::uint64_t>(number) * 2 + 1 + isInterrupted;
        const std::vector<std::string> found = Soak(seed, isInterrupted, park).Run(hours);
        std::cout << name << ", seed " << seed << ": " << found.size() << " faults" << std::endl;
        for (const std::string& fault : found) std::cout << "  " << fault << std::endl;
        faults += found.size();
    }
    return static_cast<double>(faults);
}

// Prints all milestones, not just the missed ones. One that comes too early counts as missed, too.
double CountMissed(const Pace::Played& played) {
    for (const Pace::Milestone& milestone : played.milestones) std::cout << Pace::Describe(milestone) << std::endl;
    return static_cast<double>(
        std::ranges::count_if(played.milestones, [](const auto& milestone) { return !milestone.IsInTime(); }));
}

// Quests of the first park are to come often enough for whoever uses what the game offers for free.
double CountMissedQuests(const Pace::Played& played) {
    std::cout << "The longest quest took " << played.SlowestQuest() << " minutes, planned " << Pace::LongestQuest
              << " at most" << (played.HasSlowQuest() ? ": MISSED" : "") << std::endl;
    // As a number this is 1 or 0, so the caller can add it to its count.
    return played.HasSlowQuest();
}

// Until star level 6 something comes all the time; the first park goes on like that.
double CountMissedNews(const Pace::Played& played, int park) {
    std::cout << fmt::format(
        "Until star level 6 nothing was new for {:.1f} minutes, planned {} at most, to minute {}{}\n",
        played.longestEarlyCalm.minutes, Pace::LongestEarlyCalm, played.longestEarlyCalm.until,
        played.BeginsDull() ? ": MISSED" : "");
    // The later parks are judged by their beginning alone; the longest calm of the whole park has
    // a limit in the first one only.
    if (park > 0) return played.BeginsDull();
    std::cout << fmt::format("Nothing was new for {:.1f} minutes, planned {} at most{}\n", played.longestCalm,
                             Pace::LongestCalm, played.IsDull() ? ": MISSED" : "");
    // The early calm is part of the whole, so one long wait may count twice: 6 minutes at the
    // beginning miss one limit, 11 minutes miss both.
    return played.BeginsDull() + played.IsDull();
}

// The quest on the main screen is one that the player can do something for.
double CountStuckQuests(const Pace::Played& played, double oldestQuest) {
    // The limit itself is still allowed. It comes from the caller, since players who save or have
    // ideas are given more time than those who buy at once.
    const bool isStuck = played.oldestQuest.minutes > oldestQuest;
    std::cout << fmt::format("The main screen asked for \"{}\" for {:.1f} minutes, planned {} at most{}\n",
                             played.oldestQuest.quest, played.oldestQuest.minutes, oldestQuest,
                             isStuck ? ": MISSED" : "");
    return isStuck;
}

// There is always something to save for, and a quest that leads there.
double CountMissedAims(const Pace::Played& played, double oldestQuest) {
    double missed = CountStuckQuests(played, oldestQuest);
    for (const auto& [zone, minutes] : played.firstPrices) {
        // A zone can miss on both sides: below 1 minute of income there is nothing to save for,
        // above 8 it takes too long. Both ends still count as good, and each zone outside adds
        // one.
        const bool isMissed = minutes < Pace::LeastToSaveFor || minutes > Pace::MostToSaveFor;
        std::cout << fmt::format("Zone {} cost {:.1f} minutes of income as it opened, planned {} to {}{}\n", zone,
                                 minutes, Pace::LeastToSaveFor, Pace::MostToSaveFor, isMissed ? ": MISSED" : "");
        missed += isMissed;
    }
    return missed;
}

constexpr std::uint64_t Draws = 3; // of chance, of which the mean counts

double MilestonesMissed(Pace::Player player, int park) {
    std::vector<Pace::Played> draws;
    // Seeds 1 to 3 are the same in each run, so results can be compared. Only the first draw tells
    // its story, or the output would be three times as long.
    for (std::uint64_t seed = 1; seed <= Draws; ++seed)
        draws.push_back(Pace::Play(player, seed, park, seed == 1 ? &std::cout : nullptr));
    const Pace::Played played = Pace::Mean(draws);
    // The carefree player isn't asked about news, and the quest on the main screen may stay for 12
    // minutes instead of 15.
    if (player == Pace::Player::Carefree) {
        std::cout << "Park " << park + 1 << ", carefree:\n";
        return CountMissed(played) + CountMissedAims(played, Pace::OldestQuest);
    }
    std::cout << "Park " << park + 1 << " without ads:\n";
    return CountMissed(played) + CountMissedAims(played, Pace::OldestQuestAtLeaps) + CountMissedNews(played, park);
}

double MilestonesMissedInSweetBay(Difficulty difficulty) {
    std::vector<Pace::Played> draws;
    // As for the parks, three seeds are played and one is told, but here the milestones alone are
    // judged.
    for (std::uint64_t seed = 1; seed <= Draws; ++seed)
        draws.push_back(SweetBayPace::Play(difficulty, seed, seed == 1 ? &std::cout : nullptr));
    return CountMissed(Pace::Mean(draws));
}

// With a few visits to Wharf Street a day: each park has its share of Big Fish, and the next one never takes a day.
double CountMissedBigFish(const std::vector<std::vector<Pace::Played>>& roads) {
    // The tolerance is a share of the plan: with 6 planned, a mean from about 4 to 8 passes.
    static constexpr double Planned[Pace::Parks] = {4, 6, 8, 8, 9}, Tolerance = 1 / 3.;
    static constexpr std::chrono::hours LongestWait{24};
    double missed = 0;
    for (std::size_t park = 0; park < Pace::Parks; ++park) {
        double won = 0;
        // The roads are asked directly, because Pace::Mean doesn't carry Big Fish over. Roads come
        // first and parks second in the index, so this sums one park over all draws.
        for (const auto& road : roads) won += static_cast<double>(road[park].bigFish.size());
        won /= static_cast<double>(roads.size());
        const bool isMissed = std::abs(won - Planned[park]) > Planned[park] * Tolerance;
        std::cout << fmt::format("Park {}: {:.1f} Big Fish, planned {}{}\n", park + 1, won, Planned[park],
                                 isMissed ? ": MISSED" : "");
        missed += isMissed;
    }
    for (const auto& road : roads) {
        std::vector<Instant> all;
        // The parks of a road are put one after the other. They come from one game with one clock,
        // so the times keep rising, and a wait that spans two parks is counted in full.
        for (const Pace::Played& park : road) all.insert(all.end(), park.bigFish.begin(), park.bigFish.end());
        std::chrono::minutes longest{};
        // Starting at 1 leaves the wait before the first Big Fish out; with fewer than two, the
        // longest wait stays 0.
        for (std::size_t i = 1; i < all.size(); ++i)
            longest = std::max(longest, std::chrono::duration_cast<std::chrono::minutes>(all[i] - all[i - 1]));
        // Here the limit itself is a miss: 24 hours are too long, 23 hours and 59 minutes are not.
        const bool isMissed = longest >= LongestWait;
        std::cout << fmt::format("The longest wait for a Big Fish took {:.1f} hours{}\n",
                                 static_cast<double>(longest.count()) / 60, isMissed ? ": MISSED" : "");
        missed += isMissed;
    }
    return missed;
}

// Outfits and money that a player brings along make the beginning of each later park shorter than planned, and so do
// ideas in the last ones, until their upgrades become dear.
double MilestonesMissedOnTheRoad(Pace::Player player) {
    // In the second park, what is planned before minute 15 isn't judged. Without ads this drops
    // the milestones from Cannon at 3.4 to Sunbeds at 12 and keeps Toilet at 16.5.
    static constexpr double ShortenedMinutes[Pace::Parks] = {0, 15, 20, 45, 45};
    std::vector<std::vector<Pace::Played>> roads;
    // Each draw is a whole road through all parks, so this is done once and the results are sorted
    // by park afterwards.
    for (std::uint64_t seed = 1; seed <= Draws; ++seed)
        roads.push_back(Pace::PlayOn(player, seed, seed == 1 ? &std::cout : nullptr));
    const bool isTypical = player == Pace::Player::Typical;
    double missed = 0;
    for (std::size_t park = 0; park < Pace::Parks; ++park) {
        std::cout << "Park " << park + 1
                  << (isTypical ? ", boosted a third of the time, four visits a day:\n" : ", without ads:\n");
        std::vector<Pace::Played> draws;
        for (const auto& road : roads) draws.push_back(road[park]);
        Pace::Played played = Pace::Mean(draws);
        // The planned minute decides, not the one reached. Otherwise a milestone that came far too
        // early could slip out of the count.
        std::erase_if(played.milestones,
                      [park](const Pace::Milestone& milestone) { return milestone.planned < ShortenedMinutes[park]; });
        missed += CountMissed(played);
        missed += CountMissedNews(played, static_cast<int>(park));
        missed += CountStuckQuests(played, Pace::OldestQuestWithIdeas);
        // The limit for quests is made for the typical player in the first park, so it is checked
        // nowhere else.
        if (isTypical && park == 0) missed += CountMissedQuests(played);
    }
    // Big Fish are counted over whole roads, so this stands outside the loop over parks.
    if (isTypical) missed += CountMissedBigFish(roads);
    return missed;
}

// Planned: 70.
double ShareOfVisitsThatEndWell() {
    std::vector<VisitPace::Visit> visits;
    // The visits of all three draws go into one list, so a draw with more visits weighs more than
    // one with few.
    for (std::uint64_t seed = 1; seed <= Draws; ++seed)
        std::ranges::move(VisitPace::Play(seed, std::cout), std::back_inserter(visits));
    return 100. * static_cast<double>(std::ranges::count_if(visits, &VisitPace::Visit::EndsWell)) /
           static_cast<double>(visits.size());
}

constexpr int EventDraws = 5, DaysLater = 3; // each draw meets the events elsewhere on its road

// Planned: three challenges of four, and the ice-cream days every second time.
double ShareOfEventsFinished(int draw) {
    // Draws 1 to 5 play with seeds 1 to 5 and are shifted by 0, 3, 6, 9 and 12 days.
    const auto events = EventPace::Play(static_cast<std::uint64_t>(draw), (draw - 1) * DaysLater, std::cout);
    // Without events the share would be 0 divided by 0, which is no number to report.
    if (events.empty()) throw std::runtime_error("no event took place");
    return 100. * static_cast<double>(std::ranges::count_if(events, &EventPace::Played::IsFinished)) /
           static_cast<double>(events.size());
}

// Prints what upgrades each station of a park might have.
double ProposeUpgrades(int park) {
    const PassingProfile profile;
    // The arrival has to be written before the game is made from the profile, as in Pace::Play.
    SaveArrival(profile.path, park);
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.BeginInPark();
    Container& scene = SensiblePlayer::FindPark(game)->container;
    std::vector<const ChangeStationProfit*> known;
    // Of the upgrades not yet completed just those that change a station's profit matter here; for
    // others the cast gives null. The pointers own nothing and are used only while the game above
    // lives.
    for (const BaseLevelUpgrade* upgrade : scene.Get<MLevelUpgrades>().LevelUpgradeSaveLoader().UncompletedUpgrades)
        if (const auto* profit = dynamic_cast<const ChangeStationProfit*>(upgrade)) known.push_back(profit);
    const GameConfig& config = game.process.container.Get<GameConfig>();
    StationLevelUpgradeCalculator calculator(config, scene.Get<RunningLevel>().Balance(), game.process.random);
    std::size_t count = 0;
    int index = 0;
    for (const StationType station : config.GetLevelConfig(park)._stationSequence) {
        std::cout << boost::describe::enum_to_string(station, "") << ':';
        // The index grows with each station, so the order of the sequence in the config has a say
        // in what is proposed.
        const auto proposed = calculator.CalculateData(
            park, index++, StationLevelUpgradeCalculator::BaseThresholdDifficulties, station, known);
        for (const auto& [price, factor] : proposed.Values)
            std::cout << " x" << factor << " for " << DoubleConverter::ToPrettyString(price);
        std::cout << std::endl;
        count += proposed.Values.size();
    }
    return static_cast<double>(count);
}

} // namespace

void AddParkBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("park-150-x", "times real time", [] { return TimesRealTime(150); });
    benchmarks.Add("park-600-x", "times real time", [] { return TimesRealTime(600); });
    // The lambdas take the park by value, so each benchmark keeps its own number after the loop
    // has moved on. For example, "pace-1" plays park 0.
    for (int park = 0; park < Pace::Parks; ++park) {
        const std::string number = std::to_string(park + 1);
        benchmarks.AddLong("pace-" + number, "milestones missed",
                           [park] { return MilestonesMissed(Pace::Player::WithoutAds, park); });
        benchmarks.AddLong("pace-" + number + "-carefree", "milestones missed",
                           [park] { return MilestonesMissed(Pace::Player::Carefree, park); });
        benchmarks.AddLong("upgrades-" + number, "upgrades proposed", [park] { return ProposeUpgrades(park); });
        benchmarks.AddLong("soak-" + number, "faults", [park] { return CountFaultsOfLongRuns(park); });
    }
    benchmarks.AddLong("pace-bay", "milestones missed", [] { return MilestonesMissedInSweetBay(Difficulty::Normal); });
    benchmarks.AddLong("pace-bay-hard", "milestones missed",
                       [] { return MilestonesMissedInSweetBay(Difficulty::Hard); });
    benchmarks.AddLong("soak-bay", "faults", [] { return CountFaultsOfLongRuns(GrownPark::SweetBay); });
    // Draws are separate benchmarks here, each with a share of its own, instead of being joined
    // into a mean.
    for (int draw = 1; draw <= EventDraws; ++draw)
        benchmarks.AddLong("events-" + std::to_string(draw), "% of events finished",
                           [draw] { return ShareOfEventsFinished(draw); });
    benchmarks.AddLong("visits", "% of short visits with something new at their end", &ShareOfVisitsThatEndWell);
    // These two play all parks in one game, while "pace-1" to "pace-5" begin each park anew with a
    // player who has nothing.
    benchmarks.AddLong("pace-on", "milestones missed", [] { return MilestonesMissedOnTheRoad(Pace::Player::Typical); });
    benchmarks.AddLong("pace-on-without-ads", "milestones missed",
                       [] { return MilestonesMissedOnTheRoad(Pace::Player::WithoutAds); });
}
