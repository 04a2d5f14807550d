#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class CanvasGroup;
class Graphic;
class SparkleBurst;
class Tweens;

// A tenth of the wheel. It is closed until a key opens it; the wheel wins on open ones.
class WheelSegment : public Component {
public:
    Ref<Object> _mainRect; // what stands on it
    Ref<Object> _closed, _open;
    Ref<CanvasGroup> _cover; // with the lock
    Ref<Graphic> _flash;     // over all of it, as a key opens it
    Ref<SparkleBurst> _sparks;

    void Switch(bool isLocked);
    Tween AnimateUnlocking(); // it is open at the end
    Object& Lock() const;     // where the key flies to
    bool IsOpen() const;
    void Cheer(); // the wheel stops at it

private:
    void ShowInFront() const; // of its neighbours

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(WheelSegment, (), (_mainRect, _closed, _open, _cover, _flash, _sparks))
