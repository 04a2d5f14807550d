#include "config/prices/Prices.h"

#include <cmath>

double BalanceValues::At(double x) const { return std::exp(B * x) * A + C; }

double LevelValues::At(int level) const {
    const auto place = static_cast<std::size_t>(level) - 1;
    if (place < First.size()) return First[place];
    const Curve* curve = &Then.at(0);
    for (const Curve& next : Then)
        if (next.From <= level) curve = &next;
    return std::nearbyint(curve->At(level));
}
