#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <ostream>
#include <string>

#include "app/script/CoveredSights.h"
#include "app/script/Finger.h"
#include "engine/frame/CancelToken.h"

class Game;
class SensiblePlayer;

// Plays the game as a player does, a line at a time: through the touches of a finger, and with the eyes of one.
class ScriptPlayer {
public:
    using Shooting = std::function<void(const std::string& file, bool withInterface)>;

    // `step` moves the game on by 1/60 s, `shoot` saves a picture of this moment.
    ScriptPlayer(Game& game, std::ostream& answers, std::function<void()> step, Shooting shoot);
    ~ScriptPlayer();

    void Do(const std::string& line); // throws with what went wrong

    static bool IsAboutTheDevice(const std::string& command); // and so can come before the game has begun
    static const char* Help();

private:
    void AddObserving(); // the commands, by what they are about
    void AddTouching();
    void AddDevice();

    void Film();
    void Watch();
    void Pass(double seconds);
    void Play(double seconds, bool goesOn);
    void Until(const std::string& condition);
    void Look();
    void Print(std::string questions);
    std::string Ask(const std::string& question); // waits for the park when only that knows
    Vec2 PlaceOf(const std::string& what);        // a name or X Y; from 0 to 1
    void LayOut(const std::string& button);
    void SetSize(const std::string& numbers);
    static bool Holds(const std::string& value, const std::string& relation, const std::string& wanted);

    Game& _game;
    std::ostream& _answers;
    std::function<void()> _step;
    Shooting _shoot;
    Finger _finger;
    std::unique_ptr<SensiblePlayer> _buyer; // for the park that runs
    bool _goesOn = false;                   // it leaves a finished park
    CancelToken _parkToken;
    std::map<std::string, std::function<void(const std::string& rest)>> _commands;
    std::filesystem::path _filmFolder;
    long long _filmStep = 0, _filmedSteps = 0; // 0: no film
    std::filesystem::path _watchFolder;
    std::optional<CoveredSights> _coveredSights; // while it looks for them
};
