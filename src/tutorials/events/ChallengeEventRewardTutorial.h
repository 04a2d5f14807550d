#pragma once
#include "tutorials/WindowTutorial.h"

class ChallengeEventPopup;
class ChallengeEventUIMediator;
class GameScreen;
class MChallengeEvent;
class MUI;
class PrefsManager;

// Leads to the first reward of a challenge.
class ChallengeEventRewardTutorial : public WindowTutorial {
public:
    ChallengeEventRewardTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui,
                                 MChallengeEvent& event, const ChallengeEventUIMediator& mediator, PrefsManager& prefs);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    bool CanTeachNow() const override;
    void TeachThere() override;
    void OnFadeShown();
    Task<> PointAtReward();
    void End() const;

    GameScreen& _gameScreen;
    ChallengeEventPopup& _popup;
    MChallengeEvent& _event;
    const ChallengeEventUIMediator& _mediator;
    PrefsManager& _prefs;
};
