#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/world/models/Recipe.h"

class BezierPath;
class Recipes;

// Builds a slide, and the water in it, along the line that visitors ride: the two always agree. The model beside it
// shows what it made.
class SlideGenerator : public Component {
public:
    Ref<BezierPath> _path;
    int _segmentCount = 16;
    Recipe::Flume _slide; // what it is made like; its points come from the path

    void Wake() override { GenerateSlide(); }

    void GenerateSlide();

private:
    friend Container;
    struct Needs {
        Recipes& recipes;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SlideGenerator, (), (_path, _segmentCount, _slide))
