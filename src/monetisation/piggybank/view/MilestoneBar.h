#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"

class Label;
class Object;
class Panel;
class Rect;
class SparkleBurst;
class Tweens;

// A stage of a bar: a line across it, and how much it takes to come there.
class MilestoneBarPoint : public Component {
public:
    Ref<Label> _label;
    Ref<Object> _verticalDivider;

    void Initialize(int value, float x, bool isLast);
};
BOOST_DESCRIBE_STRUCT(MilestoneBarPoint, (), (_label, _verticalDivider))

// A bar with stages.
class MilestoneBar : public Component {
public:
    std::vector<Ref<MilestoneBarPoint>> _points; // as many as there can be stages
    Ref<Panel> _filledImage;
    float _lastPointOffset = 0; // units
    Ref<Rect> _blink;           // sweeps along when something is added
    Ref<SparkleBurst> _burst;

    void Initialize(std::size_t activePointAmount, const std::vector<int>& milestoneValues, int capacity);
    void Fill(float percent);
    void AnimateFill(float percent);
    float CurrentPercent() const;
    void Disable() override;

private:
    void HideBlink() const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(MilestoneBar, (), (_points, _filledImage, _lastPointOffset, _blink, _burst))
