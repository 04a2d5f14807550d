#pragma once
#include <sys/types.h>

#include <string>
#include <vector>

#include "app/game/Game.h"

// Plays a script. The game lives in a process of its own, so that it can be killed as by a crash and started again on
// the same profile; what belongs to the device and the world outside stays as it was.
class Playthrough {
public:
    Playthrough(const GameOptions& options, bool withWindow) : _options(options), _withWindow(withWindow) {}
    Playthrough(const Playthrough&) = delete;
    ~Playthrough(); // kills a game that still runs

    void Do(const std::string& line); // throws with what went wrong; the game starts with the first line that needs it
    void End();                       // closes the game as a player would

private:
    void Start();
    void Kill();
    void Tell(const std::string& line); // to the running game, and waits until it is done
    [[noreturn]] void Live(int socket) const;

    GameOptions _options; // the seed and the clock are those of the next start
    bool _withWindow;
    pid_t _game = 0;
    int _socket = -1;
    bool _hasStarted = false;
    std::vector<std::string> _device;    // lines that every start repeats
    std::vector<std::string> _nextStart; // lines that only the next one needs
};
