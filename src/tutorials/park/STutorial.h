#pragma once
#include <string>

#include "tutorials/TutorialSystem.h"

class DialogueBubbleController;
class GameScreen;
class GameStats;
class Infos;
class MCamera;
class MLevelUpgrades;
class MUI;
class PrefsManager;
class QueuedEventsController;
class UIClickableZone;
struct LevelStats;

// The tutorials of a park.
class STutorial : public TutorialSystem {
public:
    using Super = TutorialSystem;
    void Construct(MUI& ui, const MCamera& camera, UIClickableZone& zone, QueuedEventsController& queue,
                   DialogueBubbleController& dialogues, Infos& infos, MLevelUpgrades& levelUpgrades,
                   PrefsManager& prefs, const GameStats& gameStats, const LevelStats& levelStats);
    static constexpr auto Inject = &STutorial::Construct;

    bool CanOpenFader() const override;
    void LockInteractive() override; // nothing in the park can be tapped
    void UnlockInteractive() override;

    // The player's character says it for so many seconds, as soon as it is there.
    void ShowDialogueBubble(std::string text, double returningDelay);

private:
    Task<> ShowDialogue(std::string text, double returningDelay);

    MUI* _mui = nullptr;
    GameScreen* _gameScreen = nullptr;
    UIClickableZone* _uiClickableZone = nullptr;
    DialogueBubbleController* _dialogueBubbleController = nullptr;
    Infos* _infos = nullptr;
};
