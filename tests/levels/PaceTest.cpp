#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/SensiblePlayer.h"
#include "support/PassingFolder.h"

// Who buys what pays is never bored and never done too soon. Where this fails, look at distances first, then at the
// costs and values of upgrades.
TEST(Pace, ASensiblePlayerReachesEachMilestoneInTime) {
    static constexpr std::pair<const char*, double> Expected[] = {
        {"Tubes", 190},    {"zone 2", 251},    {"Bar", 336},       {"Sunbeds", 540},
        {"zone 3", 618},   {"Photozone", 865}, {"Massage", 1121},  {"zone 4", 1195},
        {"Jacuzzi", 1505}, {"zone 5", 1976},   {"Carousel", 2022}, {"complete", 9764}};

    const PassingFolder profile;
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.Begin();
    while (!SensiblePlayer::FindPark(game)) game.Step();
    SensiblePlayer player(game);
    for (const auto& [name, seconds] : Expected) {
        const double latest = seconds * 1.3;
        while (player.SecondsOf(name) < 0 && game.process.clock.GameTime() < latest) {
            game.Step();
            player.Step();
        }
        EXPECT_GE(player.SecondsOf(name), 0) << name << " later than after " << latest << " s";
        if (player.SecondsOf(name) >= 0) EXPECT_GT(player.SecondsOf(name), seconds * 0.7) << name;
    }
}
