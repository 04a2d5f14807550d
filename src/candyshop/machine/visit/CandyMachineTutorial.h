#pragma once
#include <optional>

#include "park/buildings/marks/LockedBuildings.h"
#include "tutorials/QueuedTutorial.h"

class CandyMachineGameCycle;
class CandyMachineLevelInfo;
class CandyShopEvents;
class MCamera;
class MGame;
class MUI;
class PrefsManager;
class STutorial;
class Texts;

// The first time in the bay: the player's character explains the claw machine, the light falls on it, and the player
// plays a first visit. It is over when that is: who leaves before is taught again.
class CandyMachineTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> WaitForScreen();
    void StartTutorial() override;
    void ScrollCameraToMachine();
    void OnMachineTapped();
    void OnQuitted();
    CandyMachineLevelInfo& Machine() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MGame& mGame;
        const MCamera& mCamera;
        STutorial& sTutorial;
        CandyMachineGameCycle& candyMachineGameCycle;
        PrefsManager& prefsManager;
        Texts& texts;
        CandyShopEvents& candyShopEvents;
    };
    Given<Needs> _needs;
    std::optional<LockedBuildings> _locked; // nothing but the machine can be tapped
};
