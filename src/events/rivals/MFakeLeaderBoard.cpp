/*
 * Makes up the rivals of an event, keeps them in the saves and ranks them together with the
 * player. LoadSavedData comes first: it reads the rivals or, if there are none, draws and saves
 * new ones. How far a rival has got is never stored; SortedRows works it out at each call from the
 * elapsed time and the rival's own passing time. ClearData drops the records, so that the next
 * LoadSavedData draws new rivals.
 */
#include "events/rivals/MFakeLeaderBoard.h"

#include <algorithm>
#include <tuple>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/scene/Container.h"
#include "events/periods/IEventTimer.h"
#include "events/rivals/ILeaderboardProgress.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static constexpr const char* RivalsRule = "rivals of an event";

namespace {
struct LeaderBoardPlayerData {
    std::vector<FakePlayerData> _playerData;
};
BOOST_DESCRIBE_STRUCT(LeaderBoardPlayerData, (), (_playerData))

struct LeaderBoardSavedData {
    bool WasScrollingAnimated = false;
};
BOOST_DESCRIBE_STRUCT(LeaderBoardSavedData, (), (WasScrollingAnimated))
} // namespace

static void CheckRivals(ContentCheck& check, const std::string& name) {
    FakeLeaderBoardConfig config;
    check.templates.ReadInto(config, name);
    std::vector<std::string> names;
    check.templates.ReadInto(names, config._nicknames);
    if (std::ssize(names) < config._fakePlayerAmount) check.Add(name + ": there are not enough names");
    // The coefficient is a divisor in CreateAllPlayersData: at 0 or below, a rival would have no
    // usable passing time. The curve is sampled in steps of a hundredth, and the first bad one
    // ends the check.
    for (float part = 0; part <= 1; part += 0.01f)
        if (config._randomCoefficientCurve.At(part) <= 0) return check.Add(name + ": some would never get on");
}
static const DocumentKind rivalsKind("config/rivals", &CheckRivals);

MFakeLeaderBoard::MFakeLeaderBoard(Container& process, std::string config, const Keys& keys,
                                   const ILeaderboardProgress& progress)
    : _templates(process.Get<Templates>()),
      _random(process.Get<Random>()),
      _prefs(process.Get<PrefsManager>()),
      _texts(process.Get<Texts>()),
      _config(std::move(config)),
      _keys(keys),
      _progress(progress) {}

void MFakeLeaderBoard::LoadSavedData(const IEventTimer& timer) {
    _timer = &timer;
    LeaderBoardPlayerData saved;
    // A saved but empty list counts as none, and rivals are drawn again.
    if (!LoadRecord(_prefs, _keys.playerData, saved) || saved._playerData.empty()) {
        const PrefsManager::Batch together(_prefs);
        saved._playerData = CreateAllPlayersData(timer.ActiveTiming());
        SaveRecord(_prefs, _keys.playerData, saved);
        // New rivals come with a new flag, so TakeFirstLook is true once more for them.
        SaveRecord(_prefs, _keys.boardData, LeaderBoardSavedData{});
    }
    _players = std::move(saved._playerData);
    FakeLeaderBoardConfig config;
    _templates.ReadInto(config, _config);
    // Turns the first rival's time back into the length of the event: 172800 seconds at a
    // coefficient of 2 were saved as 86400, and 86400 * 2 is 172800 again. This relies on the
    // curve still having the same value at 0 as when the rivals were drawn.
    _eventDuration = _players.empty() ? 0 : _players.front()._passingTime * config._randomCoefficientCurve.At(0);
}

std::vector<FakePlayerData> MFakeLeaderBoard::CreateAllPlayersData(double activeTiming) const {
    FakeLeaderBoardConfig config;
    _templates.ReadInto(config, _config);
    std::vector<std::string> names;
    _templates.ReadInto(names, config._nicknames);
    std::vector<FakePlayerData> players;
    // Each rival uses up a name, so there can't be more of them than names.
    const int amount = std::min(config._fakePlayerAmount, static_cast<int>(names.size()));
    for (int i = 0; i < amount; ++i) {
        // Of 100 rivals the first is at 0 and the last at 0.99. A coefficient of 2 makes a rival
        // finish in half the event; with 0.5 they would need twice its length and are at 50% when
        // it ends.
        const float part = static_cast<float>(i) / static_cast<float>(config._fakePlayerAmount);
        players.push_back({RandomAndRemove(_random, RivalsRule, names),
                           static_cast<float>(activeTiming) / config._randomCoefficientCurve.At(part),
                           static_cast<float>(_random.Index(RivalsRule, 300))});
    }
    return players;
}

void MFakeLeaderBoard::ClearData() {
    const PrefsManager::Batch together(_prefs);
    _prefs.DeleteKey(_keys.playerData);
    _prefs.DeleteKey(_keys.boardData);
    _players.clear();
}

// At the same percentage the quicker one is ahead; a player who is still on the way counts as that.
std::vector<LeaderBoardRow> MFakeLeaderBoard::SortedRows() const {
    // Taking off the time since the end makes the rivals stand still afterwards: 90000 seconds
    // elapsed, 3600 of them after the end, count as 86400.
    const double sinceEnd = _timer ? _timer->SecondsSinceEnd() : 0;
    const auto elapsed = std::min(static_cast<float>(std::abs(_progress.GetElapsedTime() - sinceEnd)), _eventDuration);
    std::vector<LeaderBoardRow> rows;
    // After 43200 seconds a rival who needs 86400 is at 50%. The clamp holds those who are done at
    // 100, where only their time still matters.
    for (const FakePlayerData& player : _players)
        rows.push_back({player._name, std::clamp(elapsed / player._passingTime, 0.f, 1.f) * 100, player._passingTime});
    rows.push_back(
        {_texts.Get("You"), _progress.GetPassingPercent(), static_cast<float>(_progress.GetPassingTime()), true});
    // The percentage is negated because the sort is ascending. The name comes last, so that rivals
    // who are otherwise equal don't swap places between two calls.
    std::ranges::sort(rows, {}, [](const LeaderBoardRow& row) {
        return std::tuple(-row.percent, row.passingTime, std::string_view(row.name));
    });
    return rows;
}

int MFakeLeaderBoard::PlaceOfPlayer() const {
    const std::vector<LeaderBoardRow> rows = SortedRows();
    // SortedRows always adds the player, so the search can't come up empty.
    return static_cast<int>(std::ranges::find(rows, true, &LeaderBoardRow::isPlayer) - rows.begin()) + 1;
}

bool MFakeLeaderBoard::TakeFirstLook() {
    LeaderBoardSavedData saved;
    LoadRecord(_prefs, _keys.boardData, saved);
    // The first call finds false, saves true and reports the first look; later ones find true and
    // write nothing.
    if (std::exchange(saved.WasScrollingAnimated, true)) return false;
    SaveRecord(_prefs, _keys.boardData, saved);
    return true;
}
