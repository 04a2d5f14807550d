#pragma once
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class MGame;
class MUI;
class MetaButton;
class MetaTutorialStepsLogger;
class ParkMetaCardProvider;
class PrefsManager;
class RunningLevel;
class Templates;
class Texts;
struct LevelStats;

// The first idea, which washes up in the park, and the way to where ideas are loved. Until then that way is locked.
class ReceivingMetaCardTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &ReceivingMetaCardTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    Task<> Wait();
    Task<> Teach();

    friend Container;
    struct Needs {
        MUI& mUI;
        MGame& mGame;
        const LevelStats& levelStats;
        PrefsManager& prefsManager;
        Texts& texts;
        const RunningLevel& runningLevel;
        ParkMetaCardProvider& parkMetaCardProvider;
        MetaTutorialStepsLogger& metaTutorialStepsLogger;
        Templates& templates;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<MetaButton> _metaButton;
};
