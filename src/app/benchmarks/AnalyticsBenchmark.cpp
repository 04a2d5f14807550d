#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <iostream>
#include <numeric>

#include "app/PassingProfile.h"
#include "app/benchmarks/Benchmarks.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"

namespace {

constexpr int Minutes = 30;

class PlayedGame {
public:
    explicit PlayedGame(const char* server)
        : _game({.profile = _profile.path,
                 .seed = 1,
                 .clock = WallClock::Read("2026-03-05 14:07:09 +00:00"),
                 .analytics = server}) {
        _game.BeginInPark();
        _player = std::make_unique<SensiblePlayer>(_game);
    }
    void Step() {
        if (const auto seconds = Benchmarks::SecondsAlone([this] { _game.Step(); })) _steps.push_back(*seconds);
        _player->Step();
    }
    double Total(const char* what) {
        std::ranges::sort(_steps);
        const double all = std::accumulate(_steps.begin(), _steps.end(), 0.);
        std::cout << fmt::format("{}: {:.1f} µs a step, {:.0f} µs one in a thousand, {:.0f} µs the longest\n", what,
                                 all / static_cast<double>(_steps.size()) * 1e6,
                                 _steps[_steps.size() - _steps.size() / 1000] * 1e6, _steps.back() * 1e6);
        return all / static_cast<double>(_steps.size());
    }

private:
    PassingProfile _profile;
    Game _game;
    std::unique_ptr<SensiblePlayer> _player;
    std::vector<double> _steps;
};

// The same play twice, step by step in turn: once with all that is sent to the studio, by a server that isn't there.
double WithAnalytics() {
    PlayedGame with("http://localhost:1"), without("");
    for (int i = 0; i < Minutes * 60 * Clock::StepsPerSecond; ++i) {
        (i % 2 ? with : without).Step();
        (i % 2 ? without : with).Step();
    }
    return with.Total("with") / without.Total("without");
}

} // namespace

void AddAnalyticsBenchmark(Benchmarks& benchmarks) {
    benchmarks.AddLong("analytics", "times a step without them", WithAnalytics);
}
