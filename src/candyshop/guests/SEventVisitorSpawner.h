#pragma once
#include "park/visitors/spawning/SVisitorSpawner.h"

// Spawns the guests of the bay, so that it is always full. Its first counter is always open: guests come from the
// beginning on.
class SEventVisitorSpawner : public SVisitorSpawner {
private:
    void OnInfoRegistered(BuildingInfo& building) override;
    Task<> Begin() override;

    bool _hasBegun = false;
};
