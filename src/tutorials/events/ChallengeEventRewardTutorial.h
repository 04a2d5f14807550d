#pragma once
#include "tutorials/QueuedTutorial.h"

class ChallengeEventPopup;
class ChallengeEventUIMediator;
class MChallengeEvent;
class MUI;
class PrefsManager;
class Texts;

// Leads to the first reward of a challenge: from the main screen, or in the window if that is open already.
class ChallengeEventRewardTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> WaitForReward();
    void StartTutorial() override;
    void EndWithChallenge(); // nothing is left to take
    void OnButtonShown();
    void LockWindow();
    Task<> StartInWindow();
    void ShowReward();
    void OnRewardShown(const Rect& button);
    void OnRewardTaken();
    bool IsEndedYet() const; // nothing can be taken, or the player has done so before
    void Remember() const;   // that it has begun
    ChallengeEventPopup& Popup() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MChallengeEvent& mChallengeEvent;
        ChallengeEventUIMediator& challengeEventUIMediator;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
};
