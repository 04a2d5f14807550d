#include <vector>

#include "app/benchmarks/Benchmarks.h"
#include "app/game/Game.h"
#include "engine/motion/Animator.h"
#include "engine/motion/BezierPath.h"
#include "engine/scene/Object.h"

namespace {

constexpr int MotionRounds = 200;

struct Crowd { // 600 walkers out of step
    Process process{AssetsFolder()};
    Scene& scene = process.scenes.Add("Park");
    std::vector<Animator*> animators;

    Crowd() {
        for (int i = 0; i < 600; ++i) {
            Object& person = scene.Root().AddChild("Person", false);
            animators.push_back(&person.Add<Animator>());
            animators.back()->_controller = "Person";
            person.SetActive(true);
            animators.back()->Set("WalkSpeed", 0.8f + 0.001f * static_cast<float>(i));
            animators.back()->SetTrigger("Walk");
        }
    }
};

} // namespace

void AddMotionBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("animators-600-us", "µs", [] { // a step
        Crowd crowd;
        const auto steps = [&] {
            for (int i = 0; i < MotionRounds; ++i) crowd.process.scenes.Step();
        };
        steps();
        return Benchmarks::SecondsOf(steps) / MotionRounds * 1e6;
    });
    benchmarks.Add("poses-600-us", "µs", [] { // a picture
        Crowd crowd;
        for (int i = 0; i < 60; ++i) crowd.process.scenes.Step();
        std::vector<PartPose> pose(crowd.animators.front()->Controller().parts.size());
        return Benchmarks::SecondsOf([&] {
                   for (int i = 0; i < MotionRounds; ++i)
                       for (const Animator* animator : crowd.animators) animator->ShowPose(pose);
               }) /
               MotionRounds * 1e6;
    });
    benchmarks.Add("tweens-1000-us", "µs", [] { // a step
        Crowd crowd;
        Tweens& tweens = crowd.process.tweens;
        for (int i = 0; i < 1000; ++i)
            tweens.Move(crowd.animators[static_cast<std::size_t>(i % 600)]->Owner(), Vec3(1), 100);
        const auto steps = [&] {
            for (int i = 0; i < MotionRounds; ++i) {
                crowd.process.clock.Advance();
                tweens.Step();
            }
        };
        steps();
        return Benchmarks::SecondsOf(steps) / MotionRounds * 1e6;
    });
}
