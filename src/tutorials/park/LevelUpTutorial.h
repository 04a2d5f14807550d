#pragma once
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class LevelUpButton;
class MGame;
class MRemoteConfig;
class MUI;
class PrefsManager;

// Where there are no quests: the way out of a completed park.
class LevelUpTutorial : public QueuedTutorial {
public:
    LevelUpTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui, const MGame& game,
                    const MRemoteConfig& remotes, PrefsManager& prefs);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> BeginSoon();
    void StartTutorial() override;
    void OnLevelUppingFaderShown();

    GameScreen& _gameScreen;
    LevelUpButton& _button;
    const MGame& _mGame;
    const MRemoteConfig& _mRemoteConfig;
    PrefsManager& _prefs;
};
