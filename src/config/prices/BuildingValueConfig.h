#pragma once
#include <boost/describe/class.hpp>
#include <vector>

#include "config/prices/LevelCoefficientConfig.h"

// Of a curve C + A * e^(B * level).
struct BalanceValues {
    double A = 1, B = 1, C = 1;
};
BOOST_DESCRIBE_STRUCT(BalanceValues, (), (A, B, C))

// The first two stations of a park read the tables and curves that are set here, all others the common curves.
class UpgradeValueConfig : public IPriceConfig {
public:
    std::vector<double> _firstPrices;            // of levels 1, 2, ...; then the curve
    BalanceValues _constPriceValue, _priceValue; // multiplied with each other
    int _startPriceOffset = 0;                   // money, added to every upgrade

    void Construct(const LevelCoefficientConfig& levelCoefficientConfig, bool useMeta);
    double GetUpgradePrice(int stationIndex, int currentLevel, int levelIndex) const override;

private:
    double GetDefaultPrice(int stationIndex, int currentLevel, int levelIndex) const;

    const LevelCoefficientConfig* _levelCoefficientConfig = nullptr;
    double _allPriceCoef = 1;
};
BOOST_DESCRIBE_STRUCT(UpgradeValueConfig, (), (_firstPrices, _constPriceValue, _priceValue, _startPriceOffset))

class IncomeValueConfig : public IIncomeConfig {
public:
    std::vector<double> _firstRawProfits;
    BalanceValues _constIncomeValue, _incomeValue;
    int _startIncomeOffset = 0; // money, added to every service

    double GetRawProfit(int stationIndex, int currentLevel) const override;
};
BOOST_DESCRIBE_STRUCT(IncomeValueConfig, (), (_firstRawProfits, _constIncomeValue, _incomeValue, _startIncomeOffset))

class BuildingValueConfig : public IBuildingBalanceConfig {
public:
    UpgradeValueConfig _upgradeValueConfig;
    ::IncomeValueConfig _incomeValueConfig;

    const UpgradeValueConfig& PriceValueConfig() const override { return _upgradeValueConfig; }
    const ::IncomeValueConfig& IncomeValueConfig() const override { return _incomeValueConfig; }
};
BOOST_DESCRIBE_STRUCT(BuildingValueConfig, (), (_upgradeValueConfig, _incomeValueConfig))
