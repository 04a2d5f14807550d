#include "app/AllKinds.h"
#include "app/Benchmarks.h"
#include "app/Game.h"
#include "app/GameView.h"
#include "app/Strollers.h"
#include "ui/base/AddInterface.h"

namespace {

// A park on a profile that nobody else has.
class StrolledPark {
public:
    explicit StrolledPark(int people) : process(AssetsFolder()), scene(process.scenes.Add("Main")) {
        AddAllKinds(process.kinds);
        AddInterface(process);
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

double FrameTime(const RenderQuality& quality) { // milliseconds; 720 x 1280, 100 people
    StrolledPark park(100);
    GameView view(park.process, quality);
    std::vector<double> frames;
    for (int i = 0; i < 60; ++i) {
        park.process.scenes.Step();
        frames.push_back(Benchmarks::SecondsOf([&] { view.Shoot(); }) * 1e3);
    }
    return Benchmarks::Median(frames);
}

double FirstPictureTime() { // milliseconds from nothing to the first picture
    return Benchmarks::SecondsOf([] {
               StrolledPark park(0);
               GameView(park.process, RenderQuality::Low).Shoot();
           }) *
           1e3;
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
    benchmarks.Add("first-picture-ms", "ms", FirstPictureTime);
    benchmarks.Add("frame-low-ms", "ms", [] { return FrameTime(RenderQuality::Low); });
    benchmarks.Add("frame-high-ms", "ms", [] { return FrameTime(RenderQuality::High); });
}
