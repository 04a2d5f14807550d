#pragma once
#include "park/buildings/SStationBuilding.h"

// In the bay worktops open later than spots elsewhere: there are a thousand levels.
class SEventStationBuilding : public SStationBuilding {
protected:
    StageLevels Stages() const override { return {1, 10, 75, 200}; }
};
