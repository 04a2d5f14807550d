#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>

#include "app/WallClock.h"
#include "core/Process.h"

struct GameOptions {
    std::filesystem::path profile; // where the game keeps its data
    std::optional<std::uint64_t> seed;
    std::optional<WallClock> clock; // moves on with the steps; without it the game follows the machine's clock
    std::optional<std::string> analytics = {};   // the address of another server for events
    std::filesystem::path cloud = {};            // the folder of copies that devices exchange; without it there is none
    std::string link = {};                       // that the player followed to start the game
    std::function<void(Process&)> addTools = {}; // what developers have beside the game
};

std::filesystem::path PlayersProfile(); // of whoever uses this device; made when it isn't there, if it can be
std::filesystem::path PlayersCloud();   // likewise
std::filesystem::path AssetsFolder();   // beside the program, or that of the sources it was built from

// The whole game, with a window or without: what exists once, and the scenes that come and go.
class Game {
public:
    explicit Game(const GameOptions& options);
    ~Game();

    Process process;

    void ReadSaves();   // throws when they are in use, or can't be kept
    void Begin();       // reads them if they aren't yet, and opens the first scene
    void BeginInPark(); // and goes on until the player can play
    void Step();        // 1/60 s; while paused only the wall clock moves on

    void Pause();
    void Resume();
    void Quit();
    bool IsPaused() const { return _isPaused; }
    bool IsOver() const { return _isOver; }

    const std::filesystem::path& Profile() const { return _options.profile; }

private:
    void NoticeSleep();

    GameOptions _options;
    bool _isPaused = false, _isOver = false;
    Instant _lastStep{}; // when it began
    std::int64_t _pausedSteps = 0;
};
