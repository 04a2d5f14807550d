#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Plays the first park to its end, with a player who buys what pays, and compares it with its plan.
class Pace {
public:
    enum class Player {
        WithoutAds, // without the two boosted minutes, too, that each new player is given
        Typical,    // for whom the boost runs a third of the time
    };
    struct Milestone {
        std::string name;
        double planned;      // minutes
        double tolerance;    // share of that
        double reached = -1; // minutes; below 0: never

        bool IsInTime() const;
    };

    // Prints the income of some minutes and when each quest was done, when asked to.
    static std::vector<Milestone> Play(Player player, std::uint64_t seed, bool tellsMore = false);
    static std::string Describe(const Milestone& milestone); // "Tubes after 3.0 minutes, planned 3.0"
};
