#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/motion/AnimatedObjects.h"
#include "engine/scene/Component.h"
#include "engine/widgets/UpdatedOnSight.h"

class Animator;
class Random;

// Lets clouds drift, each from a place of its own on its way.
class UICloudsAnimation : public Component {
public:
    std::vector<Animator*> _animators;
    std::string _animationName; // the state that each plays

    void Enable() override;

private:
    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UICloudsAnimation, (), (_animators, _animationName))

// AnimatedObjects for widgets, which are also seen while the park behind them rests.
class AnimatedWidgets : public AnimatedObjects, public UpdatedOnSight {
public:
    using ListedAs = UpdatedOnSight;

    void OnSight() override { Show(0); }
};
