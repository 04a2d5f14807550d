/*
 * Plays short visits through one park after another and notes for each visit when it last brought
 * something new. Each second of play goes through VisitedPark, which steps the game and the player
 * and then asks NewsWatch. When a park can be left, its VisitedPark is dropped, the game goes on
 * to the next one and a new VisitedPark is built there, within the same visit.
 */
#include "app/benchmarks/VisitPace.h"

#include <fmt/format.h>

#include <optional>

#include "app/PassingProfile.h"
#include "app/benchmarks/NewsWatch.h"
#include "app/benchmarks/Pace.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "engine/scene/Scene.h"
#include "progression/map/MapController.h"

namespace {

constexpr int ShortVisitsADay = 3, DaysOfVisits = 21;
// 24 * 60 / 3 - 8 makes 472 minutes.
constexpr std::chrono::minutes BetweenShortVisits(24 * 60 / ShortVisitsADay - VisitPace::Minutes);

class VisitedPark {
public:
    explicit VisitedPark(Game& game)
        : _game(game),
          _map(SensiblePlayer::FindPark(game)->container.Get<MapController>()),
          _player(game),
          _news(game, &NewsWatch::Done) {}

    bool PlaySecond() { // true: it brought something
        for (int i = 0; i < Clock::StepsPerSecond; ++i) {
            _game.Step();
            _player.Step();
        }
        return _news.Look();
    }
    bool IsDone() const { return _map.CanLevelUp(); }

private:
    Game& _game;
    // This refers into the container of the park's scene, so a VisitedPark is of use only for the
    // park it was made in.
    const MapController& _map;
    SensiblePlayer _player;
    NewsWatch _news;
};

} // namespace

std::vector<VisitPace::Visit> VisitPace::Play(std::uint64_t seed, std::ostream& story) {
    const PassingProfile profile;
    Game game({.profile = profile.path, .seed = seed, .clock = WallClock::Read("2026-03-05 08:00:00 +00:00")});
    game.BeginInPark();
    std::optional<VisitedPark> park(std::in_place, game);
    std::vector<Visit> visits(DaysOfVisits * ShortVisitsADay);
    for (std::size_t i = 0; i < visits.size(); ++i) {
        for (int second = 1; second <= Minutes * 60; ++second) {
            if (park->PlaySecond()) visits[i].lastNews = second / 60.;
            if (!park->IsDone()) continue;
            // Being able to leave counts as news even if PlaySecond saw none in this second.
            visits[i].lastNews = second / 60.;
            // Visits count from 0 and days from 1: visit 7 gives 7 / 3 + 1, day 3.
            story << fmt::format("the next park on day {}", i / ShortVisitsADay + 1) << std::endl;
            // What watches the old park must be gone before the game leaves it, and can be made
            // again only once the next park is there.
            park.reset();
            Pace::GoOn(game);
            park.emplace(game);
        }
        game.Pause();
        game.process.clock.Shift(BetweenShortVisits);
        game.Resume();
    }
    return visits;
}
