/*
 * Touches the game at random for an hour of play and checks that nothing gets stuck, no balance
 * falls below zero and no unexpected error is logged. Play runs the minutes: GiveMoney first, then
 * Step for the touches with a Watch every 20 steps, then a pause. Watch gathers complaints in a
 * set, which the test expects to be empty at the end.
 */
#include <gmock/gmock.h>

#include <random>
#include <set>
#include <sstream>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"
#include "ui/base/Window.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

constexpr double Minute = 60, LongestStay = 4 * Minute; // fifty times as long as the finger needs to find a cross

constexpr int LooksEach = 20; // steps

// Touches the screen anywhere, as fast as it can, and has money for whatever it meets.
struct FastFinger {
    // Declared before game, which is built with its path and is destroyed before it.
    PassingFolder folder;
    Game game{{.profile = folder.path, .seed = 3, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")}};
    // A fixed seed of its own, so that each run draws the same chances.
    std::mt19937 chance{11};
    bool isDown = false;
    Vec2 place{0};
    int touches = 0;
    std::map<std::string, double> since; // game time, of windows and events that are there
    std::set<std::string> met, complaints;

    bool Chance(double share) { return std::uniform_real_distribution(0., 1.)(chance) < share; }
    Vec2 AnyPlace() {
        std::uniform_real_distribution<float> part(0, 1);
        // Drawn in a statement of its own, because the order in which arguments are evaluated is
        // open and x and y could swap between compilers.
        const float x = part(chance);
        return Vec2(x, part(chance)) * game.process.screen.Size.Get();
    }

    // Now and then it goes for something to touch, as a curious one would.
    Vec2 NextPlace() {
        if (!Chance(0.15)) return AnyPlace();
        std::vector<Vec2> things;
        for (const Sights::Named& seen : game.process.sights.Look())
            if (seen.kind != Sight::Kind::Text) things.push_back(seen.place);
        return things.empty() ? AnyPlace() : things[chance() % things.size()];
    }

    void Step() {
        Touches& fingers = game.process.touches;
        // A finger that is down lifts in 90% of the steps, moves in half of the rest, 5%, and
        // otherwise stays. One that is up goes down in 97%. So a touch takes about 1 / 0.9 + 1 /
        // 0.97, or 2.1 steps.
        if (isDown && Chance(0.9)) {
            fingers.Add({0, TouchPhase::Up, place});
            isDown = false;
        } else if (isDown && Chance(0.5)) {
            place = AnyPlace();
            fingers.Add({0, TouchPhase::Move, place});
        } else if (!isDown && Chance(0.97)) {
            place = NextPlace();
            fingers.Add({0, TouchPhase::Down, place});
            isDown = true;
            ++touches;
        }
        game.Step();
    }

    void Watch() {
        const Process& process = game.process;
        std::set<std::string> now;
        for (const auto& scene : process.scenes.All()) {
            for (const Window* window : scene->Root().FindAllBelow<Window>())
                if (window->IsOpened.Get()) now.insert("the window " + window->Owner().name);
            if (!scene->container.Has<QueuedEventsController>()) continue;
            const auto& queue = scene->container.Get<QueuedEventsController>();
            if (queue.HasCurrentEvent()) now.insert("the event " + std::string(queue.CurrentEventType().name));
        }
        now.erase("the window Nothing");
        // The main screen is expected at all times, so its absence is noted like a window. It
        // becomes a complaint only if it lasts too long, not while scenes change.
        if (!now.erase("the window GameScreen")) now.insert("a park without its main screen");
        // What has gone is forgotten, so its time starts anew when it returns.
        std::erase_if(since, [&](const auto& one) { return !now.contains(one.first); });
        for (const std::string& one : now) {
            // emplace keeps the time of an entry that is already there. A window first seen at 100
            // and still there at 341 has stayed 241 seconds, more than the 240 allowed.
            const double began = since.emplace(one, process.clock.UnscaledTime()).first->second;
            if (process.clock.UnscaledTime() - began > LongestStay) complaints.insert(one + " doesn't go");
            met.insert(one);
        }
        if (game.process.container.Get<LevelStats>().Money.Get() < 0) complaints.insert("money below nothing");
        if (game.process.container.Get<GameStats>().HardBalance().Get() < 0) complaints.insert("gems below nothing");
    }

    void GiveMoney() {
        double price = 1000;
        Scene* park = SensiblePlayer::FindPark(game);
        // Enough for fifty upgrades of each building at its present price, added to what is left.
        for (const auto& [type, building] : park->container.Get<MGame>().LevelNow().Buildings)
            price += 50 * building->BuildingComponent->NextUpgradeCost();
        Reactive<double>& money = game.process.container.Get<LevelStats>().Money;
        money.Set(money.Get() + price);
    }

    void Play(double seconds) {
        // Whole minutes are played, so a begun one counts in full: 90 seconds would play two.
        for (double minute = 0; minute < seconds / Minute; ++minute) {
            GiveMoney();
            for (int i = 0; i < 60 * Clock::StepsPerSecond; ++i) {
                Step();
                if (i % LooksEach == 0) Watch();
            }
            // The 100 steps of the pause go straight to the game, without touches or looks.
            game.Pause();
            if (Chance(0.2)) game.process.clock.Shift(std::chrono::hours(1)); // and comes back much later
            for (int i = 0; i < 100; ++i) game.Step();
            game.Resume();
        }
    }
};

} // namespace

TEST(FastFinger, DoesNoHarm) {
    // Made before the finger, so that errors from the start of the game are caught too.
    const LogLines failures(spdlog::level::err);
    FastFinger finger;
    finger.game.BeginInPark();
    finger.Play(60 * Minute);
    // Shows that the finger really was busy; without touches the other checks would mean little.
    EXPECT_GE(finger.touches, 100'000);
    std::istringstream lines(failures.Text());
    for (std::string line; std::getline(lines, line);)
        EXPECT_THAT(line, testing::HasSubstr("UserCancelled")) << "only the finger itself changes its mind";
    EXPECT_THAT(finger.complaints, testing::IsEmpty());
}
