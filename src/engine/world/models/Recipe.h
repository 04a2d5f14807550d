#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Names.h"
#include "engine/scene/Math.h"
#include "engine/world/models/RecipeName.h"

class MeshMaker;

// The colours of a shape, by their names in the palette: "sun", lighter or darker ("pale sun", "dark sun"), or "tint1"
// to "tint3", which whoever uses the model chooses. A list changes from step to step along the shape, a list in that
// list from step to step round it; both begin again when they are over.
struct Paint {
    std::vector<std::vector<std::string>> steps;
    std::string path; // where it stands in its file
};
void Read(const json::value& value, Paint& out, Reading&, const Place& at);

// The edge of something seen from above: an oval, with `corner` a rectangle with round corners, or a line through
// points.
struct Outline {
    Vec2 size{2}; // width and depth
    float corner = -1;
    int steps = 20;           // of an oval
    std::vector<Vec2> points; // anticlockwise or not
    int smooth = 0;           // steps of the curve between two points; 0: straight
    float wider = 0;          // pushed outwards

    std::vector<Vec2> Corners(int finer = 1) const; // x to the right, y away from the player, anticlockwise
};
BOOST_DESCRIBE_STRUCT(Outline, (), (size, corner, steps, points, smooth, wider))

// A procedural model, as content gives it: shapes, each with its place. Lengths are in units (a grown-up is 1.7 high),
// angles in degrees; models stand on height 0 and look at the player.
struct Recipe {
    struct Shape {
        Vec3 at{0}, turn{0}, scale{1};

        virtual ~Shape() = default;
        virtual void AddTo(MeshMaker& maker) const = 0;
    };
    using Shapes = std::vector<std::unique_ptr<Shape>>;

    int roundness = 0; // of all that is in it, as for what is seen from near (see Recipes); 0: as whoever shows it says

    // What only lies about keeps to the background, so that people, water and buildings are seen first: all its colours
    // are so far on the way to this one, 0 to 1.
    float calm = 0;
    Paint ground;

    // Single shapes
    struct Box;   // with its centre at its place
    struct Lathe; // turned round an upright axis
    struct Ball;
    struct Rod;
    struct Ring;  // lying on its side
    struct Tube;  // round, along a path
    struct Flume; // an open trough along a path, with water running down
    struct Plate; // any flat thing of some thickness
    struct Sheet; // thin, stretched between lines
    struct Way;   // a path on the ground, with an edge and some paving stones
    struct Word;  // flat letters that look at the player
    struct Glow;  // soft light or shade: strongest in its middle, gone at its edge
    struct Water;
    struct Lamp; // the light of one, as evening falls

    // Shapes out of shapes
    struct Group;
    struct Mirror;  // and once more on the other side
    struct Row;     // again and again, the middle at its place
    struct Round;   // again and again round its place
    struct Along;   // again and again along a path, looking to the right of who walks it
    struct Copies;  // at each of many places
    struct Include; // another recipe

    Shapes shapes;
    void AddTo(MeshMaker& maker) const;
};

