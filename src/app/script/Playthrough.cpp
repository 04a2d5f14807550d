/*
 * Runs the game in a process of its own and tells it over a pair of sockets what to do, so a crash
 * of the game doesn't end the script. Do handles starting, ending and what the device keeps; other
 * lines go through Tell, which waits for an answer to each. In the child, Live answers with '+'
 * and the game's time, or with '-' and what failed. The time is kept in the options, from which
 * the next start goes on. For both sides an empty message means that the other is gone.
 */
#include "app/script/Playthrough.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <iostream>
#include <stdexcept>

#include "app/game/GameWindow.h"
#include "app/script/ScriptPlayer.h"
#include "render/DriverLeaks.h"

namespace {
// 131072 bytes, the room for one message. Of a longer one recv would drop the rest.
constexpr std::size_t LongestLine = 1 << 17;
const std::string BeginWord = "begin", QuitWord = "quit";

void Send(int socket, const std::string& line) {
    // Without MSG_NOSIGNAL, writing to a game that is gone would end this process by a signal
    // instead of returning an error.
    if (send(socket, line.data(), line.size(), MSG_NOSIGNAL) < 0)
        throw std::runtime_error(std::string("the game can't be reached: ") + std::strerror(errno));
}

// Empty once the other side is gone.
std::string Receive(int socket) {
    std::string line(LongestLine, '\0');
    const ssize_t size = recv(socket, line.data(), line.size(), 0);
    line.resize(static_cast<std::size_t>(std::max<ssize_t>(size, 0)));
    return line;
}

bool IsOtherSideGone(int socket) {
    // No events are asked for, as poll reports a hang-up or an error anyway. So a line that waits
    // to be read doesn't count, and the 0 makes it return at once.
    pollfd end{socket, 0, 0};
    return poll(&end, 1, 0) > 0;
}

std::string FirstWord(const std::string& line) { return line.substr(0, line.find_first_of(" \t")); }
} // namespace

Playthrough::~Playthrough() { Kill(); }

void Playthrough::Do(const std::string& line) {
    const std::string command = FirstWord(line);
    if (command == "start") {
        if (_game) throw std::runtime_error("the game is running already");
        return Start();
    }
    if (command == "kill" || command == "quit") {
        if (!_game) throw std::runtime_error("the game isn't running");
        return command == "kill" ? Kill() : End();
    }
    if (command == "link" && !_game) {
        // "link abc" leaves "abc". The min is for a bare "link", where 5 would lie beyond its 4
        // letters and substr would throw. The child gets its copy of the options in the fork, so
        // the link can be cleared after the start.
        _options.link = line.substr(std::min(line.size(), command.size() + 1));
        Start();
        return _options.link.clear();
    }

    // The device keeps its state whatever becomes of the game.
    if (command == "size" || command == "service" || command == "remote" || command == "watch") _device.push_back(line);
    // Told at the next start only, while the lines in _device are repeated at each.
    if (command == "save" || (command == "random" && !_game)) _nextStart.push_back(line);
    if (command == "clock" && !_game) {
        if (!_options.clock) _options.clock = WallClock::OfMachine();
        _options.clock->at += ReadSpan(line.substr(std::min(line.size(), command.size() + 1)));
    }
    // "save" and "remote" wait for the next start even while a game runs; "size", "service" and
    // "watch" also go to the running one.
    if (command == "save" || command == "remote" || (!_game && ScriptPlayer::IsAboutTheDevice(command))) return;

    // The first line that needs a game starts it by itself. After that a missing game has ended,
    // and it takes `start` or `link` to get another.
    if (!_game && _hasStarted) throw std::runtime_error("the game isn't running; `start` it first");
    if (!_game) Start();
    Tell(line);
}

