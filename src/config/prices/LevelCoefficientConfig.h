#pragma once
#include <boost/describe/class.hpp>
#include <optional>
#include <string>
#include <vector>

#include "config/prices/IBalanceConfig.h"
#include "config/prices/Prices.h"

class GameStats;
class MRemoteConfig;

// Softens the prices of later parks: from park `Level` on, two parks count as one.
struct LateBalanceFixData {
    int Level = 0;
    float IncomeCoefficient = 0;
};
BOOST_DESCRIBE_STRUCT(LateBalanceFixData, (), (Level, IncomeCoefficient))

// With the new balance prices grow each time around the five parks: 1, then the modifiers, then on along the line
// through the last two. An empty list stays 1, one entry stays as it is.
class CycleModifiers {
public:
    CycleModifiers() = default;
    explicit CycleModifiers(const std::string& list); // "1.5;2"
    double Of(int cycle) const;

private:
    std::vector<double> _modifiers;
};

// How much dearer a park is than the first.
class LevelCoefficientConfig : public ILevelUpgradeMultiplier {
public:
    static constexpr int ParksInCycle = 5;

    LevelCoefficientConfig(const BalanceValues& parks, const MRemoteConfig& remotes, const GameStats& gameStats);

    bool UsesNewBalance() const { return _useNewBalance; }
    double GetCycleModifier(int cycle) const { return _modifiers.Of(cycle); }
    double GetLevelCoefficient(int levelIndex) const;
    int ConvertIndex(int levelIndex) const;
    double GetUpgradeMultiplier() const override;
    const LateBalanceFixData* LateBalanceFix() const; // from its park on

private:
    const GameStats& _gameStats;
    BalanceValues _curve;
    bool _isActive = false, _useNewBalance = false;
    CycleModifiers _modifiers;
    std::optional<LateBalanceFixData> _fixData;
};
