/*
 * Computes prices and raw profits from tables and exponential curves. The first two stations of a
 * park use the numbers set in the config, later ones the common curves written here. The result is
 * multiplied by coefficients of the station and, for prices, of the park; a fixed offset comes
 * last. Construct must be called before a price is asked for, as the park coefficients are reached
 * through a pointer that is null until then.
 */
#include "config/prices/BuildingValueConfig.h"

#include <cmath>
#include <iterator>

#include "config/prices/StationCoefficientConfig.h"

namespace {

constexpr double UnlockPrice = 6;
constexpr double MetaPriceCoefficient = 1.05;

// The common curves are tables at first, then one exponential, then another. Rounded half to even.
double Curve(double a, double b, double c, int level) { return std::nearbyint(std::exp(b * level) * a + c); }

// The level must be at least 1, as it indexes the table from 0: level 4 costs 6 and level 10 costs
// 16. Level 11 is the first on a curve, where 18.93 is rounded to 19.
double GetBaseUpgradePrice(int level) {
    constexpr double first[] = {3, 4, 5, 6, 7, 8, 9, 11, 13, 16};
    if (level <= static_cast<int>(std::size(first))) return first[level - 1];
    if (level < 38) return Curve(2.49954658482237, 0.18240807976403, 0.338856494135614, level);
    return Curve(2.50719072981747, 0.182236484780671, 0.426902987694588, level);
}

// Levels count from 1 here too. Level 10, for example, comes to 15.29 on the first curve and gives
// 15.
double GetBaseRawProfit(int level) {
    if (level <= 2) return level == 1 ? 6 : 7;
    if (level < 50) return Curve(7.64925203548536, 0.0763258031193956, -1.11689600795994, level);
    return Curve(7.32150266228174, 0.0770443228033232, 4.46559039271612, level);
}

// Levels that the list covers are read from it, so with three entries level 4 is the first on the
// curve. The curve's parameters are products: an A of 2 in k and 3 in m makes 6, and ones in m
// leave k as it is.
double GetMultipliedValue(int level, const std::vector<double>& first, const BalanceValues& k, const BalanceValues& m) {
    const auto place = static_cast<std::size_t>(level) - 1;
    return place < first.size() ? first[place] : Curve(k.A * m.A, k.B * m.B, k.C * m.C, level);
}

} // namespace

// Keeps the address, so the coefficients must outlive this object.
void UpgradeValueConfig::Construct(const LevelCoefficientConfig& levelCoefficientConfig, bool useMeta) {
    _levelCoefficientConfig = &levelCoefficientConfig;
    _allPriceCoef = useMeta ? MetaPriceCoefficient : 1;
}

double UpgradeValueConfig::GetUpgradePrice(int stationIndex, int currentLevel, int levelIndex) const {
    if (!_levelCoefficientConfig->UsesNewBalance()) return GetDefaultPrice(stationIndex, currentLevel, levelIndex);
    constexpr int parks = LevelCoefficientConfig::ParksInCycle;
    // The modifier multiplies the finished price, its offset included.
    return _levelCoefficientConfig->GetCycleModifier(levelIndex / parks) *
           GetDefaultPrice(stationIndex, currentLevel, levelIndex % parks);
}

double UpgradeValueConfig::GetDefaultPrice(int stationIndex, int currentLevel, int levelIndex) const {
    const double park = _levelCoefficientConfig->GetLevelCoefficient(levelIndex);
    const auto station = [&](CoefficientType type) {
        return StationCoefficientConfig::GetStationCoefficient(stationIndex, type, currentLevel);
    };
    // An unlock takes neither the meta coefficient nor the offset. With a park coefficient of 2
    // and a station coefficient of 1.5 it costs 2 * 6 * 1.5 = 18.
    if (currentLevel <= 0) return stationIndex <= 1 ? 0 : park * UnlockPrice * station(CoefficientType::Unlock);
    const double base = stationIndex > 1
                            ? GetBaseUpgradePrice(currentLevel)
                            : GetMultipliedValue(currentLevel, _firstPrices, _constPriceValue, _priceValue);
    // The offset is added after the multiplications, so here it is the same in each park and
    // station. A base of 16, a park of 2, a station of 1.5 and the meta coefficient 1.05 make
    // 50.4, and an offset of 10 brings it to 60.4.
    return base * park * station(CoefficientType::Upgrade) * _allPriceCoef + _startPriceOffset;
}

double IncomeValueConfig::GetRawProfit(int stationIndex, int currentLevel) const {
    // A building not yet unlocked earns nothing, not even the offset. This also keeps level 0 away
    // from the tables, which begin at level 1.
    if (currentLevel <= 0) return 0;
    const double base = stationIndex > 1
                            ? GetBaseRawProfit(currentLevel)
                            : GetMultipliedValue(currentLevel, _firstRawProfits, _constIncomeValue, _incomeValue);
    return base * StationCoefficientConfig::GetStationCoefficient(stationIndex, CoefficientType::Profit, currentLevel) +
           _startIncomeOffset;
}
