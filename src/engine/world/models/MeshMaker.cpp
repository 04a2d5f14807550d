/*
 * Turns descriptions of shapes, such as a profile to turn or sweep, an outline or a line, into the
 * vertices and index lists of one mesh. Shapes give their corners in their own space; Corner takes
 * them through the current place, and Triangle sorts them into solid or glass and settles which
 * way round they run. Water, Stream and Lamp write to the mesh directly, so they apply the place
 * and its scale themselves. The result depends on the place, the tints and the roundness at the
 * time of a call, so these must be set before it.
 */
#include "engine/world/models/MeshMaker.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <limits>

#include "engine/scene/Vectors.h"
#include "engine/world/models/Recipe.h"
#include "engine/world/models/Recipes.h"

static constexpr float FullTurn = glm::two_pi<float>();

// "pale sun", "tint1"
static MeshMaker::Swatch SwatchNamed(const std::string& name, const std::string& path, Recipes& recipes,
                                     const std::array<MeshMaker::Swatch, 3>& tints) {
    // The rest of the name is looked up first, so prefixes stack: "pale dark sun" darkens the sun
    // and then lightens it. Alpha and tint stay as they were, so a shaded tint is still multiplied
    // later.
    const auto shaded = [&](const std::string& plain, Vec3 towards, float by) {
        MeshMaker::Swatch swatch = SwatchNamed(plain, path, recipes, tints);
        swatch.color = Color(glm::mix(Vec3(swatch.color), towards, by), swatch.color.a);
        return swatch;
    };
    // Goes 0.24 of the way to white: 0.5 becomes 0.62.
    if (name.starts_with("pale ")) return shaded(name.substr(5), Vec3(1), 0.24f);
    // Goes towards a dark blue rather than black, so blue fades least: 0.5 in red, green and blue
    // becomes about 0.44, 0.44 and 0.46.
    if (name.starts_with("dark ")) return shaded(name.substr(5), Vec3(0.1f, 0.12f, 0.25f), 0.16f);
    for (std::size_t i = 0; i < tints.size(); ++i)
        if (name == "tint" + std::to_string(i + 1)) return tints[i];
    const auto known = recipes.Palette().find(name);
    if (known == recipes.Palette().end()) throw ContentError(path, "no colour '" + name + "' in the palette");
    return {known->second, 0};
}

MeshMaker::Swatches MeshMaker::Colors(const Paint& paint) const {
    // Without paint there is still one step with one white swatch: At divides by both sizes, so
    // neither list may be empty.
    if (paint.steps.empty()) return {{Swatch{}}};
    Swatches colors;
    for (const auto& step : paint.steps) {
        auto& round = colors.emplace_back();
        // Names are resolved with the tints of this moment. A later change of the tints does not
        // reach swatches made before.
        for (const std::string& name : step) round.push_back(SwatchNamed(name, paint.path, _recipes, tints));
    }
    return colors;
}

std::uint32_t MeshMaker::Corner(Vec3 place, Vec3 normal, const Swatch& swatch) {
    // The inverse transpose keeps normals square to their surface when the place scales its axes
    // differently or mirrors one. A scale of 0 on an axis has no inverse and would spoil them.
    const glm::mat3 normals = glm::transpose(glm::inverse(glm::mat3(_place)));
    _mesh.vertices.push_back({Vec3(_place * Vec4(place, 1)), glm::normalize(normals * normal),
                              Bytes4(glm::round(swatch.color * 255.f)), swatch.tint});
    return static_cast<std::uint32_t>(_mesh.vertices.size() - 1);
}

void MeshMaker::Triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    const Vertex &first = _mesh.vertices[a], &second = _mesh.vertices[b], &third = _mesh.vertices[c];
    const Vec3 face = glm::cross(second.position - first.position, third.position - first.position);
    // The cross product is twice the area long, so its square falls below this for an area under
    // 0.0000005.
    if (glm::dot(face, face) < 1e-12f) return; // no area, as at the tip of a cone
    // The normals decide which side is the front, so callers may give the corners either way
    // round. This also sets right the triangles of a mirrored place, which would otherwise turn
    // inside out.
    if (glm::dot(face, first.normal + second.normal + third.normal) < 0) std::swap(b, c);
    // The first corner alone decides, so the corners of one triangle should agree on whether they
    // let light through.
    auto& indexes = first.color.a == 255 ? _mesh.solid : _mesh.glass;
    indexes.insert(indexes.end(), {a, b, c});
}

