#pragma once
#include "saves/PrefKey.h"
#include "tutorials/street/StreetTutorial.h"

class IdleRunningAccelerationButton;
class IdleRunningScreen;
class MIdleRunning;

// The first run: onto the road, dash by dash, and in to the Big Fish.
class IdleRunningTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    static inline const PrefKey<int> EndedKey{"IdleRunningTutorial_IsEnded"};
    std::string_view Key() const override { return EndedKey; }
    CityObjectData* Opens() const override;
    Task<> Teach() override;
    Task<> TeachDashes(MIdleRunning& running);
    Task<> TellOnRoad() const;
    static void HoldOnRoad(IdleRunningScreen& screen);
    Task<> ShowAgain(IdleRunningAccelerationButton& button);
};
