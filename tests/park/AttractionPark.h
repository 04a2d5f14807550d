#pragma once
#include <gtest/gtest.h>

#include "support/TestPark.h"

// A park with one attraction behind its reception, which all visitors want.
struct AttractionPark : testing::Test, TestPark {
    BuildingInfo& BuildFor(int visitors, const Plan& attraction, float seconds = 4) { // of a visit
        stats.VisitorAmount.Set(visitors);
        config._stationSequence.push_back(attraction.type);
        config.LevelChains = {LevelChain{{attraction.type}}};
        for (auto& upgrades : config._buildingsUpgradesConfig)
            if (upgrades.StationType == attraction.type) upgrades.Config._processingDuration = seconds;
        Build({.type = StationType::Reception, .at = {0, 0, -20}});
        return Build(attraction);
    }
};