void MeshMaker::Quad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) {
    // The corners must follow each other round the edge, as the cut runs from a to c. When two
    // neighbours coincide, one half has no area and drops out.
    Triangle(a, b, c);
    Triangle(a, c, d);
}

void MeshMaker::Face(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 normal, const Swatch& swatch) {
    // Makes vertices of its own, so that the face looks flat and shares no normal with what lies
    // beside it.
    const std::uint32_t first = Corner(a, normal, swatch), second = Corner(b, normal, swatch);
    const std::uint32_t third = Corner(c, normal, swatch), fourth = Corner(d, normal, swatch);
    Quad(first, second, third, fourth);
}

// Where it meets the axis it goes on at the other side: no tip is left there.
static std::vector<Vec2> SmoothProfile(std::span<const Vec2> profile, int steps) {
    std::vector<Vec2> line(profile.begin(), profile.end());
    if (steps <= 1 || line.size() < 3) return line;
    const auto mirrored = [](Vec2 point) { return Vec2(-point.x, point.y); };
    const bool beginsAtAxis = line.front().x == 0, endsAtAxis = line.back().x == 0;
    // The mirrored neighbour lets the curve cross the axis level. With (0, -1), (1, 0), (0, 1),
    // the point (-1, 0) is put at both ends.
    if (endsAtAxis) line.push_back(mirrored(line[line.size() - 2]));
    if (beginsAtAxis) line.insert(line.begin(), mirrored(line[1]));
    std::vector<Vec2> smooth = SmoothLine(line, steps, false);
    // Cuts off what was made of the mirrored pieces. In that example 2 steps give 9 points for the
    // 4 pieces; taking 2 from either end leaves the 5 of the true profile, from axis to axis.
    if (endsAtAxis) smooth.resize(smooth.size() - static_cast<std::size_t>(steps));
    if (beginsAtAxis) smooth.erase(smooth.begin(), smooth.begin() + steps);
    return smooth;
}

void MeshMaker::Lathe(std::span<const Vec2> profile, int sides, bool smooth, const Swatches& colors) {
    // A rounder profile has more pieces, so Turn is told how many belong to one of the recipe's:
    // colours then cover the same stretch at any roundness.
    const int round = StepsOf(sides), along = smooth ? round : 1;
    Turn(SmoothProfile(profile, along), sides * round, smooth, colors, along, round);
}

void MeshMaker::Ball(int rings, int sides, const Swatches& colors) {
    const int steps = StepsOf(sides), count = rings * steps;
    std::vector<Vec2> profile;
    for (int i = 0; i <= count; ++i) {
        const float angle = glm::radians(180 * static_cast<float>(i) / static_cast<float>(count) - 90);
        // Runs from the lowest point to the highest, which makes the normals in Turn point
        // outwards. Rounding may leave the cosine at the ends slightly below 0; the limit makes it
        // exactly 0, which Turn compares with.
        profile.push_back({std::max(std::cos(angle), 0.f), std::sin(angle)});
    }
    Turn(profile, sides * steps, true, colors, steps, steps);
}

int MeshMaker::StepsOf(int sides) const {
    static constexpr int Round = 48; // sides: nobody sees more
    // With a roundness of 4, 12 sides become 48 (4 for each), 20 become 40, and 60 stay as they
    // are. Neither sides nor roundness may be below 1.
    return std::clamp(Round / sides, 1, roundness);
}

