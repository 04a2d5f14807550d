#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Sequence.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Random;
class Tweens;

// A guest at the stand, who is handed an ice cream and eats it.
class IceCreamSceneCharacter : public Component {
public:
    Ref<Object> _iceCream;   // in the hand
    Ref<Object> _spawnPoint; // at the counter, from where it comes
    float _iceCreamScale = 0.3f;
    float _mostDelay = 0.4f;                        // seconds until it comes: not all guests move as one
    float _dur = 0.35f;                             // seconds of its way
    std::vector<float> _bites{0.55f, 1.15f, 1.75f}; // seconds since then

    Signal<> Eaten;

    bool IsBusy() const { return _run.IsPlaying(); }
    void PlayReaction();
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    Tween _run;
};
BOOST_DESCRIBE_STRUCT(IceCreamSceneCharacter, (), (_iceCream, _spawnPoint, _iceCreamScale, _mostDelay, _dur, _bites))
