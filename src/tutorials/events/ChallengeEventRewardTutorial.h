#pragma once
#include "tutorials/WindowTutorial.h"

class ChallengeEventPopup;
class ChallengeEventUIMediator;
class GameScreen;
class MChallengeEvent;
class MUI;
class PrefsManager;
class Texts;

// Leads to the first reward of a challenge.
class ChallengeEventRewardTutorial : public WindowTutorial {
public:
    using WindowTutorial::WindowTutorial;
    void Construct();
    static constexpr auto Inject = &ChallengeEventRewardTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    bool CanTeachNow() const override;
    void TeachThere() override;
    void OnFadeShown();
    Task<> PointAtReward();
    void End() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MChallengeEvent& mChallengeEvent;
        const ChallengeEventUIMediator& challengeEventUIMediator;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<ChallengeEventPopup> _popup;
};
