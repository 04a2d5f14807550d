#pragma once
#include <gtest/gtest.h>

#include "engine/motion/ShownMotion.h"
#include "engine/motion/Tweens.h"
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
    // As a picture of it would: some things only move for that.
    void LookAtPark() const {
        scene->container.Get<Tweens>().Show();
        for (ShownMotion* motion : scene->All<ShownMotion>()) motion->Show(Now());
    }
};
