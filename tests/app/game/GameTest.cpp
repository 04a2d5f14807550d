/*
 * Moves the clock between two steps, as a sleeping computer does, and notes what the game tells
 * its listeners about pauses.
 */
#include "app/game/Game.h"

#include <gmock/gmock.h>

#include "support/PassingFolder.h"

namespace {

using namespace std::chrono_literals;

TEST(Game, AComputerThatSleptHasPausedItSinceItsLastStep) {
    const PassingFolder profile;
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:00:00 +00:00")});
    game.Begin();
    const Clock& clock = game.process.clock;
    std::vector<std::pair<bool, std::chrono::minutes>> told; // paused or not, since the start
    const Instant start = clock.Now();
    game.process.application.Paused
        .Subscribe([&](bool isPaused) {
            told.emplace_back(isPaused, std::chrono::floor<std::chrono::minutes>(clock.Now() - start));
        })
        .ForGood();
    const auto sleep = [&](std::chrono::minutes time) {
        game.process.clock.Shift(time);
        game.Step();
    };
    // Neither four minutes nor a clock set back by an hour counts as sleep.
    sleep(4min);
    sleep(-1h);
    EXPECT_THAT(told, testing::IsEmpty());
    sleep(1h);
    // The last step was at 4 - 60 = -56 minutes, the next at -56 + 60 = 4. Both messages come in
    // that one step, and the first still reads the earlier time.
    EXPECT_THAT(told, testing::ElementsAre(std::pair(true, -56min), std::pair(false, 4min)));
    told.clear();

    game.Pause(); // one that is told is told once
    sleep(1h);
    game.Resume();
    game.Step();
    EXPECT_THAT(told, testing::ElementsAre(std::pair(true, 4min), std::pair(false, 64min)));
}

} // namespace
