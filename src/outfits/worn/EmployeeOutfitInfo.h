#pragma once
#include "core/systems/BaseInfo.h"

// On a character, or above it, that wears what the player chose to wear.
class EmployeeOutfitInfo : public BaseInfo<EmployeeOutfitInfo> {
public:
    float _changesAfter = 0; // seconds: until a light hides how it changes
};
BOOST_DESCRIBE_STRUCT(EmployeeOutfitInfo, (), (_changesAfter))
