#pragma once
#include "engine/frame/Task.h"
#include "tutorials/QueuedTutorial.h"

class GameStats;
class MAds;
class MInterstitials;
class MUI;
class RateUsPopup;
struct LevelStats;

// Asks for stars once, when the first slide has come far.
class RateUsTutorial : public QueuedTutorial {
public:
    static constexpr int SlideLevel = 23;

    RateUsTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                   const GameStats& gameStats, const LevelStats& levelStats, MAds& ads, MInterstitials& interstitials);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> AskOnceQuiet();
    bool IsPlayerLed() const; // by an arrow, to what comes next
    void StartTutorial() override;

    const MUI& _ui;
    RateUsPopup& _rateUsPopup;
    const GameStats& _gameStats;
    const LevelStats& _levelStats;
    MAds& _ads;
    MInterstitials& _interstitials;
    bool _hasJustSeenAd = false;
};
