#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Plays the first park to its end, with a player who buys what pays, and compares it with its plan. That is made for
// who watches no ads.
class Pace {
public:
    struct Milestone {
        std::string name;
        double planned;      // minutes
        double tolerance;    // share of that
        double reached = -1; // minutes; below 0: never

        bool IsInTime() const;
    };

    // Prints the income of some minutes and when each quest was done, when asked to.
    static std::vector<Milestone> Play(std::uint64_t seed, bool tellsMore = false, bool usesBoosts = false);
    static std::string Describe(const Milestone& milestone); // "Tubes after 3.0 minutes, planned 3.0"
};
