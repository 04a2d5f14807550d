#include "app/benchmarks/EventPace.h"

#include <fmt/format.h>

#include "app/PassingProfile.h"
#include "app/benchmarks/Pace.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "engine/scene/Scene.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/icecream/MHybridEvent.h"
#include "progression/map/MapController.h"

namespace {

constexpr int EventVisitsADay = 4, EventVisitMinutes = 8;
constexpr std::chrono::minutes BetweenEventVisits(24 * 60 / EventVisitsADay - EventVisitMinutes);
constexpr int LongestRoad = 28; // days

// One event, whenever it takes place.
class WatchedEvent {
public:
    WatchedEvent(std::string name, std::vector<EventPace::Played>& all, std::ostream& story)
        : _name(std::move(name)), _all(all), _story(story) {}

    void Look(const IEventTimer& timer, int done, int all) {
        static constexpr double Day = 86400, LatestVisit = 0.5; // seconds; days
        const bool isActive = timer.CurrentEventState().Get() == ChallengeEventState::Active;
        if (!isActive) return End();
        const double since = (timer.ActiveTiming() - timer.RemainingTime().Get()) / Day;
        if (!_now && since > LatestVisit) return; // it had begun long before the player could take part
        if (!_now) _now = {.event = _name, .all = all, .days = timer.ActiveTiming() / Day};
        _now->done = done;
        if (done == all && !_now->IsFinished()) _now->finished = since;
    }

private:
    void End() {
        if (!_now) return;
        _story << EventPace::Describe(*_now) << std::endl;
        _all.push_back(*std::exchange(_now, {}));
    }

    const std::string _name;
    std::vector<EventPace::Played>& _all;
    std::ostream& _story;
    std::optional<EventPace::Played> _now;
};

void WatchAdForIceCream(Container& park, int visit) {
    auto& event = park.Get<MHybridEvent>();
    const bool wantsTo = visit % 2 == 0 && visit % (2 * EventVisitsADay) < 6; // three in two days
    if (wantsTo && event.IsActive()) event.Exchange().GiveForAd();
}

} // namespace

std::string EventPace::Describe(const Played& played) {
    const std::string end = played.IsFinished() ? fmt::format("on day {:.1f} of {:.0f}", played.finished, played.days)
                                                : fmt::format("in {:.0f} days", played.days);
    return fmt::format("{}: {} of {}, {}", played.event, played.done, played.all, end);
}

std::vector<EventPace::Played> EventPace::Play(std::uint64_t seed, int firstDay, std::ostream& story) {
    const PassingProfile profile;
    WallClock clock = WallClock::Read("2026-03-05 14:07:09 +00:00");
    clock.at += std::chrono::days(firstDay);
    Game game({.profile = profile.path, .seed = seed, .clock = clock});
    game.BeginInPark();

    std::vector<Played> events;
    WatchedEvent challenge("challenge", events, story), iceCream("ice cream", events, story);
    std::optional<SensiblePlayer> player;
    int park = 0;
    for (int visit = 0; visit < LongestRoad * EventVisitsADay; ++visit) {
        for (int minute = 0; minute < EventVisitMinutes; ++minute) {
            Container& here = SensiblePlayer::FindPark(game)->container;
            if (here.Get<MapController>().CanLevelUp()) {
                player.reset();
                if (++park == Pace::Parks || !Pace::GoOn(game)) return events;
                story << fmt::format("park {} on day {:.1f}", park + 1, 1. * visit / EventVisitsADay) << std::endl;
            }
            if (!player) player.emplace(game, Pace::TypicalHabits(park));
            if (minute == 1) WatchAdForIceCream(SensiblePlayer::FindPark(game)->container, visit);
            for (int i = 0; i < 60 * Clock::StepsPerSecond; ++i) {
                game.Step();
                player->Step();
            }
            Container& now = SensiblePlayer::FindPark(game)->container;
            auto& quests = now.Get<MChallengeEvent>();
            challenge.Look(quests.Timer(), quests.Progress().AmountOfGotReward().Get(),
                           static_cast<int>(quests.CurrentQuests().size()));
            auto& stand = now.Get<MHybridEvent>();
            iceCream.Look(stand.Timer(), stand.Progress().EventLevel().Get(), stand.Config().MaxEventLevel());
        }
        game.Pause();
        game.process.clock.Shift(BetweenEventVisits);
        game.Resume();
    }
    return events;
}
