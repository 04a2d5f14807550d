#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Tweens;

// The bar over a character at work. It stays turned to the camera.
class CharacterProgressBar : public Component {
public:
    float Percent() const { return _percent; } // how full it is, from 0 to 1
    void SetProcessing(float duration);        // fills in so many seconds, then shrinks away
    void Hide();

    void LateUpdate() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _filling;
    float _percent = 0;
    Quat _person{0, 0, 0, 0}; // how its owner stood when it turned last
};
