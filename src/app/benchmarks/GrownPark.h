#pragma once
#include <cstdint>
#include <memory>

#include "app/PassingProfile.h"

class Game;
class Level;

// A park, the first one unless told otherwise, with every building at the top and many visitors, on a profile of its
// own, for measuring and long runs.
class GrownPark {
public:
    static constexpr int SweetBay = -1; // in place of a number: the candy event's park, on the first day of its week

    GrownPark(std::uint64_t seed, int visitors, int levelNumber = 0);
    ~GrownPark();

    std::unique_ptr<Game> game;

    void Start(); // again, on what is saved; a game that still runs ends as by a crash
    void Run(double seconds);
    Level& CurrentLevel() const;
    void LookFromAfar();             // once all has been seen that is new
    void Invite(int visitors) const; // so many more, and somebody to serve them
    void SpendTokens() const;        // in the bay: else all employees wait for the player at the claw machine

private:
    void Grow();

    std::uint64_t _seed;
    bool _isSweetBay;
    PassingProfile _profile;
    int _starts = 0;
};
