/*
 * Listens to each registered building and keeps its tally in MGame, holding no number of its own.
 */
#pragma once
#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"

class MGame;

// Counts the buildings that have opened.
class SActiveStationsCounter : public BaseSystem<BuildingInfo> {
private:
    void OnInfoRegistered(BuildingInfo& building) override;
    friend Container;
    struct Needs {
        MGame& mGame;
    };
    Given<Needs> _needs;
};
