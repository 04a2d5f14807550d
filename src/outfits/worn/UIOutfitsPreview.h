#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Curve.h"
#include "engine/widgets/TouchTarget.h"

class Screen;

// Lets the player turn the worker that a window shows. Let go, it turns back by itself.
class UIOutfitsPreview : public TouchTarget {
public:
    std::string _preview;         // what turns, in the diorama beside this
    float _sensitivity = 0;       // degrees, for a finger that crosses the whole screen
    float _maxAngleDelta = 0;     // degrees, in one step
    float _angleLimit = 0;        // degrees, where _angleDeltaCurve ends; 0: it is always read at 0
    Curve _angleDeltaCurve;       // how much of that is left, the further it has turned
    float _autoRotationSpeed = 0; // part of the way back in a second

    void LockForTutorial() { _locked = true; }
    void UnlockAfterTutorial() { _locked = false; }

    void Press(const Touch& touch) override;
    void Drag(const Touch& touch) override;
    void Release(const Touch& touch, bool isOver) override;
    void Update() override;
    void Disable() override { _pressed = false; }

private:
    float GetAngleDelta(float pixels) const;
    void Rotate(float degrees);

    friend Container;
    struct Needs {
        const Screen& screen;
    };
    Given<Needs> _needs;
    float _mousePosition = 0, _previousMousePosition = 0; // pixels from the left
    float _accumulatedAngle = 0;
    bool _pressed = false, _locked = false;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsPreview, (),
                      (_preview, _sensitivity, _maxAngleDelta, _angleLimit, _angleDeltaCurve, _autoRotationSpeed))