void Playthrough::Start() {
    // The fork copies what is still in the buffer, which would then be printed by both processes.
    std::cout.flush();
    int ends[2];
    // Packets keep their bounds, so one recv brings exactly one line or answer.
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends)) throw std::runtime_error(std::strerror(errno));
    const pid_t game = fork();
    if (game < 0) throw std::runtime_error(std::strerror(errno)); // never kept: killing -1 would end all processes
    if (game == 0) {
        // While the child held this end too, it would never notice that the parent is gone.
        close(ends[0]);
        close(STDIN_FILENO); // else its end would rewind a script that comes from a file
        // Gets the lowest free number, which is that of the standard input just closed.
        open("/dev/null", O_RDONLY);
        Live(ends[1]);
    }
    _game = game;
    // Likewise: with a copy left open here, Receive would wait forever for a game that has died.
    close(ends[1]);
    _socket = ends[0];
    _hasStarted = true;
    // Before "begin", so that the game begins with the state of its device.
    for (const std::string& line : _device) Tell(line);
    for (const std::string& line : std::exchange(_nextStart, {})) Tell(line);
    Tell(BeginWord);
    if (_options.seed) ++*_options.seed; // chance goes on, it doesn't repeat itself
}

void Playthrough::Tell(const std::string& line) {
    Send(_socket, line);
    const std::string answer = Receive(_socket);
    if (answer.empty()) {
        int status = 0;
        // Sets _game to 0 as the process is collected, so that no later Kill can hit another
        // process that got its number.
        waitpid(std::exchange(_game, 0), &status, 0);
        close(_socket);
        if (WIFSIGNALED(status))
            throw std::runtime_error(std::string("the game crashed: ") + strsignal(WTERMSIG(status)));
        if (WEXITSTATUS(status)) throw std::runtime_error("the game failed");
        // An end without an error is expected after "quit" alone.
        if (line != QuitWord) throw std::runtime_error("the game was closed");
        return;
    }
    const WallClock before = _options.clock.value_or(WallClock::OfMachine());
    // A failed line leaves both the game running and the clock as it was before.
    if (answer[0] != '+') throw std::runtime_error(answer.substr(1));
    _options.clock = {Instant(std::chrono::microseconds(std::stoll(answer.substr(1)))), before.zone};
}

void Playthrough::End() {
    if (_game) Tell(QuitWord);
}

void Playthrough::Kill() {
    if (!_game) return;
    kill(_game, SIGKILL);
    // Collects the killed process, which would otherwise stay as a zombie.
    waitpid(std::exchange(_game, 0), nullptr, 0);
    close(_socket);
}

// The game's own process.
void Playthrough::Live(int socket) const {
    int result = 0;
    std::cout << std::unitbuf; // answers come as they arise
    try {
        GameOptions options = _options;
        if (!options.clock) options.clock = WallClock::OfMachine();
        Game game(options);
        std::optional<GameWindow> window;
        if (_withWindow) window.emplace(game);
        std::optional<GameView> offScreen; // made for the first picture
        const auto step = [&] {
            // Killed while the game plays on? To ask in each step would take a third of all time.
            const bool asks = game.process.clock.Steps() % Clock::StepsPerSecond == 0;
            // The steps go on while a line is being played, when nobody reads from the socket to
            // see its end.
            if (asks && IsOtherSideGone(socket)) return game.Quit();
            window ? window->Step() : game.Step();
        };
        const auto shoot = [&](const std::string& file, bool withInterface) {
            const DriverLeaks driverLeaks;
            if (!window && !offScreen) offScreen.emplace(game.process, RenderQuality::Picture);
            (window ? window->View() : *offScreen).Shoot(withInterface).Save(file);
        };
        ScriptPlayer player(game, std::cout, step, shoot);
        while (!game.IsOver()) {
            const std::string line = Receive(socket);
            if (line.empty()) break; // whoever told it what to do is gone
            try {
                if (line == QuitWord)
                    game.Quit();
                else if (line == BeginWord)
                    game.Begin();
                else
                    player.Do(line);
            } catch (const std::exception& failure) {
                // A line that fails is answered, and the game stays ready for the next. Only what
                // goes wrong outside of a line gets to the outer catch and ends the process with
                // 1.
                Send(socket, '-' + std::string(failure.what()));
                continue;
            }
            // A game that is over gives no answer: its exit closes the socket, and Tell then asks
            // for its status.
            if (!game.IsOver()) Send(socket, '+' + std::to_string(game.process.clock.Now().time_since_epoch().count()));
        }
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << '\n';
        result = 1;
    }
    // Must not return, or the child would go on in Start as if it were the parent.
    std::exit(result);
}
