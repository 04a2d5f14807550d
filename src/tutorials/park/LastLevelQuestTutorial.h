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
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &LastLevelQuestTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> WaitForAll();
    void StartTutorial() override;
    void OnFadeCompleted();
    void OnPopupOpened();
    void SwitchClosingTo(bool on) const; // of the quests
    Task<> ShowClaimButton();

    friend Container;
    struct Needs {
        const MUI& mUI;
        const MGame& mGame;
        const MLevelQuest& mLevelQuest;
        LevelQuestUIMediator& levelQuestUIMediator;
        const GameStats& gameStats;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<LevelQuestPopup> _levelQuestPopup;
    Ref<Window> _levelUpWindow; // opens once the last reward was taken
};
