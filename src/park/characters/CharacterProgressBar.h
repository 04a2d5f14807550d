#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Clock;
class Tweens;

// The bar over a character at work. It is drawn on the screen, so that it faces the player however the character turns.
class CharacterProgressBar : public Component {
public:
    float Percent() const;              // how full it is, from 0 to 1
    void SetProcessing(float duration); // fills in so many seconds, then shrinks away
    void Hide();

private:
    friend Container;
    struct Needs {
        const Clock& clock;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _shrinking;
    double _began = 0, _duration = 0; // of the work, in game time
};
