#pragma once
#include "tutorials/QueuedTutorial.h"

class GameStats;
class MUI;
struct LevelStats;

// Asks for stars once, when the first slide has come far.
class RateUsTutorial : public QueuedTutorial {
public:
    static constexpr int SlideLevel = 23;

    using QueuedTutorial::QueuedTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;

    friend Container;
    struct Needs {
        const MUI& mUI;
        const GameStats& gameStats;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
};
