#pragma once
#include "core/systems/BaseSystem.h"
#include "park/employees/EmployeeInfo.h"

class DialogueBubbleController;
class MLevelUpgrades;
class MUI;
class Random;
class Texts;
struct LevelStats;

// An employee without work says now and then that more guests would be welcome, while upgrades that bring some could be
// paid, but wait for ideas from Wharf Street.
class SMoreVisitorsDialogue : public BaseSystem<EmployeeInfo>, public ISystemWithUpdate {
private:
    void OnInfoRegistered(EmployeeInfo& info) override;
    void OnSystemDisable() override { _isSpeaking = false; }
    void OnUpdate(float dt) override;
    Task<> OnEmployeeStateChanged(Ref<EmployeeInfo> info);
    void TryShowDialogue();
    int CountLockedUpgrades() const; // that could be paid now
    Task<> Speak(Ref<EmployeeInfo> worker);

    friend Container;
    struct Needs {
        MUI& mUI;
        const MLevelUpgrades& mLevelUpgrades;
        const LevelStats& levelStats;
        DialogueBubbleController& dialogueBubbleController;
        Texts& texts;
        Random& random;
    };
    Given<Needs> _needs;
    Ref<EmployeeInfo> _availableWorker;
    double _dialogueDelay = 0; // seconds until somebody may speak again
    bool _isSpeaking = false;
};
