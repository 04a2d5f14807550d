#pragma once
#include <vector>

#include "engine/scene/Ref.h"

class BuildingUI;
class Object;

// While it lives, none of the buildings can be tapped, nor shows its mark: something else in the park is meant.
class LockedBuildings {
public:
    explicit LockedBuildings(const Object& park);
    ~LockedBuildings();
    LockedBuildings(const LockedBuildings&) = delete;
    LockedBuildings& operator=(const LockedBuildings&) = delete;

private:
    std::vector<Ref<BuildingUI>> _locked;
};
