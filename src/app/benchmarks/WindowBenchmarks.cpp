/*
 * Measures how smoothly windows open in the park, by drawing each step and timing the drawing
 * alone. Every measurement starts a game of its own, clears away what opens by itself, clicks one
 * button of the game's screen and collects the times of the next two seconds. AddWindowBenchmarks
 * registers two results for each button, the slowest picture and the median.
 */
#include <GLES3/gl3.h>

#include <algorithm>

#include "app/PassingProfile.h"
#include "app/benchmarks/Benchmarks.h"
#include "app/game/Game.h"
#include "app/game/GameView.h"
#include "app/player/SensiblePlayer.h"
#include "app/player/WindowGuide.h"
#include "park/screen/GameScreen.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

namespace {

// What a player waits for each picture while a window opens that this game never showed before.
std::vector<double> MillisecondsWhileOpening(const std::string& button) {
    const PassingProfile profile;
    SaveArrival(profile.path, 1);
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.process.screen.Size.Set({720, 1280});
    game.BeginInPark();
    const MUI& ui = SensiblePlayer::FindPark(game)->container.Get<MUI>();
    GameView view(game.process, RenderQuality::Low);
    std::vector<double> pictures;
    const auto pass = [&](double seconds) {
        // Rounding keeps the number of steps exact where a product such as 0.2 * 60 may not be a
        // whole number: 12 steps here, 120 for two seconds.
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) {
            game.Step();
            // The step is outside of the measured time. glFinish is inside, as OpenGL may
            // otherwise return before the picture is drawn.
            pictures.push_back(1e3 * Benchmarks::SecondsOf([&] {
                                   view.Show();
                                   glFinish();
                               }));
        }
    };
    for (int steps = 0; steps < 10 * Clock::StepsPerSecond; ++steps) { // until all has been seen that comes by itself
        WindowGuide::Leave(ui);
        game.Step();
    }
    pass(0.2); // the park's own pictures are no part of it
    pictures.clear();
    // The button is clicked after the list is cleared, so the first time in it belongs to the
    // first picture after the click.
    ui.GetWindow<GameScreen>().Button(button).Click();
    pass(2);
    return pictures;
}

} // namespace

void AddWindowBenchmarks(Benchmarks& benchmarks) {
    for (const std::string button : {"Outfits", "Shop", "NextPark", "Perks", "Upgrades", "Quest"}) {
        // The lambda keeps its own copy of the name, because it may run after the loop's variable
        // is gone. The two benchmarks don't share a run: each opens the window in a new game.
        benchmarks.Add("opening-" + button + "-slowest-ms", "ms",
                       [button] { return std::ranges::max(MillisecondsWhileOpening(button)); });
        benchmarks.Add("opening-" + button + "-ms", "ms",
                       [button] { return Benchmarks::Median(MillisecondsWhileOpening(button)); });
    }
}
