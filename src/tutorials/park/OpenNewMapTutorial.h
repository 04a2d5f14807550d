#pragma once
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class GameStats;
class LevelsMapScreen;
class LevelUpButton;
class MRemoteConfig;
class MUI;
class PlayerDialogueScreen;
class PrefsManager;
class Texts;
struct LevelStats;

// The map of parks, shown as soon as the very first park has come some way: there is more out there.
class OpenNewMapTutorial : public QueuedTutorial {
public:
    OpenNewMapTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                       const GameStats& gameStats, const LevelStats& levelStats, const MRemoteConfig& remotes,
                       PrefsManager& prefs, Texts& texts);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> BeginSoon();
    void StartTutorial() override;
    void OnLevelUppingFaderShown();
    Task<> ShowMap();
    void ShowPlayerDialogue();
    void ShowOtherParks();
    void LeaveMapToPlayer();

    GameScreen& _gameScreen;
    LevelUpButton& _levelUpButton;
    LevelsMapScreen& _levelsMapScreen;
    PlayerDialogueScreen& _playerDialogueScreen;
    const GameStats& _gameStats;
    const LevelStats& _levelStats;
    const MRemoteConfig& _mRemoteConfig;
    PrefsManager& _prefs;
    Texts& _texts;
};
