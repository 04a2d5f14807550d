#pragma once
#include "engine/motion/Tween.h"
#include "tutorials/QueuedTutorial.h"

class CandyMachineGameCycle;
class CandyShopEventPopup;
class CandyShopUIMediator;
class MAnalytics;
class MGame;
class MUI;
class PrefsManager;
class Texts;
class Tweens;
struct LevelStats;

// After the first visit of the claw machine: shows what brings more tokens, and then where the first sweet is made.
class CandyShopQuestBuildTutorial : public QueuedTutorial {
public:
    CandyShopQuestBuildTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                                const CandyShopUIMediator& mediator, CandyMachineGameCycle& cycle,
                                MAnalytics& analytics, PrefsManager& prefs, Texts& texts, const MGame& game,
                                const LevelStats& levelStats, Tweens& tweens);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    void Leave() override;
    void ShowQuestWindowArrow();
    void OnQuestWindowOpened();
    void OnQuestFaderClicked();
    void OnQuestWindowClosed();
    void Release() const; // the player can do as they like again
    void PointAtFirstStation();
    CandyShopEventPopup& Popup() const;

    const MUI& _ui;
    const CandyShopUIMediator& _mediator;
    CandyMachineGameCycle& _cycle;
    MAnalytics& _analytics;
    PrefsManager& _prefs;
    Texts& _texts;
    const MGame& _game;
    const LevelStats& _levelStats;
    Tweens& _tweens;
    Tween _scrolling;
};