void MeshMaker::Turn(std::span<const Vec2> profile, int sides, bool smooth, const Swatches& colors, int along,
                     int round) {
    const auto normalOf = [&](std::size_t piece) {
        // The piece turned a quarter clockwise: one that goes up, (0, 1), looks out along (1, 0).
        // So the outer wall of a profile must run upwards. The limit below avoids a division by 0
        // where two points coincide.
        const Vec2 along = profile[piece + 1] - profile[piece];
        return Vec2(along.y, -along.x) / std::max(glm::length(along), 1e-6f);
    };
    for (std::size_t i = 0; i + 1 < profile.size(); ++i) {
        // These are the normals at the two ends of the piece. When smooth, each is averaged with
        // the piece beyond that end, which reaches the same average from its side, so no seam
        // shows although the pieces share no vertices. The small addition keeps opposite normals
        // from adding up to 0.
        Vec2 low = normalOf(i), high = low;
        if (smooth && i > 0) low = glm::normalize(low + normalOf(i - 1) + 1e-5f);
        if (smooth && i + 2 < profile.size()) high = glm::normalize(high + normalOf(i + 1) + 1e-5f);
        // At the axis a rounded surface is level, so its normal goes straight up or down. The
        // average of the pieces would lean outwards differently on each side and show a point
        // there.
        if (smooth && along > 1 && profile[i].x == 0) low = {0, std::copysign(1.f, low.y)};
        if (smooth && along > 1 && profile[i + 1].x == 0) high = {0, std::copysign(1.f, high.y)};
        for (int side = 0; side < sides; ++side) {
            // Both counts go back to those of the recipe: with 4 pieces for one, pieces 0 to 3
            // take the first colour and 4 to 7 the second.
            const Swatch& swatch =
                At(colors, i / static_cast<std::size_t>(along), static_cast<std::size_t>(side / round));
            const auto corner = [&](int at, Vec2 place, Vec2 normal) {
                const float angle = static_cast<float>(at) * FullTurn / static_cast<float>(sides);
                const float x = std::cos(angle), z = std::sin(angle);
                return Corner({place.x * x, place.y, place.x * z}, {normal.x * x, normal.y, normal.x * z}, swatch);
            };
            const std::uint32_t a = corner(side, profile[i], low), b = corner(side, profile[i + 1], high);
            const std::uint32_t c = corner(side + 1, profile[i + 1], high), d = corner(side + 1, profile[i], low);
            // Where the profile touches the axis, two of these corners coincide and one triangle
            // is left.
            Quad(a, b, c, d);
        }
    }
}

void MeshMaker::Sweep(std::span<const Vec2> profile, std::span<const Vec3> line, bool closed, const Swatches& colors,
                      int placesAlong, int placesRound) {
    struct RingPoint {
        Vec3 place, normal;
    };
    const std::size_t count = profile.size(), places = line.size();
    const auto ringAt = [&](std::size_t at) {
        // The direction at a place comes from its two neighbours, so a ring stands halfway into a
        // bend. An open line uses the end itself where a neighbour is lacking. The two must not
        // coincide, or there would be no direction.
        const Vec3 before = at > 0 ? line[at - 1] : closed ? line[places - 1] : line[0];
        const Vec3 after = at + 1 < places ? line[at + 1] : closed ? line[0] : line[at];
        const Vec3 along = glm::normalize(after - before);
        Vec3 right = glm::cross(Vec3(0, 1, 0), along);
        // A line within about 3 degrees of straight up or down has no clear right, so the x axis
        // stands in for it.
        right = glm::length(right) < 0.05f ? Vec3(1, 0, 0) : glm::normalize(right);
        const Vec3 up = glm::cross(along, right);
        std::vector<RingPoint> ring;
        for (std::size_t i = 0; i < count; ++i) {
            // The normal is the way from one neighbour to the other, turned a quarter clockwise.
            // It points outwards when the profile runs anticlockwise, so profiles must.
            const Vec2 edge = glm::normalize(profile[(i + 1) % count] - profile[(i + count - 1) % count]);
            ring.push_back({line[at] + right * profile[i].x + up * profile[i].y, right * edge.y - up * edge.x});
        }
        return ring;
    };
    std::vector<RingPoint> last = ringAt(0);
    // A closed line gets one more round, which joins the last ring to the first: 5 places give 5
    // sections, and 4 when open. The ends of an open line stay open.
    for (std::size_t at = 1; at < places + (closed ? 1 : 0); ++at) {
        std::vector<RingPoint> next = ringAt(at % places);
        for (std::size_t i = 0; i < count; ++i) {
            const Swatch& swatch =
                At(colors, (at - 1) / static_cast<std::size_t>(placesAlong), i / static_cast<std::size_t>(placesRound));
            // The vertices are made anew for each section, since neighbours may differ in colour;
            // the normals agree, so it still looks smooth.
            const auto corner = [&](const RingPoint& point) { return Corner(point.place, point.normal, swatch); };
            const std::size_t beside = (i + 1) % count;
            const std::uint32_t a = corner(last[i]), b = corner(last[beside]), c = corner(next[beside]);
            Quad(a, b, c, corner(next[i]));
        }
        last = std::move(next);
    }
}

