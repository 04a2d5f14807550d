#pragma once
#include <boost/describe/class.hpp>
#include <vector>

class ContentCheck;

// An exponential price curve: C + A * e^(B * x)
struct BalanceValues {
    double A = 1, B = 1, C = 1;
    double At(double x) const;
};
BOOST_DESCRIBE_STRUCT(BalanceValues, (), (A, B, C))

// A number for each level: a list for the first ones, then one curve after another, rounded half to even.
struct LevelValues {
    struct Curve : BalanceValues {
        int From = 0; // this level
    };
    std::vector<double> First;
    std::vector<Curve> Then;
    double At(int level) const;
    void CheckSettings(const ContentCheck&) const;
};
BOOST_DESCRIBE_STRUCT(LevelValues::Curve, (BalanceValues), (From))
BOOST_DESCRIBE_STRUCT(LevelValues, (), (First, Then))

struct BuildingPrices {
    LevelValues Upgrades; // from each level to the next
    LevelValues Incomes;  // of one service
};
BOOST_DESCRIBE_STRUCT(BuildingPrices, (), (Upgrades, Incomes))

// By how much each next building costs and earns more than the one before it.
struct StationCoefficients {
    double Unlock = 1, Upgrade = 1, Profit = 1;
};
BOOST_DESCRIBE_STRUCT(StationCoefficients, (), (Unlock, Upgrade, Profit))

// What buildings cost and earn in the parks: assets/config/Prices.json tells what each number means.
struct Prices {
    BuildingPrices Reception, Second, Others;
    double Unlock = 0;
    StationCoefficients Stations, ThirdStation;
    float EasiestShare = 1; // single precision, as the prices that players know were made with it
    int EasyLevels = 1;
    BalanceValues Parks;
    double Meta = 1;
};
BOOST_DESCRIBE_STRUCT(Prices, (),
                      (Reception, Second, Others, Unlock, Stations, ThirdStation, EasiestShare, EasyLevels, Parks,
                       Meta))
