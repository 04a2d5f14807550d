#include "app/benchmarks/Benchmarks.h"
#include "app/game/Game.h"

static double MicrosecondsAnInstance(const std::string& name) {
    Process process(AssetsFolder());
    Scene& scene = process.scenes.Add("Park");
    process.templates.Instantiate(name, scene.Root()); // reads the file
    static constexpr int Instances = 1000;
    return Benchmarks::SecondsOf([&] {
               for (int i = 0; i < Instances; ++i) process.templates.Instantiate(name, scene.Root());
           }) *
           1e6 / Instances;
}

void AddContentBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("template-us", "µs", [] { return MicrosecondsAnInstance("levels/first/Slide"); });
}