static float DistanceToShore(Vec2 place, std::span<const Vec2> outline) {
    float nearest = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vec2 from = outline[i], way = outline[(i + 1) % outline.size()] - from;
        // Tells how far along the edge the nearest point lies: 0 at its start, 1 at its end.
        // Beyond either it is clamped to the corner. An edge without length counts as a point.
        const float along = glm::dot(place - from, way) / std::max(glm::dot(way, way), 1e-6f);
        nearest = std::min(nearest, glm::distance(place, from + way * std::clamp(along, 0.f, 1.f)));
    }
    return nearest;
}

// From there all of the shore can be seen, if it can from anywhere: triangles between them would flicker where they
// overlap.
static Vec2 MiddleOf(std::span<const Vec2> outline) {
    // The average of the corners may lie outside a bent outline. Each round pushes the middle over
    // the edges it is behind, and as one push may undo another, there are several rounds.
    static constexpr int Rounds = 20;
    static constexpr float Inside = 0.05f; // units
    Vec2 middle(0);
    for (const Vec2 point : outline) middle += point / static_cast<float>(outline.size());
    for (int round = 0; round < Rounds; ++round)
        for (std::size_t i = 0; i < outline.size(); ++i) {
            const Vec2 way = outline[(i + 1) % outline.size()] - outline[i];
            // The left of an edge is inside, so the outline must run anticlockwise.
            const Vec2 inwards = SetLength(Vec2(-way.y, way.x), 1);
            const float depth = glm::dot(middle - outline[i], inwards);
            // At a depth of -0.3 it moves by 0.35, to stand 0.05 inside.
            if (depth < 0) middle += inwards * (Inside - depth);
        }
    return middle;
}

void MeshMaker::Water(std::span<const Vec2> outline, Color color, bool isOpen) {
    static constexpr float OpenSea = 1000; // units from the shore: so shaders know it
    const Vec2 middle = MiddleOf(outline);
    // Distances must grow with the place as positions do. The length of its x axis serves for all
    // directions, which holds for an even scale.
    const float unit = glm::length(Vec3(_place[0]));
    const auto add = [&](std::size_t i, float out) {
        // At 1 this is the shore, at 0 the middle. The remainder lets i + 1 go past the last
        // corner to the first.
        const Vec2 place = glm::mix(middle, outline[i % outline.size()], out);
        _mesh.water.push_back({Vec3(_place * Vec4(place.x, 0, place.y, 1)),
                               (isOpen ? OpenSea : DistanceToShore(place, outline)) * unit, Vec2(0), 1,
                               Bytes4(glm::round(color * 255.f))});
    };
    static constexpr std::array Rings{1.f, 0.88f, 0.66f, 0.f}; // narrow at the shore, where the foam is
    for (std::size_t ring = 0; ring + 1 < Rings.size(); ++ring)
        for (std::size_t i = 0; i < outline.size(); ++i) {
            add(i, Rings[ring]);
            add(i + 1, Rings[ring]);
            add(i + 1, Rings[ring + 1]);
            // The innermost ring ends in one point, so one triangle is enough there. An outline of
            // 12 corners gives 5 triangles for each side, 60 in all.
            if (Rings[ring + 1] == 0) continue;
            add(i, Rings[ring]);
            add(i + 1, Rings[ring + 1]);
            add(i, Rings[ring + 1]);
        }
}

void MeshMaker::Stream(std::span<const Vec3> line, float halfWidth, Color color, std::span<const float> alphas) {
    const float unit = glm::length(Vec3(_place[0]));
    // A run of 0 down is what marks a pool, so a stream has to begin above it.
    float down = 1; // anything but 0
    const auto add = [&](std::size_t at, float side, float run) {
        const Vec3 along = line[std::min(at + 1, line.size() - 1)] - line[at > 0 ? at - 1 : 0];
        // Steps aside level, square to the line. A line that goes straight up or down has no such
        // side and cannot be used.
        const Vec3 place = line[at] + side * halfWidth * glm::normalize(glm::cross(Vec3(0, 1, 0), along));
        // It is 0 at both edges and halfWidth in the middle.
        const float shore = (1 - std::abs(side)) * halfWidth;
        _mesh.water.push_back({Vec3(_place * Vec4(place, 1)), shore * unit, Vec2(side * halfWidth, run) * unit,
                               alphas.empty() ? 1 : alphas[at], Bytes4(glm::round(color * 255.f))});
    };
    for (std::size_t at = 1; at < line.size(); ++at) {
        const float next = down + glm::distance(line[at - 1], line[at]);
        // Two strips side by side, from -1 to 0 and from 0 to 1. With one strip both of its sides
        // would be shores, and the distance to the shore would be 0 right across.
        for (const float side : {-1.f, 0.f}) {
            add(at - 1, side, down);
            add(at - 1, side + 1, down);
            add(at, side + 1, next);
            add(at - 1, side, down);
            add(at, side + 1, next);
            add(at, side, next);
        }
        down = next;
    }
}

