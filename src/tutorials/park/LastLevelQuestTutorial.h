#pragma once
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class GameStats;
class LevelQuestPopup;
class LevelQuestUIMediator;
class MGame;
class MLevelQuest;
class MRemoteConfig;
class MUI;
class PrefsManager;
class Window;

// All is done in the very first park: the last rewards lead on to the next one.
class LastLevelQuestTutorial : public QueuedTutorial {
public:
    LastLevelQuestTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                           const MGame& game, const MLevelQuest& quests, LevelQuestUIMediator& questWindow,
                           const GameStats& gameStats, const MRemoteConfig& remotes, PrefsManager& prefs);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> WaitForAll();
    void StartTutorial() override;
    void OnFadeCompleted();
    void OnPopupOpened();
    Task<> ShowClaimButton();
    void HidePointers();
    void Leave() override;
    void End();

    GameScreen& _gameScreen;
    LevelQuestPopup& _levelQuestPopup;
    Window& _levelUpWindow; // opens once the last reward was taken
    const MGame& _mGame;
    const MLevelQuest& _mLevelQuest;
    LevelQuestUIMediator& _questWindow;
    const GameStats& _gameStats;
    const MRemoteConfig& _mRemoteConfig;
    PrefsManager& _prefs;
    bool _isLightOn = false;
};
