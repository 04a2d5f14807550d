#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Clock;
class Rect;

// Sways a card as if somebody held it up, with what lies on it at some depth, as long as it is switched on.
class Parallax : public Component {
public:
    std::vector<Rect*> _elements;
    float _speed = 1;                 // radians a second
    float _angle = 0;                 // degrees, to all sides
    float _amountX = 0, _amountY = 0; // units, against the card

    void Enable() override;
    void Update() override;
    void Disable() override;

private:
    void Show(Quat turn, Vec2 shift);

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::vector<Vec2> _positions; // of the elements at rest
    float _time = 0;
};
BOOST_DESCRIBE_STRUCT(Parallax, (), (_elements, _speed, _angle, _amountX, _amountY))
