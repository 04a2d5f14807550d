/*
 * Keeps the made-up ranking that the player's best round is measured against. Wake loads the saved
 * list, or generates one if there is none, and then works out the player's place from the saved
 * best time. An old list gets its outdated names replaced and, after enough days, some of its
 * times lowered. The list is not kept in order of time, so whoever shows it has to sort it.
 */
#include "progression/map/MapLeaderboardController.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "saves/ListWrapper.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/SavedTimes.h"

static const ServiceKind<MapLeaderboardController> mapLeaderboardControllerKind;
static const DocumentKind nicknamesKind("config/Nicknames", &ReadAs<std::vector<std::string>>);

namespace PrefKeys {
static const PrefKey<std::string> MapLeaderboardData{"MapLeaderboardData"};
static const PrefKey<std::string> MapLeaderboardLastDay{"MapLeaderboardLastDay"};
static const PrefKey<float> MapPlayerCycleTime{"MapPlayerCycleTime"};
static const PrefKey<int> MapLastKnownPlayerIndex{"MapLastKnownPlayerIndex"};
} // namespace PrefKeys

static constexpr const char* Rule = "ranking of the map";

void MapLeaderboardController::Wake() {
    PrefsManager& prefs = _needs->prefsManager;
    ListWrapper<MapLeaderboardPlayerData> record;
    if (LoadRecord(prefs, PrefKeys::MapLeaderboardData, record) && !record.List.empty()) {
        _leaderboardData = std::move(record.List);
        // Rename comes first and does not save by itself; if GrowQuicker changes the list, its
        // Save takes the new names along.
        Rename();
        GrowQuicker();
    } else {
        Generate();
    }
    _registeredPlayerTime = prefs.GetFloat(PrefKeys::MapPlayerCycleTime, NoTime);
    _lastKnownPlayerIndex = prefs.GetInt(PrefKeys::MapLastKnownPlayerIndex, -1);
    // Without a time the place stays at -1, the same as the default for the last known one, so no
    // red marker shows. A time registered later changes the place only at the next Wake.
    if (_registeredPlayerTime > 0) _currentPlayerIndex = PlaceOf(_registeredPlayerTime);
}

// Equal times stand ahead of the given one, as they do in the popup. With 99 players of whom 40
// are slower, the place is 99 - 40 + 1 = 60.
int MapLeaderboardController::PlaceOf(float playtime) const {
    const auto slower = std::ranges::count_if(_leaderboardData, [=](const auto& it) { return it.Playtime > playtime; });
    return static_cast<int>(std::ssize(_leaderboardData) - slower) + 1;
}

void MapLeaderboardController::Generate() {
    std::vector<std::string> names;
    _needs->templates.ReadInto(names, _nicknames);
    Random& random = _needs->random;
    const float quickest = RandomInside(random, Rule, _minTime);
    const float slowest = RandomInside(random, Rule, _maxTime);
    _leaderboardData.clear();
    // The first two entries fix the ends of the range and the others fall between them. Each name
    // drawn is removed, so the list stays shorter than _playersAmount if the names run out: 50
    // names make 50 players.
    while (std::ssize(_leaderboardData) < _playersAmount && !names.empty()) {
        std::string name = RandomAndRemove(random, Rule, names);
        const float time = _leaderboardData.empty()       ? quickest
                           : _leaderboardData.size() == 1 ? slowest
                                                          : random.Range(Rule, quickest, slowest);
        _leaderboardData.push_back({std::move(name), time});
    }
    Save();
}

// Who was called by a name that the game has given up since then gets a free one.
void MapLeaderboardController::Rename() {
    std::vector<std::string> names, free;
    _needs->templates.ReadInto(names, _nicknames);
    // Free are the names that nobody in the list bears, so a replacement cannot double a name in
    // use. When they run out, the remaining players keep their old names.
    std::ranges::copy_if(names, std::back_inserter(free), [this](const std::string& name) {
        return std::ranges::count(_leaderboardData, name, &MapLeaderboardPlayerData::Name) == 0;
    });
    for (MapLeaderboardPlayerData& player : _leaderboardData) {
        if (free.empty()) return;
        if (std::ranges::count(names, player.Name) > 0) continue;
        player.Name = std::move(free.back());
        free.pop_back();
    }
}

void MapLeaderboardController::GrowQuicker() {
    using Days = std::chrono::duration<double, std::ratio<86400>>;
    const Clock& clock = _needs->clock;
    const Instant last = LoadTime(_needs->prefsManager, clock, PrefKeys::MapLeaderboardLastDay);
    const auto days = Days(GetThatDay(clock, clock.Now()) - GetThatDay(clock, last)).count();
    // Rounded, so that a day of 23 hours, about 0.96, still counts as one. With _dayInterval at 1,
    // a list saved on Monday stays as it is on Tuesday and changes on Wednesday. Returning here
    // leaves the saved day alone, so the wait goes on.
    if (std::lround(days) <= _dayInterval) return;
    Random& random = _needs->random;
    // Drawn once for the whole list; each player is then tried against it and gets a delta of
    // their own. However many days have passed, this is a single step.
    const float chance = RandomInside(random, Rule, _dayIntervalSubtractChance);
    for (MapLeaderboardPlayerData& player : _leaderboardData) {
        if (!random.Chance(Rule, chance)) continue;
        const float delta = RandomInside(random, Rule, _dayIntervalTimeDelta);
        // With a cap of 3500, a time of 3600 less 120 becomes 3500 and not 3480.
        player.Playtime = std::max(_cappedTime, player.Playtime - delta);
    }
    Save();
}

void MapLeaderboardController::Save() const {
    // The day has to go with the list: if only the list were written, the same days would count
    // again at the next start.
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveRecord(_needs->prefsManager, PrefKeys::MapLeaderboardData, ListWrapper{_leaderboardData});
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::MapLeaderboardLastDay);
}

void MapLeaderboardController::RegisterPlayerLoop(float playtime) {
    // A negative time means none yet, so the first round is always taken. After 5000, a round of
    // 5200 is ignored and one of 4800 replaces it.
    if (_registeredPlayerTime >= 0 && playtime >= _registeredPlayerTime) return;
    _needs->prefsManager.SetFloat(PrefKeys::MapPlayerCycleTime, playtime);
    _registeredPlayerTime = playtime;
}

void MapLeaderboardController::UpdateLastKnownPlayerIndex() {
    _lastKnownPlayerIndex = _currentPlayerIndex;
    _needs->prefsManager.SetInt(PrefKeys::MapLastKnownPlayerIndex, _lastKnownPlayerIndex);
}
