#pragma once
#include <vector>

#include "engine/scene/Ref.h"
#include "tutorials/QueuedTutorial.h"

class BuildingUI;
class CandyMachineGameCycle;
class CandyMachineLevelInfo;
class MAnalytics;
class MCamera;
class MGame;
class MUI;
class PrefsManager;
class Texts;

// The first time in the bay: the player's character explains the claw machine, the light falls on it, and the player
// plays a first visit. It is over when that is.
class CandyMachineTutorial : public QueuedTutorial {
public:
    CandyMachineTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui, MGame& game,
                         const MCamera& camera, CandyMachineGameCycle& cycle, PrefsManager& prefs, Texts& texts,
                         MAnalytics& analytics);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> WaitForScreen();
    void StartTutorial() override;
    void LockBuildings(); // nothing but the machine can be tapped
    void UnlockBuildings();
    void ScrollCameraToMachine();
    void OnMachineTapped();
    void OnQuitted();
    CandyMachineLevelInfo& Machine() const;

    MUI& _ui;
    MGame& _game;
    const MCamera& _camera;
    CandyMachineGameCycle& _cycle;
    PrefsManager& _prefs;
    Texts& _texts;
    MAnalytics& _analytics;
    std::vector<Ref<BuildingUI>> _locked;
};