void MeshMaker::Lamp(float reach, Color color) {
    // The last column of the place is where its origin lies; the length of the first tells how
    // much it enlarges.
    _mesh.lamps.push_back({Vec3(_place[3]), reach * glm::length(Vec3(_place[0])), color});
}

void MeshMaker::Append(const std::string& recipe) {
    const auto mesh = _recipes.Get(recipe, roundness);
    // Works on the copy, as the recipe's own mesh is shared. Vertices with tint 0 have their final
    // colour.
    for (Vertex& vertex : _mesh.Add(*mesh, _place)) {
        if (vertex.tint == 0) continue;
        const Swatch& tint = tints[vertex.tint - 1u];
        // A vertex of tint 2 takes the colour of tints[1]. If that swatch is itself a tint, the
        // vertex keeps its number and waits for whoever includes this mesh; otherwise it becomes 0
        // and the colour is settled.
        vertex.color = Bytes4(glm::round(Vec4(vertex.color) * tint.color));
        vertex.tint = tint.tint;
    }
    const float unit = glm::length(Vec3(_place[0]));
    // Add leaves out the water, so it is brought over here, with its distances scaled as in Water
    // and Stream. Tints do not touch it.
    for (const WaterVertex& vertex : mesh->water)
        _mesh.water.push_back({Vec3(_place * Vec4(vertex.position, 1)), vertex.shore * unit, vertex.stream * unit,
                               vertex.alpha, vertex.color});
}

void MeshMaker::Blend(Color towards, float by) {
    for (Vertex& vertex : _mesh.vertices) {
        // This colour is still to be multiplied, so a blend now would be tinted along with it.
        if (vertex.tint != 0) continue;
        // A quarter of the way to white takes 100 to 139. The alpha is kept.
        const Vec3 blended = glm::mix(Vec3(vertex.color), Vec3(towards) * 255.f, by);
        vertex.color = Bytes4(glm::round(blended), vertex.color.a);
    }
}

std::string MeshMaker::Say(const std::string& term) const { return _recipes.Say(term); }

std::vector<Vec2> CirclePoints(float radius, int steps) {
    std::vector<Vec2> points;
    for (int i = 0; i < steps; ++i) {
        // With 4 steps the angles are 0, 90, 180 and 270 degrees. The first point is not repeated
        // at the end, so users close the circle themselves.
        const float angle = static_cast<float>(i) * FullTurn / static_cast<float>(steps);
        points.push_back(radius * GetDirection(angle));
    }
    return points;
}

template <class Vector>
static std::vector<Vector> Smoothed(std::span<const Vector> points, int steps, bool closed) {
    // Two points make a straight line and are given back as they are, without points in between,
    // so callers must not count on the number of steps.
    if (steps <= 1 || points.size() < 3) return {points.begin(), points.end()};
    const auto count = static_cast<int>(points.size());
    const auto at = [&](int i) {
        // A closed line wraps round, also for -1; an open one repeats its end points as the
        // neighbours they lack.
        return points[static_cast<std::size_t>(closed ? (i + count) % count : std::clamp(i, 0, count - 1))];
    };
    std::vector<Vector> line;
    for (int i = 0; i < (closed ? count : count - 1); ++i)
        for (int step = 0; step < steps; ++step) {
            const float t = static_cast<float>(step) / static_cast<float>(steps);
            const Vector a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
            // A Catmull-Rom curve from b to c, with a and d shaping the bend. At t = 0 it gives b
            // exactly, which is why the line goes through all points.
            line.push_back(0.5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * (t * t) +
                                   (3.f * b - a - 3.f * c + d) * (t * t * t)));
        }
    // The loop stops short of the last point. So 5 points with 4 steps give 17 when open, and 20
    // when closed.
    if (!closed) line.push_back(points.back());
    return line;
}
std::vector<Vec2> SmoothLine(std::span<const Vec2> points, int steps, bool closed) {
    return Smoothed(points, steps, closed);
}
std::vector<Vec3> SmoothLine(std::span<const Vec3> points, int steps, bool closed) {
    return Smoothed(points, steps, closed);
}
