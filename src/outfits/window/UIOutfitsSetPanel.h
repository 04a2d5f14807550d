#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Random;
class Rect;
class Tweens;

// The banner of a whole set: a shine sweeps across it, and little stars twinkle one after the other.
class UIOutfitsSetPanel : public Component {
public:
    Ref<Rect> _blink;
    std::vector<Ref<Rect>> _stars;

    void Enable() override;
    void Disable() override;

private:
    Task<> Shine();
    Task<> Twinkle();

    friend Container;
    struct Needs {
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsSetPanel, (), (_blink, _stars))
