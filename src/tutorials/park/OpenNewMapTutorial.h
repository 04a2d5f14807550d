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
class Tweens;
struct LevelStats;

// The map of parks, shown as soon as the very first park has come some way: there is more out there.
class OpenNewMapTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &OpenNewMapTutorial::Construct;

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

    friend Container;
    struct Needs {
        const MUI& mUI;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<LevelUpButton> _levelUpButton;
    Ref<LevelsMapScreen> _levelsMapScreen;
    Ref<PlayerDialogueScreen> _playerDialogueScreen;
};
