#include "config/prices/BalanceConfig.h"

#include "config/GameConfig.h"

void BalanceConfig::Construct(const MRemoteConfig& remoteConfig, bool useMeta, const GameConfig& gameConfig) {
    _levelCoefficientConfig.Construct(remoteConfig, gameConfig.Stats());
    for (BuildingValueConfig* config : {&_receptionConfig, &_buildingStatsConfig})
        config->_upgradeValueConfig.Construct(_levelCoefficientConfig, useMeta);
}
