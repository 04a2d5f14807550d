#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Given.h"
#include "engine/widgets/drawing/Tone.h"
#include "ui/elements/ToggleUIElement.h"

class Panel;
class Rect;
class Tweens;

// A toggle with a knob: it slides over when it is tapped, and the ground changes its colour.
class SwitchButton : public ToggleUIElement {
public:
    Ref<Panel> _background;
    Ref<Rect> _handle;
    float _handleStartX = 0, _handleEndX = 0; // its place while off and on
    Gradient _inactiveColor, _activeColor;

private:
    void Show(bool isOn, bool isTapped) override;
    void SlideTo(float part);

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    float _shown = 1; // from off to on
    Tween _sliding;
};
BOOST_DESCRIBE_STRUCT(SwitchButton, (ToggleUIElement),
                      (_background, _handle, _handleStartX, _handleEndX, _inactiveColor, _activeColor))