struct Recipe::Box : Shape {
    Vec3 size{1};
    float edge = 0; // radius of its edges
    Paint color;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Lathe : Shape {
    std::vector<Vec2> profile; // distance from the axis and height, from the foot up
    int sides = 8;
    bool smooth = false;
    Paint color;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Ball : Shape {
    Vec3 radius{1};
    int rings = 4, sides = 7;
    Paint color;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Rod : Shape {
    Vec3 from{0}, to{0, 1, 0};
    float radius = 0.1f;
    float endRadius = -1; // the same unless given
    int sides = 6;
    Paint color;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Ring : Shape {
    float radius = 1, thickness = 0.1f; // from its centre to the middle of the tube, and the tube's own radius
    int steps = 10, sides = 5;
    Paint color;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Tube : Shape {
    std::vector<Vec3> points;
    int smooth = 0;
    bool closed = false;
    float radius = 0.1f;
    int sides = 5;
    Paint color;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Flume : Shape {
    std::vector<Vec3> points; // of its bottom
    int smooth = 0;
    float radius = 1;
    Paint color, inside, rim;
    Paint water; // blue when left out
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Plate : Shape {
    Outline outline;
    float height = 0;
    float bevel = 0; // how far the top is drawn in
    Paint color, side;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Sheet : Shape {
    std::vector<std::vector<Vec3>> lines; // each with as many points as the others
    bool bothSides = false;
    Paint color; // from line to line, and along them
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Way : Shape {
    std::vector<Vec2> points;
    int smooth = 4;
    float width = 3, edge = 0.32f;
    Paint color, edgeColor, stones;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Word : Shape {
    Term term;           // names the text; empty: it is the same in all languages
    std::string text;    // capitals, digits and hyphens
    float mostWidth = 0; // units: a word that is wider becomes smaller; 0: any
    float height = 0.5f, weight = 1.2f;
    Paint color;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Glow : Shape { // lies flat
    Vec2 size{2};
    Paint color; // one that lets light through
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Water : Shape {
    Outline outline;
    Paint color;         // blue when left out
    bool isOpen = false; // goes on beyond its outline: it has no shore there
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Lamp : Shape {
    float reach = 2;
    Paint color;
    void AddTo(MeshMaker&) const override;
};

struct Recipe::Group : Shape {
    Shapes shapes;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Mirror : Group {
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Row : Group {
    int count = 2;
    Vec3 step{1, 0, 0};
    Paint tint1; // of one copy after the other
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Round : Group {
    int count = 6;
    float radius = 0;
    Paint tint1;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Along : Group {
    std::vector<Vec2> points; // x and z
    int smooth = 0;
    float spacing = 1; // units from one copy to the next, as near as the length allows
    Paint tint1;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Copies : Group {
    std::vector<Vec4> places; // x, z, degrees round the upright axis, size
    Paint tint1;
    void AddTo(MeshMaker&) const override;
};
struct Recipe::Include : Shape {
    RecipeName recipe;
    Paint tints; // 1 to 3
    void AddTo(MeshMaker&) const override;
};

BOOST_DESCRIBE_STRUCT(Recipe::Shape, (), (at, turn, scale))
BOOST_DESCRIBE_STRUCT(Recipe::Box, (Recipe::Shape), (size, edge, color))
BOOST_DESCRIBE_STRUCT(Recipe::Lathe, (Recipe::Shape), (profile, sides, smooth, color))
BOOST_DESCRIBE_STRUCT(Recipe::Ball, (Recipe::Shape), (radius, rings, sides, color))
BOOST_DESCRIBE_STRUCT(Recipe::Rod, (Recipe::Shape), (from, to, radius, endRadius, sides, color))
BOOST_DESCRIBE_STRUCT(Recipe::Ring, (Recipe::Shape), (radius, thickness, steps, sides, color))
BOOST_DESCRIBE_STRUCT(Recipe::Tube, (Recipe::Shape), (points, smooth, closed, radius, sides, color))
BOOST_DESCRIBE_STRUCT(Recipe::Flume, (Recipe::Shape), (points, smooth, radius, color, inside, rim, water))
BOOST_DESCRIBE_STRUCT(Recipe::Plate, (Recipe::Shape), (outline, height, bevel, color, side))
BOOST_DESCRIBE_STRUCT(Recipe::Sheet, (Recipe::Shape), (lines, bothSides, color))
BOOST_DESCRIBE_STRUCT(Recipe::Way, (Recipe::Shape), (points, smooth, width, edge, color, edgeColor, stones))
BOOST_DESCRIBE_STRUCT(Recipe::Word, (Recipe::Shape), (term, text, mostWidth, height, weight, color))
BOOST_DESCRIBE_STRUCT(Recipe::Glow, (Recipe::Shape), (size, color))
BOOST_DESCRIBE_STRUCT(Recipe::Water, (Recipe::Shape), (outline, color, isOpen))
BOOST_DESCRIBE_STRUCT(Recipe::Lamp, (Recipe::Shape), (reach, color))
BOOST_DESCRIBE_STRUCT(Recipe::Group, (Recipe::Shape), (shapes))
BOOST_DESCRIBE_STRUCT(Recipe::Mirror, (Recipe::Group), ())
BOOST_DESCRIBE_STRUCT(Recipe::Row, (Recipe::Group), (count, step, tint1))
BOOST_DESCRIBE_STRUCT(Recipe::Round, (Recipe::Group), (count, radius, tint1))
BOOST_DESCRIBE_STRUCT(Recipe::Along, (Recipe::Group), (points, smooth, spacing, tint1))
BOOST_DESCRIBE_STRUCT(Recipe::Copies, (Recipe::Group), (places, tint1))
BOOST_DESCRIBE_STRUCT(Recipe::Include, (Recipe::Shape), (recipe, tints))
BOOST_DESCRIBE_STRUCT(Recipe, (), (roundness, calm, ground, shapes))
