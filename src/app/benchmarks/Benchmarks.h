#pragma once
#include <functional>
#include <optional>
#include <ostream>
#include <string>
#include <vector>

// Performance: how fast the game is, by name. A feature adds what it wants to watch in a function of its own, called
// from AddAllBenchmarks.
class Benchmarks {
public:
    void Add(std::string name, std::string unit, std::function<double()> measure) {
        _all.push_back({std::move(name), std::move(unit), std::move(measure)});
    }
    void AddLong(std::string name, std::string unit, std::function<double()> measure) { // only runs when it is named
        Add(std::move(name), std::move(unit), std::move(measure));
        _all.back().isLong = true;
    }
    // All short ones where none is named; "pace" means "pace-1", "pace-2" and so on.
    void Run(const std::vector<std::string>& names, std::ostream& out) const;

    std::string Names() const; // the short ones, then those that only run by name

    static double Median(std::vector<double> values);
    static double SecondsOf(const std::function<void()>& work);
    static std::optional<double> SecondsAlone(const std::function<void()>& work); // nothing when it was interrupted

private:
    struct Benchmark {
        std::string name, unit;
        std::function<double()> measure;
        bool isLong = false;

        bool IsMeantBy(const std::string& word) const { return name == word || name.starts_with(word + '-'); }
    };
    std::vector<Benchmark> _all;
};

void AddAnalyticsBenchmark(Benchmarks& benchmarks);
void AddContentBenchmarks(Benchmarks& benchmarks);
void AddMotionBenchmarks(Benchmarks& benchmarks);
void AddOutfitCurves(Benchmarks& benchmarks);
void AddParkBenchmarks(Benchmarks& benchmarks);
void AddParkComparison(Benchmarks& benchmarks);
void AddPictureBenchmarks(Benchmarks& benchmarks);
void AddSaveBenchmarks(Benchmarks& benchmarks);
void AddStepBenchmarks(Benchmarks& benchmarks);
void AddWindowBenchmarks(Benchmarks& benchmarks);
void AddAllBenchmarks(Benchmarks& benchmarks);
