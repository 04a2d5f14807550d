/*
 * Keeps a running tally of a park's income by ride and of what grew in it, and writes both out as
 * chapters of ten minutes of game time. The constructor takes a first snapshot and subscribes to
 * payouts, which add up between chapters. Look takes a new snapshot, notes what rose since the
 * last one and calls Tell once a chapter is full. Tell empties the tally and the news, so that
 * each chapter starts afresh.
 */
#include "app/benchmarks/ParkDiary.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <utility>
#include <vector>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "park/income/SStationIncome.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"

static constexpr double Chapter = 600; // seconds

// WhatIsThere runs while the members are still being initialised. It reads only _game, which is
// declared first and so is already set.
ParkDiary::ParkDiary(Game& game, std::ostream& story)
    : _game(game), _story(story), _began(game.process.clock.GameTime()), _known(WhatIsThere()) {
    _watching.Add(SensiblePlayer::FindPark(game)->container.Get<SStationIncome>().Paid.Subscribe(
        [this](const Payout& payment) { _earned[payment.type] += payment.amount; }));
}

ParkDiary::Things ParkDiary::WhatIsThere() const {
    const auto& stats = _game.process.container.Get<LevelStats>();
    const MGame& park = SensiblePlayer::FindPark(_game)->container.Get<MGame>();
    Things things{{"zone", stats.StarsLevel.Get() + 1},
                  {"stars", park.LevelStarsAmount.Get()},
                  {"guests", stats.VisitorAmount.Get()},
                  {"helpers", stats.EmployeeAmount.Get()},
                  {"quicker guests", stats.VisitorSpeedMultiplier.Get()},
                  {"quicker helpers", stats.EmployeeSpeedMultiplier.Get()},
                  {"all pays", stats.AllProfitMultiplier.Get()}};
    for (const auto& [type, building] : park.LevelNow().Buildings) {
        const std::string name = boost::describe::enum_to_string(type, "");
        things[name] = building->UnlockedStations();
        things[name + " pays"] = stats.Station(type).ProfitMultiplier.Get();
        things[name + " speed"] = stats.Station(type).SpeedMultiplier.Get();
    }
    return things;
}

void ParkDiary::Look() {
    const double minutes = (_game.process.clock.GameTime() - _began) / 60;
    Things now = WhatIsThere();
    // A name that _known lacks starts at 0 there, so a new building is told once its amount is
    // above 0. Falls are not told but become the new measure: 3, 2, 3 tells the second 3 as news.
    for (const auto& [name, amount] : now)
        if (amount > _known[name]) _news += fmt::format(", {:.0f}' {} {:.4g}", minutes, name, amount);
    _known = std::move(now);
    // With no chapter told the limit is 600 s, with one told 1200 s. A call tells one chapter at
    // most, so after a long gap the next calls catch up.
    if (minutes * 60 >= Chapter * (_chaptersTold + 1)) Tell();
}

void ParkDiary::Tell() {
    std::vector<std::pair<double, StationType>> rides;
    double sum = 0;
    for (const auto& [type, earned] : std::exchange(_earned, {})) {
        rides.emplace_back(earned, type);
        sum += earned;
    }
    std::ranges::sort(rides, std::greater());
    _story << fmt::format("{} to {} min:", _chaptersTold * 10, _chaptersTold * 10 + 10);
    ++_chaptersTold;
    // Rides with a hundredth of the income or less are left out. Without income nothing passes the
    // condition, so there is no division by zero.
    for (const auto& [earned, type] : rides)
        if (earned > sum / 100)
            _story << fmt::format(" {} {:.0f} %", boost::describe::enum_to_string(type, ""), earned / sum * 100);
    const MGame& park = SensiblePlayer::FindPark(_game)->container.Get<MGame>();
    // Each piece of news begins with a comma, which is why nothing stands between "new" and the
    // text.
    _story << fmt::format("; {} stars; new{}\n", park.LevelStarsAmount.Get(), std::exchange(_news, ""));
}
