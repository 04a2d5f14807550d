#pragma once

enum class CoefficientType { Upgrade = 0, Unlock = 1, Profit = 2 };

// By how much each next station of a park costs and earns more than the one before it.
struct StationCoefficientConfig {
    // Already raised to the power of the station's place; 1 for the first two.
    static double GetStationCoefficient(int stationIndex, CoefficientType type, int level);
};
