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
class Scene;
class Templates;
class Texts;
struct LevelStats;

// The first idea, which washes up in the park, and the way to where ideas are loved. Until then that way is locked. It
// comes when the player has tried the zone that opened with it.
class ReceivingMetaCardTutorial : public QueuedTutorial {
public:
    ReceivingMetaCardTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui, MGame& game,
                              const LevelStats& levelStats, PrefsManager& prefs, Texts& texts,
                              const RunningLevel& running, ParkMetaCardProvider& provider,
                              MetaTutorialStepsLogger& steps, Templates& templates);

    static bool IsDue(Scene& park); // other news had better wait

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    Task<> Wait();
    Task<> Teach();
    Task<> Say(const char* term) const;

    MUI& _ui;
    GameScreen& _gameScreen;
    MetaButton& _metaButton;
    MGame& _game;
    const LevelStats& _levelStats;
    PrefsManager& _prefs;
    Texts& _texts;
    ParkMetaCardProvider& _provider;
    MetaTutorialStepsLogger& _steps;
    Templates& _templates;
    const bool _useMeta;
};
