#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Graphic;
class Label;
class Tweens;

// Lets a counter answer what lands on it: it swells, light bursts out behind its icon, and its number and its edge take
// the colour of that. The more comes in a row the brighter, and the last one most.
class CatchesRewards : public Component {
public:
    Ref<Graphic> _light;
    Ref<Label> _number;
    Color _lit{1};

    void Catch(bool isLast);
    void Disable() override;

private:
    void Flare(float hot, double cools); // the latter in seconds
    void Show(float heat);

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    float _heat = 0; // up to 1
    Tween _cooling;
};
BOOST_DESCRIBE_STRUCT(CatchesRewards, (), (_light, _number, _lit))
