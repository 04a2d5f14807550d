#pragma once
#include <algorithm>
#include <array>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/world/models/Mesh.h"

class Recipes;
struct Paint;

// Lays triangles into a mesh. What a shape adds stands in its own space; the maker knows where that is.
class MeshMaker {
public:
    struct Swatch {
        Color color{1};
        std::uint8_t tint = 0;
    };
    using Swatches = std::vector<std::vector<Swatch>>; // along a shape, and round it

    MeshMaker(Mesh& mesh, Recipes& recipes, int roundness = 1) : roundness(roundness), _mesh(mesh), _recipes(recipes) {}

    int roundness; // see Recipes
    // Pipes, rings and round edges are thin: they need less of it.
    int Finer() const { return std::max(roundness - 1, 1); }

    template <class Add>
    void In(const Mat4& place, Add add) {
        const Mat4 outer = _place;
        _place = _place * place;
        add();
        _place = outer;
    }

    Swatches Colors(const Paint& paint) const; // throws when the palette has no such colour
    Swatch FirstColor(const Paint& paint) const { return Colors(paint)[0][0]; }
    static const Swatch& At(const Swatches& colors, std::size_t along, std::size_t round) {
        const auto& step = colors[along % colors.size()];
        return step[round % step.size()];
    }

    // What "tint1" and the others mean from here on.
    std::array<Swatch, 3> tints{Swatch{Color(1), 1}, Swatch{Color(1), 2}, Swatch{Color(1), 3}};

    // Triangles show the side where their normals point, whichever way round the corners run.
    std::uint32_t Corner(Vec3 place, Vec3 normal, const Swatch& swatch);
    void Triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);
    void Quad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d);
    void Face(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 normal, const Swatch& swatch);

    void Lathe(std::span<const Vec2> profile, int sides, bool smooth, const Swatches& colors);
    void Ball(int rings, int sides, const Swatches& colors); // with a radius of 1
    // A closed profile (to the right, up) along a line. A colour lasts for so many places along the line and round it.
    void Sweep(std::span<const Vec2> profile, std::span<const Vec3> line, bool closed, const Swatches& colors,
               int placesAlong = 1, int placesRound = 1);
    void Water(std::span<const Vec2> outline, Color color, bool isOpen); // WaterVertex tells what colours mean
    // Water that runs along a line. It has an alpha for each point; 1 when there are none.
    void Stream(std::span<const Vec3> line, float halfWidth, Color color, std::span<const float> alphas = {});
    void Lamp(float reach, Color color);
    void Append(const std::string& recipe); // with the tints of now
    void Blend(Color towards, float by);    // all that the mesh has, but its water and what is still to be tinted
    std::string Say(const std::string& term) const; // in the player's language

private:
    int StepsOf(int sides) const; // how many become of each one
    // A colour lasts for so many steps along the profile and round it.
    void Turn(std::span<const Vec2> profile, int sides, bool smooth, const Swatches& colors, int along, int round);

    Mesh& _mesh;
    Recipes& _recipes;
    Mat4 _place{1};
};

std::vector<Vec2> CirclePoints(float radius, int steps);

// Through all points, with so many steps from one to the next.
std::vector<Vec2> SmoothLine(std::span<const Vec2> points, int steps, bool closed);
std::vector<Vec3> SmoothLine(std::span<const Vec3> points, int steps, bool closed);
