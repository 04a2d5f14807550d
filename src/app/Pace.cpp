#include "app/Pace.h"

#include <spdlog/fmt/fmt.h>

#include <cmath>
#include <iostream>

#include "app/Game.h"
#include "app/PassingProfile.h"
#include "app/SensiblePlayer.h"
#include "saves/PrefsManager.h"

// Where one is missed, look at distances first, then at the costs and values of upgrades.
static const std::vector<Pace::Milestone> plan = {
    {"Tubes", 3, 0.2},    {"Bar", 5, 0.2},      {"Sunbeds", 8, 0.2},   {"Photozone", 15, 0.1},
    {"Massage", 20, 0.1}, {"Jacuzzi", 46, 0.1}, {"Carousel", 71, 0.1}, {"complete", 174, 0.1},
};

bool Pace::Milestone::IsInTime() const { return std::abs(reached - planned) <= planned * tolerance; }

std::string Pace::Describe(const Milestone& milestone) {
    return fmt::format("{} after {:.1f} minutes, planned {:.1f}{}", milestone.name, milestone.reached,
                       milestone.planned, milestone.IsInTime() ? "" : ": MISSED");
}

std::vector<Pace::Milestone> Pace::Play(std::uint64_t seed, bool tellsMore, bool usesBoosts) {
    const PassingProfile profile;
    if (!usesBoosts) { // not even the first one, which is free
        SaveStore store(profile.path, false);
        PrefsManager(store).SetInt("IOB_TutorialFinished", 1);
    }
    Game game({.profile = profile.path, .seed = seed, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.BeginInPark();
    SensiblePlayer player(game, {.usesBoosts = usesBoosts});
    const double latest = plan.back().planned * 1.5;
    for (int minute = 0; minute < latest && player.SecondsOf(plan.back().name) < 0; ++minute) {
        if (tellsMore && (minute <= 10 || minute % 15 == 0))
            std::cout << minute << " min: " << player.IncomePerSecond() << " a second, " << player.Purchases()
                      << " purchases\n";
        for (int i = 0; i < 60 * Clock::StepsPerSecond; ++i) {
            game.Step();
            player.Step();
        }
    }
    if (tellsMore)
        for (const SensiblePlayer::Milestone& quest : player.QuestsDone())
            std::cout << fmt::format("quest \"{}\" after {:.1f} minutes\n", quest.name, quest.seconds / 60);
    std::vector<Milestone> reached = plan;
    for (Milestone& milestone : reached)
        if (const double seconds = player.SecondsOf(milestone.name); seconds >= 0) milestone.reached = seconds / 60;
    return reached;
}
