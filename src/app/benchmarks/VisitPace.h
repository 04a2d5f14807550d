#pragma once
#include <cstdint>
#include <ostream>
#include <vector>

// What short visits bring on the road through the parks: eight minutes three times a day, without ads.
class VisitPace {
public:
    static constexpr int Minutes = 8, LastMinutes = 3;
    struct Visit {
        double lastNews = 0; // minutes after it began: a ride, place, zone, park, star or finished quest

        bool EndsWell() const { return lastNews >= Minutes - LastMinutes; }
    };

    static std::vector<Visit> Play(std::uint64_t seed, std::ostream& story); // for three weeks
};
