#include "app/benchmarks/Benchmarks.h"

#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>

void Benchmarks::Run(const std::vector<std::string>& names, std::ostream& out) const {
    for (const std::string& name : names)
        if (std::ranges::none_of(_all, [&](const Benchmark& known) { return known.IsMeantBy(name); }))
            throw std::invalid_argument("no benchmark '" + name + "'");
    for (const Benchmark& benchmark : _all) {
        const bool isNamed = std::ranges::any_of(names, [&](const auto& name) { return benchmark.IsMeantBy(name); });
        if (names.empty() ? benchmark.isLong : !isNamed) continue;
        const double value = benchmark.measure();
        out << benchmark.name << ' ' << value << ' ' << benchmark.unit << std::endl;
    }
}

std::string Benchmarks::Names() const {
    std::string shortOnes = "short:", longOnes = "long: ";
    for (const Benchmark& benchmark : _all) (benchmark.isLong ? longOnes : shortOnes) += ' ' + benchmark.name;
    return shortOnes + '\n' + longOnes + '\n';
}

double Benchmarks::Median(std::vector<double> values) {
    const auto middle = values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2);
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

double Benchmarks::SecondsOf(const std::function<void()>& work) {
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

// How often another program took this one's core. What that takes is no time of the work.
static long Interruptions() {
    rusage usage{};
    getrusage(RUSAGE_THREAD, &usage);
    return usage.ru_nivcsw;
}

std::optional<double> Benchmarks::SecondsAlone(const std::function<void()>& work) {
    const long interruptions = Interruptions();
    const double seconds = SecondsOf(work);
    if (interruptions != Interruptions()) return {};
    return seconds;
}

void AddAllBenchmarks(Benchmarks& benchmarks) {
    AddAnalyticsBenchmark(benchmarks);
    AddContentBenchmarks(benchmarks);
    AddMotionBenchmarks(benchmarks);
    AddOutfitCurves(benchmarks);
    AddParkBenchmarks(benchmarks);
    AddParkComparison(benchmarks);
    AddPictureBenchmarks(benchmarks);
    AddSaveBenchmarks(benchmarks);
    AddStepBenchmarks(benchmarks);
    AddWindowBenchmarks(benchmarks);
}
