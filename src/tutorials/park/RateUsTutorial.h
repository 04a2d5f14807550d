#pragma once
#include "tutorials/QueuedTutorial.h"

class GameStats;
class MUI;
class RateUsPopup;
struct LevelStats;

// Asks for stars once, when the first slide has come far.
class RateUsTutorial : public QueuedTutorial {
public:
    static constexpr int SlideLevel = 23;

    RateUsTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                   const GameStats& gameStats, const LevelStats& levelStats);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;

    RateUsPopup& _rateUsPopup;
    const GameStats& _gameStats;
    const LevelStats& _levelStats;
};
