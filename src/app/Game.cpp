#include "app/Game.h"

#include <SDL.h>

#include <memory>

#include "core/audio/AddAudio.h"
#include "core/scenes/AddScenes.h"
#include "core/scenes/SceneList.h"
#include "economy/AddEconomy.h"
#include "monetisation/AddMonetisation.h"
#include "park/game/ParkScene.h"
#include "saves/AddSaves.h"
#include "start/loading/AddStart.h"
#include "ui/base/AddInterface.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/Window.h"

namespace {

constexpr int LongestStart = 60 * Clock::StepsPerSecond;

using SdlText = std::unique_ptr<char, decltype(&SDL_free)>;

} // namespace

std::filesystem::path PlayersProfile() {
    const SdlText folder(SDL_GetPrefPath("", "splashvale"), SDL_free); // below XDG_DATA_HOME where that is the custom
    return folder ? folder.get() : "splashvale";
}

std::filesystem::path AssetsFolder() {
    const SdlText folder(SDL_GetBasePath(), SDL_free);
    const std::filesystem::path beside = std::filesystem::path(folder ? folder.get() : ".") / "assets";
    return std::filesystem::exists(beside) ? beside : SPLASHVALE_SOURCE_ASSETS;
}

Game::Game(const GameOptions& options) : process(AssetsFolder()), _options(options) {
    AddInterface(process);
    if (options.seed) process.random.Seed(*options.seed);
    if (options.clock)
        process.clock.StartAt(options.clock->at, options.clock->zone);
    else
        process.clock.FollowMachine();
    process.answers.Add({}, "clock", [&clock = process.clock] {
        const Instant now = clock.Now();
        return WallClock{now, std::chrono::duration_cast<std::chrono::minutes>(clock.ZoneAt(now))}.Text();
    });
    process.answers.Add({}, "windows", [this] { return OpenWindows(); });
}

std::string Game::OpenWindows() const {
    std::string names;
    for (const auto& scene : process.scenes.All())
        for (const Window* window : scene->Root().FindAllBelow<Window>()) {
            if (!window->IsOpened.Get() || dynamic_cast<const EmptyWindow*>(window)) continue;
            if (!names.empty()) names += ',';
            names += window->_windowType().name;
        }
    return names;
}

Game::~Game() {
    if (!_isOver) process.application.Quitting.Raise();
}

void Game::Begin() {
    const bool isRealTime = !_options.clock;
    AddSaves(process, _options.profile, isRealTime);
    AddScenes(process);
    AddAudio(process);
    AddEconomy(process);
    AddStart(process);
    AddMonetisation(process);
    auto& scenes = process.container.Get<SceneList>();
    scenes.Compose(SceneIndices::Bootstrap, [this](Scene& scene) { AddBootstrap(process, scene); });
    scenes.Compose(SceneIndices::Main, [this](Scene& scene) { AddPark(process, scene); });
    process.scenes.tasks.Start("begin", process.scenes.life.Token(),
                               scenes.Load(SceneIndices::Bootstrap, SceneMode::Single));
}

void Game::BeginInPark() {
    Begin();
    for (int steps = 0; process.container.Get<SceneList>().Active() != SceneIndices::Main; ++steps) {
        if (steps > LongestStart) throw std::runtime_error("no park begins");
        Step();
    }
}

void Game::Step() {
    if (!_isPaused)
        process.scenes.Step();
    else if (_options.clock) // the machine's own goes on by itself
        process.clock.Shift(std::chrono::microseconds(1'000'000 / Clock::StepsPerSecond));
}

void Game::Pause() {
    if (std::exchange(_isPaused, true)) return;
    process.application.Paused.Raise(true);
}

void Game::Resume() {
    if (!std::exchange(_isPaused, false)) return;
    process.application.Paused.Raise(false);
}

void Game::Quit() {
    if (!std::exchange(_isOver, true)) process.application.Quitting.Raise();
}
