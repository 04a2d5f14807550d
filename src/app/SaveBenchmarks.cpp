#include "app/SaveBenchmarks.h"

#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <string>

#include "saves/SaveStore.h"

namespace {

// How often another program took this one's core. What that takes is no time of a write.
long Interruptions() {
    rusage usage{};
    getrusage(RUSAGE_THREAD, &usage);
    return usage.ru_nivcsw;
}

struct Durations {
    double all = 0, longest = 0;
};

// A grown player's store, written to as the park does: a long record now and then, money all the time.
Durations Write(const std::filesystem::path& folder, bool isSynced, int writes) {
    std::filesystem::remove_all(folder);
    SaveStore store(folder, isSynced);
    {
        const SaveStore::Batch together(store);
        for (int i = 0; i < 300; ++i) store.Set("key " + std::to_string(i), std::string(100, 'x'));
    }
    const std::string record(4000, 'x');
    Durations durations;
    for (int i = 0; i < writes; ++i) {
        const long interruptions = Interruptions();
        const auto begin = std::chrono::steady_clock::now();
        if (i % 10 == 0)
            store.Set("SlowlyChangingDataKey", record);
        else
            store.Set("FastChangingDataKey", "{\"Money\":" + std::to_string(i) + "}");
        const double took = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
        durations.all += took;
        if (interruptions == Interruptions()) durations.longest = std::max(durations.longest, took);
        if (i % 2 == 1) store.Tidy(); // each step
    }
    return durations;
}

} // namespace

double MeasureSave(const std::filesystem::path& folder, bool isSynced) {
    const int writes = isSynced ? 1'000 : 20'000;
    return Write(folder, isSynced, writes).all / writes;
}
double MeasureLongestSave(const std::filesystem::path& folder, int writes) {
    return Write(folder, false, writes).longest;
}
