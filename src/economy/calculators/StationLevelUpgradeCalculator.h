#pragma once
#include <utility>
#include <vector>

#include "config/stations/StationType.h"

class GameConfig;
class Random;
struct ChangeStationProfit;
struct IBalanceConfig;
struct IBuildingBalanceConfig;

struct UpgradeData {
    std::vector<std::pair<double, float>> Values; // price and factor of each proposed upgrade
};

// For authors of a park: proposes at which prices a station's profit should be raised, so that its next level never
// takes too long to pay from its own income. `benchmarks upgrades` shows what it says.
class StationLevelUpgradeCalculator {
public:
    // Logarithms of a level's price in services of its station: where the first upgrade is due, and all others.
    static inline const std::vector<double> BaseThresholdDifficulties = {4.25, 6};

    StationLevelUpgradeCalculator(const GameConfig& gameConfig, const IBalanceConfig& balance, Random& random)
        : _gameConfig(gameConfig), _balance(balance), _random(random) {}

    bool IncludeHandheldMultiplier = true; // upgrades that the park has already count

    UpgradeData CalculateData(int levelIndex, int stationIndex, const std::vector<double>& thresholdDifficulties,
                              StationType stationType, const std::vector<const ChangeStationProfit*>& leftUpgrades);

    static float GetHandwrittenMultiplier(const std::vector<const ChangeStationProfit*>& upgrades,
                                          StationType stationType, double currentCost);
    static double GetLevelUpgradeCoefficient(int caseIndex);
    static double Lerp(double a, double b, double t) { return b * t + (1 - t) * a; }

private:
    double GetDifficulty(const IBuildingBalanceConfig& config, int stationIndex, int level, int levelIndex,
                         double profitMultiplier) const;

    const GameConfig& _gameConfig;
    const IBalanceConfig& _balance;
    Random& _random;
};

// Numbers by which the stations of the candy event's park were tuned.
struct EventStationLevelUpgradeCalculator {
    std::vector<double> _multipliers = {10, 20, 50, 100}, _lastMultipliers = {1, 2, 3};
    std::vector<double> _customProfitX = {358.88, 539.3, 698.65, 929.92};
    std::vector<double> _speedCoefficients = {2, 2, 1.5}, _customSpeedX = {158.1521398, 439.4945526, 800.2004693};
};
