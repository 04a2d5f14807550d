#pragma once
#include <functional>

#include "engine/frame/Task.h"
#include "park/stations/StationType.h"
#include "tutorials/BaseTutorial.h"

class GameScreen;
class GameStats;
class LevelUpgradeScreen;
class MGame;
class MUI;
class QuietMoment;
class STutorial;
class Texts;
struct LevelStats;

// Between the other tutorials of the first park the player's employee says what comes next, so that there always is
// something to do. Nothing is locked meanwhile.
class NextStepsTutorial : public BaseTutorial {
public:
    using BaseTutorial::BaseTutorial;
    void Construct();
    static constexpr auto Inject = &NextStepsTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> ImproveSlide();
    Task<> ExplainStars();
    Task<> LeadToTubes();
    Task<> ExplainTubes();

    void Begin(const char* name, Task<> step) const;
    int LevelOf(StationType type) const;
    void Say(const char* term, std::function<bool()> isOutdated = {}) const;
    Task<> PointAt(StationType type) const; // until its window opens, or it is better already

    friend Container;
    struct Needs {
        STutorial& sTutorial;
        const QuietMoment& quietMoment;
        const MUI& mUI;
        const MGame& mGame;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<LevelUpgradeScreen> _levelUpgradeScreen;
};
