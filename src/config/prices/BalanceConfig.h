#pragma once
#include "config/prices/BuildingValueConfig.h"

// Prices and incomes of the parks.
class BalanceConfig : public IBalanceConfig {
public:
    BuildingValueConfig _receptionConfig;
    BuildingValueConfig _buildingStatsConfig; // of every other station

    void Construct(const MRemoteConfig& remoteConfig, bool useMeta, const GameConfig& gameConfig) override;
    const BuildingValueConfig& GetValueConfig(StationType stationType) const override {
        return stationType == StationType::Reception ? _receptionConfig : _buildingStatsConfig;
    }
    const LevelCoefficientConfig& LevelUpgradeMultiplier() const override { return _levelCoefficientConfig; }

private:
    LevelCoefficientConfig _levelCoefficientConfig;
};
BOOST_DESCRIBE_STRUCT(BalanceConfig, (), (_receptionConfig, _buildingStatsConfig))
