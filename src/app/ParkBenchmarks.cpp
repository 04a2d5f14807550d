#include <iostream>

#include "app/Benchmarks.h"
#include "app/Game.h"
#include "app/GrownPark.h"
#include "app/PassingProfile.h"
#include "app/SensiblePlayer.h"
#include "app/Soak.h"

void AddParkBenchmarks(Benchmarks& benchmarks);

namespace {

// How many times as fast as in real life the grown first park runs.
double TimesRealTime(int visitors) {
    static constexpr int WarmUp = 600, Measured = 600; // seconds of the game
    GrownPark park(7, visitors);
    park.Run(WarmUp);
    return Measured / Benchmarks::SecondsOf([&] { park.Run(Measured); });
}

double CountFaultsOfLongRuns() {
    static constexpr int Seeds = 10;
    static constexpr double Hours = 24;
    std::size_t faults = 0;
    for (int seed = 1; seed <= Seeds; ++seed) {
        const std::vector<std::string> found = Soak(static_cast<std::uint64_t>(seed), seed % 2 == 0).Run(Hours);
        std::cout << "seed " << seed << ": " << found.size() << " faults" << std::endl;
        for (const std::string& fault : found) std::cout << "  " << fault << std::endl;
        faults += found.size();
    }
    return static_cast<double>(faults);
}

// Plays the first park to its end.
double MinutesOfTheFirstPark(SensiblePlayer::Habits habits) {
    const PassingProfile profile;
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.BeginInPark();
    SensiblePlayer player(game, habits);
    static constexpr int MostMinutes = 400;
    double minutes = 0;
    for (; minutes < MostMinutes && player.SecondsOf("complete") < 0; minutes += 0.5) {
        if (minutes <= 10 || std::fmod(minutes, 15) == 0)
            std::cout << minutes << " min: " << player.IncomePerSecond() << " a second, " << player.Purchases()
                      << " purchases\n";
        for (int i = 0; i < 30 * Clock::StepsPerSecond; ++i) {
            game.Step();
            player.Step();
        }
    }
    for (const SensiblePlayer::Milestone& milestone : player.Milestones())
        std::cout << milestone.name << ' ' << std::lround(milestone.seconds) << " s\n";
    return minutes;
}

} // namespace

void AddParkBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("park-150-x", "times real time", [] { return TimesRealTime(150); });
    benchmarks.Add("park-600-x", "times real time", [] { return TimesRealTime(600); });
    benchmarks.AddLong("pace", "minutes", [] { return MinutesOfTheFirstPark({}); });
    benchmarks.AddLong("pace-with-ads", "minutes", [] { return MinutesOfTheFirstPark({.usesBoosts = true}); });
    benchmarks.AddLong("soak", "faults", CountFaultsOfLongRuns);
}
