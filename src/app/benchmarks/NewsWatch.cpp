/*
 * Turns the state of the running park into one number and measures how long it goes without
 * growing. Seen and Done both build on PlacesAndZones; the constructor takes such a sum, and Look
 * compares its result with that of the look before. Seen and Done need a running park, since they
 * dereference what FindPark returns.
 */
#include "app/benchmarks/NewsWatch.h"

#include <algorithm>
#include <utility>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/MLevelQuest.h"

static double PlacesAndZones(Game& game) {
    double sum = game.process.container.Get<LevelStats>().StarsLevel.Get();
    for (const auto& [type, building] : SensiblePlayer::FindPark(game)->container.Get<MGame>().LevelNow().Buildings)
        sum += building->UnlockedStations();
    return sum;
}

double NewsWatch::Seen(Game& game) {
    const auto& stats = game.process.container.Get<LevelStats>();
    float speeds = stats.VisitorSpeedMultiplier.Get() + stats.EmployeeSpeedMultiplier.Get();
    for (const auto& [type, station] : stats.UpgradedStationStats.Get()) speeds += station->SpeedMultiplier.Get();
    return PlacesAndZones(game) + stats.VisitorAmount.Get() + stats.EmployeeAmount.Get() + static_cast<double>(speeds);
}

double NewsWatch::Done(Game& game) {
    Container& park = SensiblePlayer::FindPark(game)->container;
    return PlacesAndZones(game) + park.Get<MGame>().LevelStarsAmount.Get() +
           park.Get<MLevelQuest>().GotRewardQuestAmount().Get();
}

NewsWatch::NewsWatch(Game& game, Sum sum)
    : _game(game), _sum(sum), _knownSum(sum(game)), _lastNews(game.process.clock.GameTime()) {}

bool NewsWatch::Look() {
    const double now = _game.process.clock.GameTime();
    // Counted before the sum is read, so that a wait which hasn't ended yet is in LongestWait,
    // too.
    _longestWait = std::max(_longestWait, now - _lastNews);
    const double sum = _sum(_game);
    // A lower sum is kept as well: after 12, 10, 11 the last look returns true.
    if (sum <= std::exchange(_knownSum, sum)) return false;
    _lastNews = now;
    return true;
}
