#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class CanvasGroup;
class Graphic;
class Label;
class Panel;
class Rect;
class Tweens;

// How a building's window is glad about a new level. Held down, its button calls it many times a second: what it earns
// more adds up then, and nothing flickers.
class UpgradeCheer : public Component {
public:
    std::vector<Ref<Object>> _swelling; // the numbers that have just grown, and what pays for it
    Ref<Object> _bar;                   // gets thicker for a moment
    std::vector<Ref<Graphic>> _lights;  // flash: behind the level, and on the bar
    Ref<Panel> _filling;                // of the bar
    Ref<Rect> _glint;                   // runs along that, behind a mask
    Ref<CanvasGroup> _gain;             // how much more each guest pays
    Ref<Label> _gainText;
    Ref<Object> _starTag; // what a star brings

    void Play(double gained);
    void PopStarTag();
    void Disable() override;

private:
    void Pop(Object& thing, Vec3 from) const; // from that size
    void ShowGain(double gained);
    void RunGlint();

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    double _gained = 0; // while that shows
    Tween _glinting;
};
BOOST_DESCRIBE_STRUCT(UpgradeCheer, (), (_swelling, _bar, _lights, _filling, _glint, _gain, _gainText, _starTag))
