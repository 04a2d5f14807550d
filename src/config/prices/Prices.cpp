/*
 * Evaluates exponential price curves and the per-level values built on them, and rejects content
 * whose first 1000 levels aren't all above 0.
 */
#include "config/prices/Prices.h"

#include <cmath>

#include "engine/content/Read.h"

double BalanceValues::At(double x) const { return std::exp(B * x) * A + C; }

void LevelValues::CheckSettings(const ContentCheck&) const {
    static constexpr int Enough = 1000; // levels
    if (Then.empty()) throw ContentError("/Then", "needs a curve for all further levels");
    // Negated so that a NaN fails too.
    for (int level = 1; level <= Enough; ++level)
        if (!(At(level) > 0)) throw ContentError("", "level " + std::to_string(level) + " needs a value above 0");
}

double LevelValues::At(int level) const {
    const auto place = static_cast<std::size_t>(level) - 1;
    if (place < First.size()) return First[place];
    // The last entry that has begun wins, so Then must be sorted by From.
    const Curve* curve = &Then.at(0);
    for (const Curve& next : Then)
        if (next.From <= level) curve = &next;
    return std::nearbyint(curve->At(level));
}
