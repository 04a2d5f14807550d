#pragma once
#include <boost/describe.hpp>

#include "engine/content/Templates.h"
#include "engine/motion/Sequence.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Figure;
class Random;
class Tweens;

// A guest at the stand, who is handed an ice cream and eats it.
class IceCreamSceneCharacter : public Component {
public:
    Ref<Object> _iceCream;       // in the hand; its children are its parts, from the lowest up
    Ref<Object> _spawnPoint;     // beside the guest, where it is made and hides no face
    TemplateOf<Figure> _delight; // its face while it has one
    float _iceCreamScale = 0.7f, _counterScale = 0.8f;
    Vec3 _midRot{60, 0, -35}, _endRot{90, 0, 0};    // degrees: as it arrives, and is held
    float _stacking = 0.6f;                         // of its way: it stays until its parts are on each other
    float _mostDelay = 1;                           // seconds until it comes: not all guests move as one
    float _dur = 0.9f, _dur1 = 0.15f;               // seconds of its way, and until it is held upright
    std::vector<float> _bites{0.95f, 1.55f, 2.15f}; // seconds since it arrived
    int _randomValue = 0;                           // 0 to 3: how this one waits

    Signal<> Served, Received, Eaten;

    bool IsBusy() const { return _run.IsPlaying(); }
    void PlayReaction();
    void CheerFor(const Object& other); // turns to who has got an ice cream; not while it eats itself
    void Enable() override;
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    void PlaceOnCounter() const;
    void StackParts(const Sequence& run, double from) const;
    void Hop(const Sequence& run, double from) const;
    void StartAnimation() const;
    void HandOver(float done) const;
    void Receive() const;
    Tween _run, _cheer;
    Quat _stands{1, 0, 0, 0}; // how it is turned while it waits
    Vec3 _place{0};           // and where
    Ref<Object> _hand;        // holds the ice cream
};
BOOST_DESCRIBE_STRUCT(IceCreamSceneCharacter, (),
                      (_iceCream, _spawnPoint, _delight, _iceCreamScale, _counterScale, _midRot, _endRot, _stacking,
                       _mostDelay, _dur, _dur1, _bites, _randomValue))
