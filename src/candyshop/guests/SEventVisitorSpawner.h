#pragma once
#include "park/visitors/SVisitorSpawner.h"

// Keeps the bay full. Its first counter is always open: guests come from the beginning on.
class SEventVisitorSpawner : public SVisitorSpawner {
private:
    void OnInfoRegistered(BuildingInfo& building) override;
    Task<> Begin() override;

    bool _hasBegun = false;
};
