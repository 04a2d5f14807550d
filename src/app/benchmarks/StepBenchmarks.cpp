/*
 * Measures the time of simulation steps without drawing: people who stroll over a lawn, and sweets
 * that fall into a box. A Lawn sets up ground, buildings and strollers and runs once before
 * anything is timed, so that the people are already spread out. Each stroller is an endless task
 * that picks a door, waits until the walk is over and rests. Results are microseconds a step.
 */
#include "app/benchmarks/Benchmarks.h"
#include "app/game/Game.h"
#include "engine/motion/Animator.h"
#include "engine/world/navigation/Ground.h"
#include "engine/world/navigation/Navigation.h"
#include "engine/world/navigation/Walker.h"
#include "engine/world/physics/BodyBox.h"

namespace {

constexpr int Steps = 3600;

struct Walks {
    Random& random;
    std::vector<Vec3> places;
};

// Never returns, so it ends only from outside. The arguments are taken by value because a
// coroutine lives on after its caller's references may be gone; the walks are shared by all
// strollers.
Task<> Stroll(Ref<Walker> walker, Ref<Animator> body, std::shared_ptr<Walks> walks) {
    for (;;) {
        walker->SetDestination(walks->random.Pick("Stroll", walks->places));
        body->SetTrigger("Walk");
        co_await Until{[&] { return !walker->HasPath(); }};
        body->SetTrigger("Idle");
        co_await Seconds{static_cast<double>(walks->random.Range("Rest", 0.5f, 5))};
    }
}

void AddStrollers(Process& process, Scene& scene, int count, const std::vector<Vec3>& places) {
    // Copies the places, since the caller's list is gone long before the strollers stop.
    const auto walks = std::make_shared<Walks>(process.random, places);
    const std::vector<std::string> looks = process.templates.NamesIn("characters/guests");
    Object& guests = scene.Root().AddChild("Guests");
    for (int i = 0; i < count; ++i) {
        Object& guest = process.templates.Instantiate(looks[static_cast<std::size_t>(i) % looks.size()], guests);
        guest.SetPosition(process.random.Pick("Stroll", places));
        Walker& walker = guest.Add<Walker>();
        walker._speed = process.random.Range("Pace", 1.6f, 2.4f);
        guest.SetActive(true);
        scene.tasks.Start("stroll", scene.life.Token(), Stroll(walker, guest.FindBelow<Animator>(), walks));
    }
}

// People on their way between 20 buildings on a lawn of 100 x 100 units.
struct Lawn {
    Process process{AssetsFolder()};
    Scene& scene = process.scenes.Add("Park");

    explicit Lawn(int people) {
        // A fixed seed, so that each run has the same people on the same ways.
        process.random.Seed(7);
        scene.container.Make<Navigation>();
        AddGround<Walkable>({50, 0, 50}, {100, 100});
        std::vector<Vec3> doors;
        for (int i = 0; i < 20; ++i) {
            // Five columns 19 apart and four rows 24 apart. Building 7 is in column 2 and row 1,
            // at x 50 and z 38.
            const Vec3 place(12 + i % 5 * 19, 0, 14 + i / 5 * 24);
            AddGround<Obstacle>(place, {8, 6});
            // Three doors a building, 60 in all. They lie 4 before its centre while the obstacle
            // reaches only 3, so nobody is sent to a place inside it.
            for (const float side : {-3.f, 0.f, 3.f}) doors.push_back(place + Vec3(side, 0, -4));
        }
        AddStrollers(process, scene, people, doors);
        Run();
    }
    template <class T>
    void AddGround(Vec3 place, Vec2 size) {
        Object& ground = scene.Root().AddChild("Ground", false);
        ground.SetPosition(place);
        // The size is set before the ground becomes active, as with the walkers' speed above.
        ground.Add<T>()._size = size;
        ground.SetActive(true);
    }
    void Run() {
        for (int i = 0; i < Steps; ++i) process.scenes.Step();
    }
};

double MicrosecondsAStep(int people) {
    Lawn lawn(people);
    return Benchmarks::SecondsOf([&] { lawn.Run(); }) / Steps * 1e6;
}

// Thirty sweets fall into a claw machine and come to rest.
double MicrosecondsAFall() {
    static constexpr int Count = 30, Falls = 20, FallSteps = 120;
    Process process(AssetsFolder());
    Scene& scene = process.scenes.Add("Box");
    double seconds = 0;
    for (int fall = 0; fall < Falls; ++fall) {
        Object& floor = scene.Root().AddChild("Floor", false);
        auto& box = floor.Add<BodyBox>();
        box._size = {2.9f, 5, 0.8f};
        box._centre = {0, 2.5f, 0};
        floor.SetActive(true);
        for (int i = 0; i < Count; ++i) {
            // Sweets are children of the floor, so switching the floor off after a fall takes them
            // out too, and the next fall starts with an empty box.
            Object& sweet = process.templates.Instantiate(
                i % 2 == 0 ? "levels/candyshop/items/Money" : "levels/candyshop/items/Bomb", floor);
            sweet.SetLocalPosition({process.random.Range("Sweet", -1, 1), process.random.Range("Sweet", 0, 1.5f), 0});
            sweet.SetActive(true);
        }
        seconds += Benchmarks::SecondsOf([&] {
            // Only the physics phase runs, so neither walking nor tasks are in the result. Making
            // the sweets isn't timed either.
            for (int i = 0; i < FallSteps; ++i) scene.phases.Run(Phase::Physics);
        });
        floor.SetActive(false);
    }
    // The sum covers 20 falls of 120 steps, so it is divided by 2400.
    return seconds / (Falls * FallSteps) * 1e6;
}

} // namespace

void AddStepBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("step-us", "µs", [] { return MicrosecondsAStep(150); });
    benchmarks.Add("step-600-us", "µs", [] { return MicrosecondsAStep(600); });
    benchmarks.Add("walking-us", "µs", [] { // what of a step is the walking itself
        Lawn lawn(150);
        return Benchmarks::SecondsOf([&] {
                   for (int i = 0; i < Steps; ++i) {
                       // The clock is advanced by hand because scenes.Step isn't called here.
                       // Without it the rests of the strollers would never end. Set beside
                       // "step-us", which has the same 150 people, this shows the share of
                       // walking.
                       lawn.process.clock.Advance();
                       lawn.scene.phases.Run(Phase::Walking);
                       lawn.scene.tasks.Step(); // sends them on
                   }
               }) /
               Steps * 1e6;
    });
    benchmarks.Add("bodies-us", "µs", MicrosecondsAFall);
}
