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
    using BaseTutorial::BaseTutorial;
    void Construct();
    static constexpr auto Inject = &ChallengeEventTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> Introduce();
    Task<> SpeakAfterLook();
    void Say(const char* term) const;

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
    bool _hasLooked = false; // at its window
};
