/*
 * Runs the whole game step by step, on the machine's clock or on one that moves only with the
 * steps. The constructor prepares the process, Begin reads the saves, makes the services and
 * starts to load the first scene, and Step carries everything from there. Pause, Resume and
 * NoticeSleep share _isPaused and _lastStep, to tell the game about each absence once, whether it
 * was announced or not. Quit and the destructor share _isOver in the same way for the end.
 */
#include "app/game/Game.h"

#include <SDL.h>
#include <pwd.h>
#include <unistd.h>

#include <memory>

#include "analytics/settings/AnalyticsConfig.h"
#include "core/scenes/SceneList.h"
#include "engine/content/Services.h"
#include "platform/cloud/LocalCloud.h"
#include "platform/links/AppLinks.h"
#include "start/process/AddInterface.h"
#include "start/process/AddSaves.h"

namespace {

const DocumentKind servicesKind("config/Services", &ReadAs<std::vector<ServiceName>>);

// Counted in steps, a minute of game time, however long the machine needs for them.
constexpr int LongestStart = 60 * Clock::StepsPerSecond;

using SdlText = std::unique_ptr<char, decltype(&SDL_free)>;

} // namespace

static std::filesystem::path PlayersFolder(const char* name) {
    // HOME is filled in only where it is missing: the last argument keeps a value that is already
    // set.
    if (const passwd* player = getpwuid(getuid())) setenv("HOME", player->pw_dir, false);
    const SdlText folder(SDL_GetPrefPath("", name), SDL_free); // below XDG_DATA_HOME where that is the custom
    if (folder) return folder.get();
    // It can't be made: whoever wants to write there will say why.
    const char *data = SDL_getenv("XDG_DATA_HOME"), *home = SDL_getenv("HOME");
    // With neither variable set this gives "/.local/share/" and the name.
    return (data ? data : std::filesystem::path(home ? home : "/") / ".local/share") / std::filesystem::path(name);
}
std::filesystem::path PlayersProfile() { return PlayersFolder("splashvale"); }
std::filesystem::path PlayersCloud() { return PlayersFolder("splashvale-cloud"); }

std::filesystem::path AssetsFolder() {
    const SdlText folder(SDL_GetBasePath(), SDL_free);
    const std::filesystem::path beside = std::filesystem::path(folder ? folder.get() : ".") / "assets";
    return std::filesystem::exists(beside) ? beside : SPLASHVALE_SOURCE_ASSETS;
}

Game::Game(const GameOptions& options) : process(AssetsFolder()), _options(options) {
    AddInterface(process);
    // Without a seed the generator is left as the process made it.
    if (options.seed) process.random.Seed(*options.seed);
    if (options.clock)
        process.clock.StartAt(options.clock->at, options.clock->zone);
    else
        process.clock.FollowMachine();
}

Game::~Game() {
    if (!_isOver) process.application.Quitting.Raise();
}

void Game::ReadSaves() {
    const bool isRealTime = !_options.clock;
    AddSaves(process, _options.profile, isRealTime);
}

void Game::Begin() {
    // Whoever wants to handle failing saves can call ReadSaves before; they aren't read a second
    // time then.
    if (!process.container.Has<SaveStore>()) ReadSaves();
    // The services must exist before the lines below can fill in their settings, and all of that
    // must be done before the first scene loads.
    MakeServices(process.container, "config/Services");
    process.container.Get<LocalCloud>().folder = _options.cloud;
    process.container.Get<AppLinks>().launched = _options.link;
    if (_options.analytics) process.container.Get<AnalyticsConfig>().Address = *_options.analytics;
    if (_options.addTools) _options.addTools(process);
    process.scenes.tasks.Start("begin", process.scenes.life.Token(),
                               process.container.Get<SceneList>().Load(SceneIndices::Bootstrap, SceneMode::Single));
    // Otherwise the first step would measure its distance from an empty Instant and find a very
    // long sleep.
    _lastStep = process.clock.Now();
}

void Game::BeginInPark() {
    Begin();
    for (int steps = 0; process.container.Get<SceneList>().Active() != SceneIndices::Main; ++steps) {
        // A start that hangs ends with an exception instead of stepping forever.
        if (steps > LongestStart) throw std::runtime_error("no park begins");
        Step();
    }
}

// A computer that sleeps says nothing before: the game was paused since its last step.
void Game::NoticeSleep() {
    static constexpr std::chrono::minutes LongestStep{5};
    const Instant now = process.clock.Now();
    // The time of this step is stored even while paused, so the next call measures from here.
    const auto slept = now - std::exchange(_lastStep, now);
    if (_isPaused || slept <= LongestStep) return;
    // The clock goes back so that the pause is announced at the time of the last step. If that was
    // at 10:00 and it is 12:00 now, listeners hear of a pause at 10:00 and of its end at 12:00.
    process.clock.Shift(-slept);
    process.application.Paused.Raise(true);
    process.clock.Shift(slept);
    process.application.Paused.Raise(false);
}

void Game::Step() {
    NoticeSleep();
    if (!_isPaused) return process.scenes.Step();
    if (!_options.clock) return; // the machine's own goes on by itself
    const auto after = [](std::int64_t steps) {
        return std::chrono::microseconds(steps * 1'000'000 / Clock::StepsPerSecond);
    };
    // A step isn't a whole number of microseconds, so the difference of two rounded totals is
    // added: 16666, 16667, 16667. Sixty steps make exactly a second, where 60 * 16666 would lose
    // 40 microseconds.
    process.clock.Shift(after(_pausedSteps + 1) - after(_pausedSteps));
    ++_pausedSteps;
}

void Game::Pause() {
    NoticeSleep(); // the window may be hidden before it falls asleep, and tell that afterwards
    // A second call raises nothing, so listeners get one pause for one resume.
    if (std::exchange(_isPaused, true)) return;
    process.application.Paused.Raise(true);
}

void Game::Resume() {
    if (!std::exchange(_isPaused, false)) return;
    // The time spent in the pause has been announced as such and must not count as sleep at the
    // next step. This comes before the event, so that listeners find the game in order.
    _lastStep = process.clock.Now();
    process.application.Paused.Raise(false);
}

void Game::Quit() {
    if (!std::exchange(_isOver, true)) process.application.Quitting.Raise();
}
