#pragma once
#include "core/systems/BaseInfo.h"

// On a character, or above it, that wears what the player chose to wear.
class EmployeeOutfitInfo : public BaseInfo<EmployeeOutfitInfo> {};
