#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Model;
class Recipes;
class Tweens;

// A plate at the stand with the number of steps that it has reached. It pops at each.
class StandNumber : public Component {
public:
    Ref<Model> _levelLabel;
    float _height = 0.44f; // units, of its digits

    void Show(int level);
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Recipes& recipes;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StandNumber, (), (_levelLabel, _height))
