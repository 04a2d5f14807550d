#include "app/AllKinds.h"
#include "app/Benchmarks.h"
#include "app/Game.h"
#include "app/Strollers.h"

namespace {

class StrolledPark {
public:
    explicit StrolledPark(int people) : process(AssetsFolder()), scene(process.scenes.Add("Main")) {
        AddAllKinds(process.kinds);
        process.random.Seed(1);
        AddStrollers(process, scene, people);
        for (int i = 0; i < 5 * Clock::StepsPerSecond; ++i) process.scenes.Step();
    }
    Process process;
    Scene& scene;
};

double StepTime() { // microseconds; 150 people among 20 buildings
    StrolledPark park(150);
    const std::vector<std::string> stations = park.process.templates.NamesIn("levels/first/views");
    for (std::size_t i = stations.size(); i < 20; ++i) {
        Object& another = park.process.templates.Instantiate(stations[i % stations.size()], park.scene.Root());
        another.SetPosition({100 + 15 * static_cast<float>(i), 0, 0});
        another.SetActive(true);
    }
    static constexpr int Steps = 20000;
    return Benchmarks::SecondsOf([&] {
               for (int i = 0; i < Steps; ++i) park.process.scenes.Step();
           }) *
           1e6 / Steps;
}

double TemplateTime() { // microseconds
    StrolledPark park(0);
    static constexpr int Instances = 1000;
    return Benchmarks::SecondsOf([&] {
               for (int i = 0; i < Instances; ++i)
                   park.process.templates.Instantiate("levels/first/views/Slide", park.scene.Root());
           }) *
           1e6 / Instances;
}

} // namespace

void AddParkBenchmarks(Benchmarks& benchmarks);
void AddParkBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("step-us", "us", StepTime);
    benchmarks.Add("template-us", "us", TemplateTime);
}
