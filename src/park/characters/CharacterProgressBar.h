#pragma once
#include <limits>

#include "engine/scene/Component.h"

class Clock;

// The progress bar over a character at work. It is drawn on the screen, and so faces the player at any time.
class CharacterProgressBar : public Component {
public:
    float Size() const;                 // 0: it doesn't show
    float Percent() const;              // how full it is, from 0 to 1
    void SetProcessing(float duration); // fills in so many seconds, then shrinks away
    void Hide() { _began = Never; }

private:
    static constexpr double Never = -std::numeric_limits<double>::infinity();

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _began = Never, _duration = 0; // of the work, in game time
};
