#include "economy/money/Pay.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"

bool Pay(LevelStats& stats, double cost) {
    const double money = stats.Money.Get();
    if (!DoubleConverter::Covers(money, cost)) return false;
    stats.Money.Notify(std::max(money - DoubleConverter::GetRightRounded(cost), 0.));
    return true;
}
