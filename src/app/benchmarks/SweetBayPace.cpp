/*
 * Measures how fast an automatic player advances through Sweet Bay in simulated time. Play steps
 * the game and its player in turn, lets the hours between visits pass while the game is paused,
 * and ends after the visit in which "complete" is reached. Only then does it take the plan and
 * write beside each milestone when the player got there. The names in the plan must be those the
 * player records, since nothing else links the two.
 */
#include "app/benchmarks/SweetBayPace.h"

#include <fmt/format.h>

#include "app/PassingProfile.h"
#include "app/WayToSweetBay.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/progress/CandyShopRivals.h"
#include "engine/scene/Scene.h"

namespace {

constexpr int BayVisitsADay = 4, BayVisitMinutes = 8, BayDays = 7;
// 24 * 60 / 4 - 8 leaves 352 minutes between the end of one visit and the start of the next.
constexpr std::chrono::minutes BetweenBayVisits(24 * 60 / BayVisitsADay - BayVisitMinutes);
constexpr double BayTolerance = 0.25; // chance, and how somebody plays

std::vector<Pace::Milestone> PlanFor(Difficulty difficulty) {
    const std::map<std::string, double> normal{{"SweetBall", 8},   {"RainbowBites", 10}, {"ChocoSandwich", 14},
                                               {"Beastables", 20}, {"Marmalade", 26},    {"CacaoRocher", 42},
                                               {"complete", 88}},
        hard{{"SourWorm", 18}, {"WNW", 42}, {"SweetBall", 72}, {"RainbowBites", 108}, {"ChocoSandwich", 136}};
    std::vector<Pace::Milestone> plan;
    for (const auto& [name, minutes] : difficulty == Difficulty::Hard ? hard : normal)
        plan.push_back({name, minutes, BayTolerance});
    // The map yields its entries by name, so without sorting the hard plan would begin with
    // ChocoSandwich at 136 minutes instead of SourWorm at 18.
    std::ranges::sort(plan, {}, &Pace::Milestone::planned);
    return plan;
}

} // namespace

Pace::Played SweetBayPace::Play(Difficulty difficulty, std::uint64_t seed, std::ostream* story) {
    const PassingProfile profile;
    SaveArrival(profile.path, 1);
    Game game({.profile = profile.path, .seed = seed, .clock = WallClock::Read(FirstDayOfSweetBay)});
    game.BeginInPark();
    GoToSweetBay(game, difficulty);
    SensiblePlayer player(game, {.holdsButtons = true});
    // SecondsOf is negative until the milestone is reached. It is asked between visits, so the
    // last visit is played to its end too; there are 28 at most.
    for (int visit = 0; visit < BayDays * BayVisitsADay && player.SecondsOf("complete") < 0; ++visit) {
        for (int i = 0; i < BayVisitMinutes * 60 * Clock::StepsPerSecond; ++i) {
            game.Step();
            player.Step();
        }
        if (story) {
            Container& bay = SensiblePlayer::FindPark(game)->container;
            *story << fmt::format("visit {}: {:.3g} a second, {:.1f}% and place {} in the ranking\n", visit + 1,
                                  player.IncomePerSecond(), bay.Get<CandyShopProgress>().GetPassingPercent(),
                                  bay.Get<CandyShopRivals>().Board().PlaceOfPlayer());
        }
        // The shift has to happen inside the pause: a running game would take a jump of more than
        // five minutes for a sleeping computer.
        game.Pause();
        game.process.clock.Shift(BetweenBayVisits);
        game.Resume();
    }
    if (story)
        for (const SensiblePlayer::Milestone& milestone : player.Milestones())
            *story << fmt::format("{} after {:.1f} minutes\n", milestone.name, milestone.seconds / 60);
    Pace::Played played{PlanFor(difficulty), {}};
    // A milestone that wasn't reached keeps the default of its reached field.
    for (Pace::Milestone& milestone : played.milestones)
        if (const double seconds = player.SecondsOf(milestone.name); seconds >= 0) milestone.reached = seconds / 60;
    return played;
}
