#pragma once
#include <string>

#include "core/systems/BaseSystem.h"
#include "park/employees/EmployeeInfo.h"
#include "park/introduction/GameStartInfo.h"
#include "park/speech/DialogueBubble.h"
#include "park/visitors/VisitorInfo.h"

class AdditionalLevelKey;
class DialogueBubbleController;
class GameStats;
class MCamera;
class MGame;
class MUI;
class PrefsManager;
class Screen;
class Texts;
class Tweens;
struct LevelStats;

// Onboarding, the first minutes of a new player: an empty park, a little money and somebody who dozes. The player
// builds the reception, improves it twice and builds the slide; then the first visitors come.
class SGameStart : public BaseSystem<GameStartInfo, EmployeeInfo, JumpingEmployeeInfo, VisitorInfo> {
public:
    static constexpr double StartMoney = 9;

    float _interval = 0.145f; // seconds between the reception and who comes to work there
    std::string _upgradeDialogue = "ImproveReception", _slideDialogue = "BuildSlide", _clientDialogue = "tutor_client";

    void Construct(const GameStats& gameStats, LevelStats& levelStats, const AdditionalLevelKey& levelKey);
    static constexpr auto Inject = &SGameStart::Construct;

    // How far away the camera starts on a screen of this width by height.
    static float GetZ(float zForNarrow, float zStandard, float aspect);

private:
    void OnInfoRegistered(GameStartInfo& info) override;
    void OnInfoRegistered(EmployeeInfo& employee) override;
    void OnInfoRegistered(JumpingEmployeeInfo& jumper) override;
    void OnInfoRegistered(VisitorInfo& visitor) override;

    void SwitchVisitorsTo(bool on) const;
    void AnimateCamera(const GameStartInfo& info) const;
    void PlaceCamera(const GameStartInfo& info, float flown) const; // so far on its way, from 0 to 1
    Task<> ShowBubble(VisitorInfo* visitor);

    Task<> ShowTutorial(GameStartInfo* info);
    void SendToReception(EmployeeInfo& employee, GameStartInfo& info);
    Task<> TutorialContinue(EmployeeInfo* employee, GameStartInfo* info);
    void Say(const EmployeeInfo& employee, const std::string& term);

    friend Container;
    struct Needs {
        MCamera& mCamera;
        MUI& mUI;
        MGame& mGame;
        PrefsManager& prefsManager;
        DialogueBubbleController& dialogueBubbleController;
        Texts& texts;
        Tweens& tweens;
        const Screen& screen;
    };
    Given<Needs> _needs;
    bool _hasVisitorAppeared = false, _hasEmployeeAppeared = false;
    Ref<DialogueBubble> _dialogueBubble;
};
