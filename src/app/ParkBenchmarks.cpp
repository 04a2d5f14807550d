#include "app/Benchmarks.h"
#include "app/Game.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/game/MGame.h"
#include "park/game/ParkScene.h"
#include "park/levels/Level.h"
#include "saves/LevelStats.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

void AddParkBenchmarks(Benchmarks& benchmarks);

namespace {

// How many times as fast as in real life the grown first park runs.
double TimesRealTime(int visitors) {
    static constexpr int WarmUp = 600, Measured = 600; // seconds of the game
    GameOptions options;
    options.profile = std::filesystem::temp_directory_path() / "splashvale-park-benchmark";
    options.seed = 7;
    options.clock = WallClock::Read("2026-03-05 14:07:09 +00:00");
    std::filesystem::remove_all(options.profile);
    Game game(options);
    game.Begin();
    for (int i = 0; i < 60; ++i) game.Step();
    Process& process = game.process;
    while (!process.scenes.All().empty()) process.scenes.Remove(*process.scenes.All().back());
    process.container.Get<PrefsManager>().SetInt(PrefKeys::GameStartIsEnded, 1);

    Scene& park = process.scenes.Add("Park");
    AddPark(process, park);
    game.Step();
    for (const auto& [type, building] : park.container.Get<MGame>().CurrentLevel.Get()->Buildings)
        while (building->BuildingComponent->CurrentLvl() < 100) building->BuildingComponent->Upgrade();
    LevelStats& stats = process.container.Get<LevelStats>();
    stats.EmployeeAmount.Set(visitors / 10);
    stats.VisitorAmount.Set(visitors);
    for (EmployeeInfo* hired : process.infos.OfType<EmployeeInfo>())
        hired->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
    const auto run = [&](int seconds) {
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game.Step();
    };
    run(WarmUp);
    return Measured / Benchmarks::SecondsOf([&] { run(Measured); });
}

} // namespace

void AddParkBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("park-150-x", "times real time", [] { return TimesRealTime(150); });
    benchmarks.Add("park-600-x", "times real time", [] { return TimesRealTime(600); });
}
