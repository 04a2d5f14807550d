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
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &LevelUpTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> BeginSoon();
    void StartTutorial() override;
    void OnLevelUppingFaderShown();

    friend Container;
    struct Needs {
        const MUI& mUI;
        const MGame& mGame;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<LevelUpButton> _button;
};
