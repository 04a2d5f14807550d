#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// A piece of ground that matters to who walks.
class Ground : public Component {
public:
    Vec2 _size{0};              // width and depth of a rectangle round the object
    std::vector<Vec3> _outline; // or its corners one after the other, in units from the object

    std::vector<Vec3> Corners() const; // in the world
};
BOOST_DESCRIBE_STRUCT(Ground, (), (_size, _outline))

// People can walk here. Corners of different height make a slope.
class Walkable : public Ground {
public:
    using ListedAs = Walkable;
};
BOOST_DESCRIBE_STRUCT(Walkable, (Ground), ())

// Nobody can walk through here.
class Obstacle : public Ground {
public:
    using ListedAs = Obstacle;
    float _height = 3; // units, from its lowest corner
};
BOOST_DESCRIBE_STRUCT(Obstacle, (Ground), (_height))
