/*
 * Measures single writes to a SaveStore in a profile of its own, synced and unsynced. Write fills
 * the store, then times a mix of long and short records; the benchmarks take the median or the
 * longest of its durations.
 */
#include <algorithm>

#include "app/PassingProfile.h"
#include "app/benchmarks/Benchmarks.h"
#include "saves/SaveStore.h"

namespace {

// Seconds of each write to a grown player's store, as the park writes: a long record now and then, money all the time.
std::vector<double> Write(bool isSynced, int writes) {
    const PassingProfile profile;
    SaveStore store(profile.path, isSynced);
    for (int i = 0; i < 300; ++i) store.Set("key " + std::to_string(i), std::string(100, 'x'));
    const std::string record(4000, 'x');
    std::vector<double> durations;
    for (int i = 0; i < writes; ++i) {
        // Gives no value for some writes; these are left out below, so there may be fewer
        // durations than writes.
        const auto took = Benchmarks::SecondsAlone([&] {
            if (i % 10 == 0)
                store.Set("SlowlyChangingDataKey", record + std::to_string(i));
            else
                store.Set("FastChangingDataKey", "{\"Money\":" + std::to_string(i) + "}");
        });
        if (took) durations.push_back(*took);
        // Tidying runs after every second write and outside the clock, so its cost is not in the
        // durations.
        if (i % 2 == 1) store.Tidy(); // each step
    }
    return durations;
}

} // namespace

void AddSaveBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("save-us", "µs", [] { return Benchmarks::Median(Write(true, 1'000)) * 1e6; });
    benchmarks.Add("save-unsynced-us", "µs", [] { return Benchmarks::Median(Write(false, 20'000)) * 1e6; });
    benchmarks.Add("save-longest-ms", "ms", [] {
        const std::vector<double> durations = Write(false, 100'000);
        return *std::max_element(durations.begin(), durations.end()) * 1e3;
    });
}
