#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/widgets/drawing/Tone.h"

class ContentCheck;

// An outline of its own, in a box from -1 to 1.
struct IconShape {
    std::vector<Vec2> points;
    float round = 0;         // grows it by so much, with round corners
    std::vector<Vec3> holes; // x, y, radius
};
BOOST_DESCRIBE_STRUCT(IconShape, (), (points, round, holes))

// An icon is a stack of these, the lowest first: no picture, so it is sharp at any size.
struct IconPart {
    std::string shape; // of assets/interface/shapes.json; none: a box
    std::string text;  // or letters, `half.y` high
    Vec2 at{0};        // its middle, in a box from -1 to 1
    Vec2 half{1};      // its half width and height
    float round = 0;   // corners of a box
    Gradient color;
    float edge = 0; // width of an edge inside it; without a colour, the share of it that fades away
    Color edgeColor{0};
    float turn = 0; // degrees, against the clock

    void CheckSettings(const ContentCheck& check) const;
};
BOOST_DESCRIBE_STRUCT(IconPart, (), (shape, text, at, half, round, color, edge, edgeColor, turn))

using Icon = std::vector<IconPart>;

// A setting that names an icon of assets/icons/.
struct IconName {
    std::string name;
    bool operator==(const IconName&) const = default;
};
void Read(const json::value& value, IconName& out, Reading& reading, const Place& at);

// A setting that names what a picture shows: an object's template, or a recipe as "models/slide/Castle".
struct PictureName {
    std::string name;
    bool operator==(const PictureName&) const = default;
};
void Read(const json::value& value, PictureName& out, Reading& reading, const Place& at);
