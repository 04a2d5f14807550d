#include "economy/money/Pay.h"

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"

bool Pay(LevelStats& stats, double cost) {
    const double price = DoubleConverter::GetRightRounded(cost), money = stats.Money.Get();
    if (money < price) return false;
    stats.Money.Notify(money - price);
    return true;
}
