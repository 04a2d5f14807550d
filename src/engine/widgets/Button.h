#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/reactive/Signal.h"
#include "engine/widgets/TouchTarget.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "engine/widgets/drawing/Tone.h"

class Clock;
class Rect;

// A button: something to press, tap or click. It stands on the panel of its object, which sinks under the finger.
class Button final : public TouchTarget, public UpdatedOnSight {
public:
    bool _isInteractable = true;
    std::optional<Tone> _lockedTone; // of its panel while it can't be used; none: it looks the same
    Rect* _face = nullptr;           // what lies on the panel; one that has it sinks, shrinks and glows when pressed

    Signal<> Clicked;                // released where it was pressed
    Signal<> PointerDown, PointerUp; // also while it can't be used

    void SetInteractable(bool on) { _isInteractable = on; }
    bool IsUsable() const; // and so are the groups that it is in
    void Click();          // as a finger would

    void Press(const Touch& touch) override;
    void Release(const Touch& touch, bool isOver) override;
    Vec2 LeastTouchArea() const override { return Vec2(104); }
    float PressedBy() const override { return _pressedBy; }
    void Enable() override { ShowState(); }
    void OnSight() override;
    void Disable() override;

private:
    void ShowState();

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    bool _isPressed = false;
    bool _givesWay = false;                      // to the last finger
    bool _isAtRest = false, _looksUsable = true; // as it was last shown
    double _changedAt = -1;                      // unscaled time of the last press or release
    double _splashedAt = -1;                     // of the same clock
    float _pressedBy = 0;                        // how deep, from 0 to 1; beyond as it swings back
    float _sunkBy = 0;                           // units that the face lies lower
};
BOOST_DESCRIBE_STRUCT(Button, (), (_isInteractable, _lockedTone, _face))
