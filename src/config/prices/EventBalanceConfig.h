#pragma once
#include <boost/describe/class.hpp>
#include <vector>

#include "config/prices/IBalanceConfig.h"

// e^(Steepness * level + Station * place + Start), by the building's place in the order
struct EventCurve {
    double Steepness = 0, Station = 0, Start = 0;
    double At(double level, int station, double steeper = 1) const;
};
BOOST_DESCRIBE_STRUCT(EventCurve, (), (Steepness, Station, Start))

// What buildings cost and earn in the candy event's park: assets/config/EventPrices.json tells what each number means.
struct EventPrices {
    std::vector<double> FirstStation;
    EventCurve Upgrades, Incomes;
    float FirstFactor = 1, LastFactor = 1; // single precision
};
BOOST_DESCRIBE_STRUCT(EventPrices, (), (FirstStation, Upgrades, Incomes, FirstFactor, LastFactor))

struct EventBalanceSettings {
    float _moduleSpeed = 1;                        // of guests who climb out of the water
    float _cameraZOffset = 0;                      // units that the first zone's view reaches further back
    float _receptionDur = 3;                       // seconds to take an order
    double _investorAdd = 600;                     // money that the investor gives on top
    float _investorMult = 1;                       // of all that he gives
    double _candyShopPriceCoefficient = 1;         // steepness of the upgrade prices
    double _candyShopUnlockPrice = 20;             // money for the first station
    double _candyShopUnlockPriceCoefficient = 800; // from station to station
    float _freePointLocalZ = 7.73f;                // where who climbed out has left its place, in units
};
BOOST_DESCRIBE_STRUCT(EventBalanceSettings, (),
                      (_moduleSpeed, _cameraZOffset, _receptionDur, _investorAdd, _investorMult,
                       _candyShopPriceCoefficient, _candyShopUnlockPrice, _candyShopUnlockPriceCoefficient,
                       _freePointLocalZ))

class EventDifficultyUpgradeMultiplier : public ILevelUpgradeMultiplier {
public:
    explicit EventDifficultyUpgradeMultiplier(double multiplier) : _multiplier(multiplier) {}
    double GetUpgradeMultiplier() const override { return _multiplier; }

private:
    const double _multiplier;
};

class EventUpgradeValueConfig : public IPriceConfig {
public:
    EventUpgradeValueConfig(const EventPrices& prices, const EventBalanceSettings& settings, double multiplier)
        : _prices(prices), _settings(settings), _multiplier(multiplier) {}
    double GetUpgradePrice(int stationIndex, int currentLevel, int levelIndex) const override;

private:
    double GetPriceRaw(int stationIndex, int currentLevel) const;
    const EventPrices& _prices;
    const EventBalanceSettings& _settings;
    const double _multiplier;
};

class EventIncomeValueConfig : public IIncomeConfig {
public:
    explicit EventIncomeValueConfig(const EventPrices& prices) : _prices(prices) {}
    double GetRawProfit(int stationIndex, int currentLevel) const override;

private:
    const EventPrices& _prices;
};

// Prices and incomes of the candy event's park: steeper than the others', and by the difficulty that was chosen, which
// multiplies the prices.
class EventBalanceConfig : public IBalanceConfig, public IBuildingBalanceConfig {
public:
    EventBalanceConfig(const EventPrices& prices, const EventBalanceSettings& settings, double difficulty)
        : _difficulty(difficulty),
          _upgradeValueConfig(prices, settings, _difficulty.GetUpgradeMultiplier()),
          _incomeValueConfig(prices) {}
    const IBuildingBalanceConfig& GetValueConfig(StationType) const override { return *this; }
    const ILevelUpgradeMultiplier& LevelUpgradeMultiplier() const override { return _difficulty; }
    const IPriceConfig& PriceValueConfig() const override { return _upgradeValueConfig; }
    const IIncomeConfig& IncomeValueConfig() const override { return _incomeValueConfig; }

private:
    const EventDifficultyUpgradeMultiplier _difficulty;
    const EventUpgradeValueConfig _upgradeValueConfig;
    const EventIncomeValueConfig _incomeValueConfig;
};
