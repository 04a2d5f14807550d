#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Container;
class Navigation;

// A piece of ground that matters to who walks.
class Ground : public Component {
public:
    Vec2 _size{0};              // width and depth of a rectangle round the object
    std::vector<Vec3> _outline; // or its corners one after the other, in units from the object

    std::vector<Vec3> Corners() const; // in the world

    void Enable() override;
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Navigation& navigation;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(Ground, (), (_size, _outline))

// People can walk here. Corners of different height make a slope.
class Walkable : public Ground {
public:
    using Super = Ground;
    using ListedAs = Walkable;
};
BOOST_DESCRIBE_STRUCT(Walkable, (Ground), ())

// An obstacle: nobody can walk through here.
class Obstacle : public Ground {
public:
    using Super = Ground;
    using ListedAs = Obstacle;
    float _height = 3; // units, from its lowest corner
};
BOOST_DESCRIBE_STRUCT(Obstacle, (Ground), (_height))
