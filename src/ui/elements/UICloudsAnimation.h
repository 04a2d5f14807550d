#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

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
