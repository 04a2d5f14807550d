#pragma once
#include "core/systems/BaseSystem.h"
#include "park/buildings/BuildingInfo.h"

class MGame;

// Counts the buildings that have opened.
class SActiveStationsCounter : public BaseSystem<BuildingInfo> {
public:
    void Construct(MGame& game) { _mGame = &game; }
    static constexpr auto Inject = &SActiveStationsCounter::Construct;

private:
    void OnInfoRegistered(BuildingInfo& building) override;
    MGame* _mGame = nullptr;
};
