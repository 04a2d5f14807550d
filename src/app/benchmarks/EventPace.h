#pragma once
#include <cstdint>
#include <ostream>
#include <string>
#include <vector>

// How far a player who never pays gets in each live event, on the road through the parks.
class EventPace {
public:
    struct Played {
        std::string event;
        int done = 0, all = 0; // quests, or steps
        double days = 0;       // that it lasted
        double finished = -1;  // days since it began; below 0: not in time

        bool IsFinished() const { return finished >= 0; }
    };

    // Comes for eight minutes four times a day, and watches an ad for a third of its income and three in two days for
    // ice cream. Events come at other points of the road for who begins on another day. Each is told once it is over.
    static std::vector<Played> Play(std::uint64_t seed, int firstDay, std::ostream& story);
    static std::string Describe(const Played& played); // "challenge: 10 of 10, on day 2.3 of 3"
};
