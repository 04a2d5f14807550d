#pragma once
#include <boost/describe/class.hpp>

#include "candyshop/difficulty/DifficultySavedData.h"
#include "config/prices/IBalanceConfig.h"

struct EventBalanceSettings {
    double _candyShopPriceCoefficient = 1;         // steepness of the upgrade prices
    double _candyShopUnlockPrice = 20;             // money for the first station
    double _candyShopUnlockPriceCoefficient = 800; // from station to station
};
BOOST_DESCRIBE_STRUCT(EventBalanceSettings, (),
                      (_candyShopPriceCoefficient, _candyShopUnlockPrice, _candyShopUnlockPriceCoefficient))

class EventDifficultyUpgradeMultiplier : public ILevelUpgradeMultiplier, public IPriceMultiplier {
public:
    explicit EventDifficultyUpgradeMultiplier(Difficulty difficulty = Difficulty::None) : _difficulty(difficulty) {}
    double GetUpgradeMultiplier() const override { return GetMultiplier(); }
    double GetPriceMultiplier() const override { return GetMultiplier(); }
    double GetMultiplier() const { return ::GetPriceMultiplier(_difficulty); }

private:
    Difficulty _difficulty;
};

class EventUpgradeValueConfig : public IPriceConfig {
public:
    void Construct(const IPriceMultiplier& priceMultiplier, const EventBalanceSettings& settings);
    double GetUpgradePrice(int stationIndex, int currentLevel, int levelIndex) const override;
    double GetPriceByCustomX(double level, int stationIndex) const; // for a level in between

private:
    double GetPriceRaw(int stationIndex, int currentLevel) const;
    const IPriceMultiplier* _priceMultiplier = nullptr;
    EventBalanceSettings _settings;
};

class EventIncomeValueConfig : public IIncomeConfig {
public:
    double GetRawProfit(int stationIndex, int currentLevel) const override;
};

class EventBuildingBalanceConfig : public IBuildingBalanceConfig {
public:
    EventUpgradeValueConfig _eventUpgradeValueConfig;
    EventIncomeValueConfig _eventIncomeValueConfig;
    const IPriceConfig& PriceValueConfig() const override { return _eventUpgradeValueConfig; }
    const IIncomeConfig& IncomeValueConfig() const override { return _eventIncomeValueConfig; }
};

// Prices and incomes of the candy event's park: steeper than the others', and by the difficulty that was chosen.
class EventBalanceConfig : public IBalanceConfig {
public:
    void Construct(const MRemoteConfig& remoteConfig, bool useMeta, const GameConfig& gameConfig) override;
    const IBuildingBalanceConfig& GetValueConfig(StationType) const override { return _eventBuildingBalanceConfig; }
    const ILevelUpgradeMultiplier& LevelUpgradeMultiplier() const override { return _eventDifficultyUpgradeMultiplier; }

private:
    EventBuildingBalanceConfig _eventBuildingBalanceConfig;
    EventDifficultyUpgradeMultiplier _eventDifficultyUpgradeMultiplier;
};
