#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Tweens;

// A lamp on the rim of the wheel. It rises into its place from below the rim as the wheel comes.
class WheelLamp : public Component {
public:
    Ref<Object> _lampOn, _lampOff;
    float _startPos = 0.86f; // of the way from the hub to its place: there it is hidden

    void Wake() override;
    void Switch(bool lampOn) const;
    void AnimateAppear(double after, double duration); // seconds
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Vec2 _defaultPos{0};
};
BOOST_DESCRIBE_STRUCT(WheelLamp, (), (_lampOn, _lampOff, _startPos))
