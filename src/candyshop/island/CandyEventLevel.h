/*
 * Extends Level with the claw machine that the staff gather at, and with the movement module whose
 * speed is set on waking.
 */
#pragma once
#include "park/levels/Level.h"

class CandyMachineLevelInfo;
class RunningLevel;
class WaterIntoGroundEventMovementModule;

// The island of the candy event.
class CandyEventLevel : public Level {
public:
    using Super = Level;
    Ref<CandyMachineLevelInfo> _candyMachineLevel; // the claw machine
    Ref<WaterIntoGroundEventMovementModule> _module;

    void Wake() override;

    // Nothing is checked here, so the machine must be set before this is called.
    CandyMachineLevelInfo& CandyMachineLevel() const { return *_candyMachineLevel; }

private:
    friend Container;
    struct Needs {
        const RunningLevel& runningLevel;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CandyEventLevel, (Level), (_candyMachineLevel, _module))
