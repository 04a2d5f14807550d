#pragma once
#include "tutorials/street/StreetTutorial.h"

class IdleRunningAccelerationButton;
class MIdleRunning;

// The first run: onto the road, dash by dash, and in to the Big Fish.
class IdleRunningTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    const char* Key() const override { return "IdleRunningTutorial_IsEnded"; }
    void Prepare() override;
    Task<> Teach() override;
    Task<> TeachDashes(MIdleRunning& running);
    Task<> ShowAgain(IdleRunningAccelerationButton& button);
};
