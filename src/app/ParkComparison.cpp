/*
 * Compares the work of each park with that of the first, counted in processor instructions instead
 * of time. Measure runs one park and fills a ParkWork with three figures: its start, a minute of
 * play and a picture. WorstPark collects them park by park, prints them and returns the highest
 * ratio, which AddParkComparison offers to Benchmarks. One Instructions counter serves all
 * measurements, and it has to be made before the threads that it should count.
 */
#include <linux/perf_event.h>
#include <spdlog/fmt/fmt.h>
#include <sys/ioctl.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <iostream>
#include <system_error>

#include "app/Benchmarks.h"
#include "app/Game.h"
#include "app/GameView.h"
#include "app/GrownPark.h"
#include "app/Pace.h"

void AddParkComparison(Benchmarks& benchmarks);

namespace {

// Counts what the program has done, which doesn't depend on who else uses the machine.
class Instructions {
public:
    Instructions() {
        perf_event_attr wanted;
        // The kernel wants unused fields to be zero, and tells by size which form of the struct it
        // gets.
        std::memset(&wanted, 0, sizeof wanted);
        wanted.size = sizeof wanted;
        wanted.type = PERF_TYPE_HARDWARE;
        wanted.config = PERF_COUNT_HW_INSTRUCTIONS;
        wanted.exclude_kernel = wanted.exclude_hv = 1;
        wanted.inherit = 1; // to the threads that draw, which begin later
        // The arguments mean this thread, on whatever processor it runs, and no group of counters.
        // glibc has no function of its own for this call.
        _counter = static_cast<int>(syscall(SYS_perf_event_open, &wanted, 0, -1, -1, 0));
        if (_counter < 0) throw std::system_error(errno, std::generic_category(), "instructions can't be counted");
    }
    ~Instructions() { close(_counter); }
    // A copy would close the same descriptor a second time.
    Instructions(const Instructions&) = delete;

    double Billions() const {
        std::uint64_t count = 0;
        if (read(_counter, &count, sizeof count) != sizeof count)
            throw std::system_error(errno, std::generic_category(), "instructions can't be counted");
        return static_cast<double>(count) / 1e9;
    }
    // The counter is never set back, so the cost of the work is the difference of two readings.
    double Of(const std::function<void()>& work) const {
        const double before = Billions();
        work();
        return Billions() - before;
    }

private:
    int _counter;
};

struct ParkWork {
    double start = 0, minute = 0, picture = 0; // billions of instructions
};

ParkWork Measure(int park, const Instructions& instructions) {
    static constexpr int Visitors = 150, WarmUp = 240, Minutes = 3, Pictures = 20;
    ParkWork work;
    {
        const PassingProfile profile;
        SaveArrival(profile.path, park);
        // The game is a temporary that dies inside the measured call, so its end is counted with
        // its start. Writing the profile isn't counted.
        work.start = instructions.Of([&] {
            Game({.profile = profile.path, .seed = 7, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")})
                .BeginInPark();
        });
    }
    GrownPark grown(7, Visitors, park);
    grown.Run(WarmUp);
    work.minute = instructions.Of([&] { grown.Run(Minutes * 60); }) / Minutes;

    grown.game->process.screen.Size.Set({720, 1280});
    grown.LookFromAfar();
    GameView view(grown.game->process, RenderQuality::Low);
    view.Show();
    for (int i = 0; i < Pictures; ++i) {
        // The step stays outside the count, so that only the drawing is measured. Each picture
        // adds a twentieth of its cost, which makes the sum a mean.
        grown.game->Step();
        work.picture += instructions.Of([&] { view.Shoot(); }) / Pictures;
    }
    return work;
}

// Every park has to run on the devices that the first one runs on.
double WorstPark() {
    const Instructions instructions;
    std::vector<ParkWork> parks;
    for (int park = 0; park < Pace::Parks; ++park) parks.push_back(Measure(park, instructions));
    double worst = 0;
    const auto compare = [&](const char* what, double ParkWork::*measure) {
        std::cout << what << ", billions of instructions:";
        for (const ParkWork& park : parks) {
            // 2.5 billions against 2 in the first park make 1.25, printed as 125%. The first park
            // is compared with itself too, so worst ends at 1 or more.
            const double ratio = park.*measure / (parks.front().*measure);
            std::cout << fmt::format(" {:.3f} ({:.0f}%)", park.*measure, ratio * 100);
            worst = std::max(worst, ratio);
        }
        const auto most = std::ranges::max_element(parks, {}, measure);
        std::cout << "; worst: park " << most - parks.begin() + 1 << std::endl;
    };
    compare("start", &ParkWork::start);
    // The 150 repeats Visitors in Measure and has to change with it.
    compare("a minute with 150 guests", &ParkWork::minute);
    compare("a picture of low quality", &ParkWork::picture);
    return worst;
}

} // namespace

void AddParkComparison(Benchmarks& benchmarks) {
    benchmarks.AddLong("parks", "times the first park's work at worst", WorstPark);
}
