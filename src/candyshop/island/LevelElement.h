#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Object.h"

class CandyShopEvents;
class MAudio;
class MouseClickableObject;
class MUI;
class ObjectAnimator;
struct LevelStats;

// A part of the island that comes once all of its sections are open. What is open already stands there from the start.
class LevelElement : public Component {
public:
    std::vector<int> _elementIndices;           // of the sections
    Ref<Object> _elementParent;                 // comes
    Ref<Object> _disableOnActivate;             // goes
    Ref<MouseClickableObject> _clickableObject; // the player has to tap it first; none when left out
    Ref<ObjectAnimator> _animator;              // how it comes; at once when left out

    void Start() override;

private:
    Task<> AllowMotion();
    void TryToActivate(bool sendEvent);
    void ActivateObjectFromGameplay();
    void ActivateImmediately();
    void AnimateObject();

    friend Container;
    struct Needs {
        const LevelStats& levelStats;
        CandyShopEvents& candyShopEvents;
        MAudio& mAudio;
        MUI& mUI;
    };
    Given<Needs> _needs;
    bool _canAnimate = false; // the park has begun
    Subscriptions _unlocked;
};
BOOST_DESCRIBE_STRUCT(LevelElement, (),
                      (_elementIndices, _elementParent, _disableOnActivate, _clickableObject, _animator))
