/*
 * Runs a grown park in rounds of ten minutes and gathers complaints about what stands still or
 * keeps growing. Run sets speed, outfits and guests for each round, and Pass lets time go by while
 * CheckVisitors looks every ten seconds. Subscriptions made by Watch count services by building,
 * which CheckServices reads at the end of a round. They belong to one running park, so Watch has
 * to be called again after a restart.
 */
#include "app/benchmarks/Soak.h"

#include <fstream>

#include "app/game/Game.h"
#include "core/script/Answers.h"
#include "core/texts/DoubleConverter.h"
#include "economy/speed/MSpeed.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/characters/CharacterInfo.h"
#include "park/income/SStationIncome.h"
#include "park/levels/Level.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

namespace {

constexpr double Minute = 60, Round = 10 * Minute; // in each of which every building has to serve somebody
constexpr double LongestRest = 3 * Minute;         // of a visitor outside a queue
constexpr double LooksAfter = 10;                  // seconds
constexpr std::size_t MostComplaints = 20;

std::size_t CountObjects(const Object& object) {
    std::size_t count = 1;
    for (const auto& child : object.Children()) count += CountObjects(*child);
    return count;
}

double MemoryInUse() {
    // The first two numbers of statm are the whole and the resident size in pages. With pages of
    // 4096 bytes, 25600 resident pages give 104.9 MB.
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident) * 4096 / 1e6;
}

} // namespace

std::vector<std::string> Soak::Run(double hours) {
    // One hour makes 6 rounds. Less than half a round is rounded down to none.
    const auto rounds = std::llround(hours * 60 * Minute / Round);
    Watch();
    Size grown;
    for (long long round = 0; round < rounds && _complaints.size() < MostComplaints; ++round) {
        // Three slow rounds, then three fast ones, while outfits change every two rounds. The two
        // cycles differ in length, so within 12 rounds each speed is seen with and without
        // outfits.
        const bool isFast = round % 6 >= 3;
        Container& process = _park.game->process.container;
        process.Get<MSpeed>().BoosterBoost.Set(isFast ? 2 : 1);
        const bool haveOutfits = round % 4 >= 2;
        process.Get<OutfitBuffStats>().EmployeeServiceSpeedMultiplier.Set(haveOutfits ? 1.5f : 1);
        // Rounds 1, 3, 5 and 7 bring 15 guests each, from 40 up to 100.
        if (!_isSweetBay && round % 2 == 1 && round / 2 < TimesMore) _park.Invite(LaterVisitors);
        // Round 9: the last guests came in round 7 and have had two rounds to settle, so later
        // growth is not due to them. A shorter run never gets here, and grown.objects stays 0,
        // which skips the check at the end.
        if (round == TimesMore * 2 + 1) grown = Measure();
        if (_isInterrupted) Interrupt();
        // Comes after the interruption, so that only services of the full round ahead count.
        _served.clear();
        Pass(Round);
        CheckServices();
    }
    if (grown.objects > 0 && !_isInterrupted) CheckSize(grown);
    return _complaints;
}

void Soak::Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += LooksAfter) {
        _park.Run(LooksAfter);
        CheckVisitors();
    }
}

void Soak::Watch() {
    // Old handlers and visitor pointers go first, as after a restart they belong to a park that is
    // gone.
    _watching.Clear();
    _visitors.clear();
    const Level& level = _park.CurrentLevel();
    _watching.Add(level.In().container.Get<SStationIncome>().Paid.Subscribe(
        [this, &level](const Payout& payment) { ++_served[level.Buildings.at(payment.type)->Owner().name]; }));
    // A building counts when it is paid and also when a station has served somebody. One guest may
    // count twice, which does no harm, since only a count of 0 matters.
    for (const auto& [type, building] : level.Buildings)
        for (const StationInfo* station : building->Stations)
            _watching.Add(station->VisitorServed.Subscribe(
                [this, name = building->Owner().name](VisitorInfo*) { ++_served[name]; }));
}

// As players do it: the screen goes dark, or the game is gone.
void Soak::Interrupt() {
    Random& random = _park.game->process.random;
    Pass(static_cast<double>(random.Range("Interruption", 0, 5 * 60)));
    if (random.Chance("Interruption", 0.5f)) {
        _park.game->Pause();
        _park.Run(30);
        _park.game->Resume();
    } else {
        // Cleared before the restart, while the park that the handlers listen to is still there.
        _watching.Clear();
        _park.Start();
        Watch();
        Pass(2 * Minute); // until the guests are back
    }
}

void Soak::CheckServices() {
    for (const auto& [type, building] : _park.CurrentLevel().Buildings)
        if (building->IsActive.Get() && _served[building->Owner().name] == 0)
            Complain(building->Owner().name + " served nobody for ten minutes");
}

void Soak::CheckVisitors() {
    Infos& infos = _park.game->process.infos;
    const double now = _park.game->process.clock.GameTime();
    std::map<const VisitorInfo*, Place> seen;
    for (const VisitorInfo* visitor : infos.OfType<VisitorInfo>()) {
        const Vec3 at = visitor->Owner().Position();
        const auto known = _visitors.find(visitor);
        // Someone who moved less than 0.05 keeps the old place as well as the old time. Slow steps
        // thus add up: at 0.03 a look, the second look already finds 0.06 and starts anew.
        seen[visitor] =
            known != _visitors.end() && glm::distance(known->second.at, at) < 0.05f ? known->second : Place{at, now};
    }
    // Waiting in a queue is no fault. Those who wait are forgotten, so their time starts again at
    // 0 when they leave it.
    for (const QueueInfo* queue : infos.OfType<QueueInfo>())
        for (const VisitorInfo* waiting : queue->Queue.Items()) seen.erase(waiting);
    for (auto& [visitor, place] : seen) {
        if (now - place.since < LongestRest) continue;
        const StationInfo* station = visitor->CharacterInfo->CurrentStation;
        Complain(visitor->Owner().name + " stands still at " + Answers::Text(place.at.x) + ", " +
                 Answers::Text(place.at.z) + ", state " +
                 std::to_string(static_cast<int>(visitor->CharacterInfo->State.Get())) +
                 (station ? ", of " + station->BuildingInfo->Owner().name + " " + station->Owner().name : ""));
        // Someone who stays stuck is reported again after three more minutes, not at every look.
        place.since = now;
    }
    _visitors = std::move(seen);
}

Soak::Size Soak::Measure() const {
    Size size{0, MemoryInUse()};
    for (const auto& scene : _park.game->process.scenes.All()) size.objects += CountObjects(scene->Root());
    return size;
}

void Soak::CheckSize(const Size& before) {
    const Size now = Measure();
    // Some growth is normal, as guests come and go: 1000 objects may become 1100. Memory gets only
    // 5 percent.
    if (static_cast<double>(now.objects) > 1.1 * static_cast<double>(before.objects))
        Complain("objects grew from " + std::to_string(before.objects) + " to " + std::to_string(now.objects));
    if (now.megabytes > 1.05 * before.megabytes)
        Complain("memory grew from " + Answers::Text(before.megabytes) + " to " + Answers::Text(now.megabytes) + " MB");
}

void Soak::Complain(const std::string& about) {
    _complaints.push_back(Answers::Text(std::round(_park.game->process.clock.GameTime())) + " s: " + about);
}
