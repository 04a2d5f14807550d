#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/BezierPath.h"
#include "engine/scene/Component.h"
#include "engine/world/models/Recipe.h"
#include "park/slides/Mesh2D.h"

class MeshMaker;
class Recipes;

// Builds a slide, and the water in it, along the line that visitors ride: the two always agree. The model beside it
// shows what it made.
class SlideGenerator : public Component {
public:
    Ref<BezierPath> _path;
    int _segmentCount = 10;     // rows of corners along the path, one at each end: at least 2
    bool _useLength = true;     // they stand evenly; else as many between each two points of the path
    Mesh2D _meshSlice;          // the slide, cut across: its 0, 0 runs along the path
    bool _assumeSoft = false;   // the slice's LineIndices are one long line; else each two of them are a line
    Paint _color;               // from row to row, and in those from line to line
    Vec2 _water{0.57f, 0.266f}; // half of its width, and how high it stands over the path, in units
    int _forwardLoops = 0,
        _backwardLoops = 0; // rows in which it fades in at the top, and out at the bottom; 0 or from 2

    // Pieces at both ends of the path, where there are any. Their angles count from the direction of the path.
    Ref<Object> _frontSide, _backSide;
    Vec3 _frontAngleOffset{0}, _backAngleOffset{0};
    Vec3 _frontPositionOffset{0}, _backPositionOffset{0};

    void Wake() override { GenerateSlide(); }

    void GenerateSlide();

private:
    std::vector<PathPose> Rows() const;
    void GenerateMesh(MeshMaker& maker, const std::vector<PathPose>& rows) const;
    std::vector<float> ModifyAlpha() const;
    void AttachEnds() const;

    friend Container;
    struct Needs {
        Recipes& recipes;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SlideGenerator, (),
                      (_path, _segmentCount, _useLength, _meshSlice, _assumeSoft, _color, _water, _forwardLoops,
                       _backwardLoops, _frontSide, _backSide, _frontAngleOffset, _backAngleOffset, _frontPositionOffset,
                       _backPositionOffset))
