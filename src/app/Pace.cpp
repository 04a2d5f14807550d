#include "app/Pace.h"

#include <spdlog/fmt/fmt.h>

#include <cmath>
#include <iostream>

#include "app/Game.h"
#include "app/PassingProfile.h"
#include "app/SensiblePlayer.h"
#include "platform/remote/LocalRemoteConfig.h"

// Where one is missed, look at distances first, then at the costs and values of upgrades.
static const std::vector<Pace::Milestone> planWithoutAds = {
    {"Tubes", 3, 0.2},    {"Bar", 5, 0.2},       {"Sunbeds", 8, 0.2},    {"Photozone", 15, 0.1},   {"Massage", 20, 0.1},
    {"Jacuzzi", 46, 0.1}, {"Carousel", 71, 0.1}, {"complete", 174, 0.1}, {"all quests", 174, 0.1},
};
// The tubes come before the first boost, and the boosted minutes that everybody is given before the next two.
static const std::vector<Pace::Milestone> typicalPlan = {
    {"Bar", 5, 0.25},     {"Sunbeds", 8, 0.25},  {"Photozone", 13, 0.1}, {"Massage", 16, 0.1},
    {"Jacuzzi", 34, 0.1}, {"Carousel", 51, 0.1}, {"complete", 117, 0.1}, {"all quests", 117, 0.1},
};

bool Pace::Milestone::IsInTime() const { return std::abs(reached - planned) <= planned * tolerance; }

std::string Pace::Describe(const Milestone& milestone) {
    return fmt::format("{} after {:.1f} minutes, planned {:.1f}{}", milestone.name, milestone.reached,
                       milestone.planned, milestone.IsInTime() ? "" : ": MISSED");
}

std::vector<Pace::Milestone> Pace::Play(Player kind, std::uint64_t seed, bool tellsMore) {
    const bool isTypical = kind == Player::Typical;
    const std::vector<Milestone>& plan = isTypical ? typicalPlan : planWithoutAds;
    const PassingProfile profile;
    Game game({.profile = profile.path, .seed = seed, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    if (!isTypical) LocalRemoteConfig(profile.path, game.process.services).SetOnServer("give_free_booster", "false");
    game.BeginInPark();
    SensiblePlayer player(game, {.boostedShare = isTypical ? 1 / 3. : 0});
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
