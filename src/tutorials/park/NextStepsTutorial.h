#pragma once
#include "engine/frame/Task.h"
#include "park/stations/StationType.h"
#include "tutorials/BaseTutorial.h"

class GameScreen;
class GameStats;
class LevelUpgradeScreen;
class MGame;
class MUI;
class QueuedEventsController;
class STutorial;
class Texts;
struct LevelStats;

// Between the other tutorials of the first park the player's employee says what comes next, so that there always is
// something to do. Nothing is locked meanwhile.
class NextStepsTutorial : public BaseTutorial {
public:
    NextStepsTutorial(STutorial& mainTutorial, const QueuedEventsController& queue, const MUI& ui, const MGame& game,
                      const GameStats& gameStats, const LevelStats& levelStats, Texts& texts);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> ImproveSlide();
    Task<> ExplainStars();
    Task<> LeadToTubes();
    Task<> ExplainTubes();

    void Begin(const char* name, Task<> step) const;
    int LevelOf(StationType type) const;
    Task<> Quiet(double seconds) const;
    void Say(const char* term) const;
    Task<> PointAt(StationType type) const; // until its window opens, or it is better already

    STutorial& _sTutorial;
    const QueuedEventsController& _queue;
    const MUI& _mui;
    GameScreen& _gameScreen;
    LevelUpgradeScreen& _levelUpgradeScreen;
    const MGame& _mGame;
    const GameStats& _gameStats;
    const LevelStats& _levelStats;
    Texts& _texts;
};
