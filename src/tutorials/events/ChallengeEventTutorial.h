#pragma once
#include "engine/frame/Task.h"
#include "tutorials/BaseTutorial.h"

class ChallengeEventUIMediator;
class GameScreen;
class MChallengeEvent;
class MUI;
class PrefsManager;
class Texts;

// Points at the first challenge, and says a word about it before and after the player's first look.
class ChallengeEventTutorial : public BaseTutorial {
public:
    ChallengeEventTutorial(TutorialSystem& mainTutorial, MUI& ui, MChallengeEvent& event,
                           const ChallengeEventUIMediator& mediator, PrefsManager& prefs, Texts& texts);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> Introduce();
    Task<> SpeakAfterLook();
    void Say(const char* term) const;

    GameScreen& _gameScreen;
    MChallengeEvent& _event;
    const ChallengeEventUIMediator& _mediator;
    PrefsManager& _prefs;
    Texts& _texts;
};
