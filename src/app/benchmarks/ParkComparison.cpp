#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <ctime>
#include <iostream>
#include <memory>

#include "app/benchmarks/Benchmarks.h"
#include "app/benchmarks/GrownPark.h"
#include "app/benchmarks/Pace.h"
#include "app/game/Game.h"
#include "app/game/GameView.h"
#include "engine/world/models/Model.h"
#include "park/income/SStationIncome.h"
#include "park/levels/Level.h"

namespace {

// Of all threads, so that it says little of who else uses the machine.
double ProcessorSeconds(const std::function<void()>& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    };
    const double before = now();
    work();
    return now() - before;
}

double Start(int park) {
    const PassingProfile profile;
    SaveArrival(profile.path, park);
    return ProcessorSeconds([&] {
        Game({.profile = profile.path, .seed = 7, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")})
            .BeginInPark();
    });
}

// Without the interface: a window that is open in one of them says nothing of the parks.
double DrawFromAfar(const GrownPark& park) {
    static constexpr int Pictures = 12;
    GameView view(park.game->process, RenderQuality::Low);
    view.Shoot(false);
    std::vector<double> pictures;
    for (int i = 0; i < Pictures; ++i) {
        park.game->Step();
        pictures.push_back(ProcessorSeconds([&] { view.Shoot(false); }));
    }
    return Benchmarks::Median(pictures);
}

// What a park does for one service that a guest pays. A park with more rides serves more of the same guests at a time,
// which is what players come there for; all the rest has to cost as much as in the first.
double ServeAGuest(GrownPark& park, double seconds) {
    int served = 0;
    const Subscription counting =
        park.CurrentLevel().In().container.Get<SStationIncome>().Paid.Subscribe([&](const Payout&) { ++served; });
    return ProcessorSeconds([&] { park.Run(seconds); }) / served;
}

void SpendAllTokens(GrownPark& park) {
    static constexpr int Quests = 24; // each that is paid brings new ones
    for (int quest = 0; quest < Quests; ++quest) {
        park.SpendTokens();
        park.LookFromAfar();
    }
}

std::size_t Triangles(const GrownPark& park) {
    std::size_t count = 0;
    for (const Model* model : park.CurrentLevel().In().All<Model>())
        if (model->Shown()) count += model->Shown()->Triangles();
    return count;
}

// Every park has to run on the devices that the first one runs on. They take turns, and the best of each counts. All
// have as many more guests and employees as "park-150-x".
double WorstPark(const std::vector<int>& numbers) {
    static constexpr int Visitors = 150, WarmUp = 240, Rounds = 6, Span = 60;
    std::vector<std::unique_ptr<GrownPark>> parks;
    for (const int number : numbers) {
        GrownPark& park = *parks.emplace_back(std::make_unique<GrownPark>(7, Visitors, number));
        park.game->process.screen.Size.Set({720, 1280});
        park.Run(WarmUp);
        park.LookFromAfar();
        if (number == GrownPark::SweetBay) SpendAllTokens(park);
    }
    const auto leastOf = [&](const auto& measure) {
        std::vector<double> least(parks.size(), 1e9);
        for (int round = 0; round < Rounds; ++round)
            for (std::size_t park = 0; park < parks.size(); ++park) least[park] = std::min(least[park], measure(park));
        return least;
    };
    const auto compare = [&](const char* what, const char* unit, double units, const auto& measure) {
        const std::vector<double> least = leastOf(measure);
        std::cout << what << ':';
        for (const double seconds : least)
            std::cout << fmt::format(" {:.1f} {} ({:.0f}%)", seconds * units, unit, seconds / least.front() * 100);
        const auto worst = std::ranges::max_element(least);
        std::cout << "; worst: number " << worst - least.begin() + 1 << std::endl;
        return *worst / least.front();
    };
    std::cout << "triangles of the whole park:";
    for (const auto& park : parks) std::cout << ' ' << Triangles(*park);
    std::cout << std::endl;
    const std::vector<double> spans =
        leastOf([&](std::size_t park) { return ProcessorSeconds([&] { parks[park]->Run(Span); }); });
    std::cout << "park-150-x, with more guests served where there are more rides:";
    for (const double seconds : spans)
        std::cout << fmt::format(" {:.0f} times real time ({:.0f}%)", Span / seconds, spans.front() / seconds * 100);
    std::cout << std::endl;
    return std::max(
        compare("each guest served", "µs", 1e6, [&](std::size_t park) { return ServeAGuest(*parks[park], Span); }),
        compare("a picture of low quality", "ms", 1e3, [&](std::size_t park) { return DrawFromAfar(*parks[park]); }));
}

double WorstStart() {
    double first = 0, worst = 1;
    for (int park = 0; park < Pace::Parks; ++park) {
        const double least = std::min({Start(park), Start(park), Start(park)});
        std::cout << fmt::format("start of park {}: {:.1f} ms", park + 1, least * 1e3) << std::endl;
        if (park == 0) first = least;
        worst = std::max(worst, least / first);
    }
    return worst;
}

} // namespace

void AddParkComparison(Benchmarks& benchmarks) {
    static constexpr const char* Unit = "times the first park's work at worst";
    benchmarks.AddLong("parks", Unit, [] { return std::max(WorstPark({0, 1, 2, 3, 4}), WorstStart()); });
    benchmarks.AddLong("parks-bay", Unit, [] { return WorstPark({0, GrownPark::SweetBay}); });
}
