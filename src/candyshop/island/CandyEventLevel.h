#pragma once
#include "park/levels/Level.h"

class CandyMachineLevelInfo;

// The island of the candy event.
class CandyEventLevel : public Level {
public:
    using Super = Level;
    Ref<CandyMachineLevelInfo> _candyMachineLevel; // the claw machine

    CandyMachineLevelInfo& CandyMachineLevel() const { return *_candyMachineLevel; }
};
BOOST_DESCRIBE_STRUCT(CandyEventLevel, (Level), (_candyMachineLevel))
