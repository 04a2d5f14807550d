#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/reactive/Signal.h"
#include "engine/widgets/TouchTarget.h"

class Rect;

// A list that a finger scrolls: it follows, glides on and springs back at its ends. Its content hangs at the upper (or
// left) edge and is as long as it needs to be; a Mask beside it hides the rest.
class ScrollView : public TouchTarget {
public:
    Ref<Rect> _content;
    bool _isHorizontal = false;

    Signal<float> Moved; // the new NormalizedPosition

    // 1 at the top and 0 at the bottom; 0 at the left and 1 at the right.
    float NormalizedPosition() const;
    void SetNormalizedPosition(float position);
    bool IsGliding() const; // or springing back, as a finger has let it go, and one can see
    void Stop() { _speed = 0; }
    void MoveTo(const Rect& part); // that lies on the content: into the middle, as far as the content goes
    void MoveBy(float units);      // on, likewise

    void Press(const Touch& touch) override;
    void Drag(const Touch& touch) override;
    void Release(const Touch& touch, bool isOver) override;
    bool TakesDrags() const override { return true; }
    void Wheel(float notches);
    void Update() override;
    void Disable() override { _touch.reset(); }

private:
    float Range() const; // how far it can be moved, units
    float Scrolled() const;
    void SetScrolled(float to);
    float Along(Vec2 v) const { return _isHorizontal ? -v.x : v.y; }

    std::optional<Touch> _touch; // of the last finger that pressed it; others don't move it
    float _speed = 0, _movedThisStep = 0;
    bool _isLetGo = false; // by that finger, and not at rest yet
};
BOOST_DESCRIBE_STRUCT(ScrollView, (), (_content, _isHorizontal))
