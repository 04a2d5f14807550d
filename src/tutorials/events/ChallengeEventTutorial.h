#pragma once
#include "engine/frame/Task.h"
#include "tutorials/BaseTutorial.h"

class ChallengeEventUIMediator;
class MChallengeEvent;
class PrefsManager;
class Texts;

// Points at the first challenge, and says a word about it before and after the player's first look.
class ChallengeEventTutorial : public BaseTutorial {
public:
    using BaseTutorial::BaseTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> Introduce();
    Task<> SpeakAfterLook();
    void Say(const char* term) const;
    bool IsActive() const;

    friend Container;
    struct Needs {
        MChallengeEvent& mChallengeEvent;
        const ChallengeEventUIMediator& challengeEventUIMediator;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
};
