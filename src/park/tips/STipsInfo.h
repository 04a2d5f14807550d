/*
 * Declares the system that fills and empties tip jars.
 */
#pragma once
#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"
#include "park/tips/TipsInfo.h"

class LevelStatsLoadSaver;
class MIncome;
class Random;
struct GlobalBuffStats;
struct LevelStats;

// Puts tips into the jars, and what was collected into the park's money.
class STipsInfo : public BaseSystem<TipsInfo, BuildingInfo> {
    // The overload for jars; BuildingInfo gets none here, as CalculateTip reads the buildings
    // through All when a tip is due.
    void OnInfoRegistered(TipsInfo& info) override;
    void TryAddTip(TipsInfo& info) const;
    double CalculateTip() const;
    void TryToCollectTip(TipsInfo& info) const;

    friend Container;
    struct Needs {
        const MIncome& mIncome;
        LevelStats& levelStats;
        LevelStatsLoadSaver& levelStatsLoadSaver;
        const GlobalBuffStats& globalBuffStats;
        Random& random;
    };
    Given<Needs> _needs;
};
