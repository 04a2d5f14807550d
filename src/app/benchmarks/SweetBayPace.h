#pragma once
#include <cstdint>
#include <ostream>

#include "app/benchmarks/Pace.h"
#include "candyshop/difficulty/DifficultySavedData.h"

// Plays a week in the candy event's park, as somebody who never pays and watches no ads: eight minutes four times a
// day. Milestones are in minutes played.
class SweetBayPace {
public:
    static Pace::Played Play(Difficulty difficulty, std::uint64_t seed, std::ostream* story = nullptr);
};
