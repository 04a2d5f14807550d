/*
 * Offers measurements of a running park to Benchmarks: its speed, its faults over long runs and
 * the milestones it misses. AddParkBenchmarks hands over a function for each name, which returns a
 * single number; the long ones also print their details. For speed more is better, for the other
 * two 0 is the aim.
 */
#include <iostream>

#include "app/Benchmarks.h"
#include "app/GrownPark.h"
#include "app/Pace.h"
#include "app/Soak.h"

void AddParkBenchmarks(Benchmarks& benchmarks);

namespace {

// How many times as fast as in real life the grown first park runs.
double TimesRealTime(int visitors) {
    static constexpr int WarmUp = 600, Measured = 600; // seconds of the game
    GrownPark park(7, visitors);
    // Runs outside the measured call, so the start of the park doesn't count. If the 600 measured
    // seconds then take 5 real ones, the result is 120.
    park.Run(WarmUp);
    return Measured / Benchmarks::SecondsOf([&] { park.Run(Measured); });
}

double CountFaultsOfLongRuns() {
    static constexpr int Seeds = 10, Parks = 3; // the later ones still lack rides
    static constexpr double Hours = 24;
    std::size_t faults = 0;
    for (int seed = 1; seed <= Seeds; ++seed) {
        // Seeds 1 to 6 already pair each of the three parks with both values of the flag: seed 1
        // gives park 1 with false, seed 4 gives it with true.
        const int park = seed % Parks;
        const std::vector<std::string> found = Soak(static_cast<std::uint64_t>(seed), seed % 2 == 0, park).Run(Hours);
        std::cout << "seed " << seed << ", park " << park + 1 << ": " << found.size() << " faults" << std::endl;
        for (const std::string& fault : found) std::cout << "  " << fault << std::endl;
        faults += found.size();
    }
    return static_cast<double>(faults);
}

// Two draws of chance for each, since one may be lucky.
double MilestonesMissed() {
    std::ptrdiff_t missed = 0;
    for (const Pace::Player player : {Pace::Player::WithoutAds, Pace::Player::Typical}) {
        std::cout << (player == Pace::Player::Typical ? "Boosted a third of the time:\n" : "Without ads:\n");
        for (const std::uint64_t seed : {1, 2}) {
            for (const Pace::Milestone& milestone : Pace::Play(player, seed, seed == 1)) {
                std::cout << Pace::Describe(milestone) << std::endl;
                // Adds 1 for a milestone outside its tolerance, be it late, early or never
                // reached.
                missed += !milestone.IsInTime();
            }
        }
    }
    return static_cast<double>(missed);
}

} // namespace

void AddParkBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("park-150-x", "times real time", [] { return TimesRealTime(150); });
    benchmarks.Add("park-600-x", "times real time", [] { return TimesRealTime(600); });
    benchmarks.AddLong("pace", "milestones missed", MilestonesMissed);
    benchmarks.AddLong("soak", "faults", CountFaultsOfLongRuns);
}
