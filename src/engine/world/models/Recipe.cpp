/*
 * Reads the paints of recipes and turns their shapes into triangles. A recipe sets the roundness
 * and adds its shapes in turn; each stands at its own place within that of its parent, and hands
 * profiles, lines or corners to the maker. Shapes that hold others go through the same Add again,
 * once for each copy, and may change the tints meanwhile, but put them back afterwards. Outlines
 * run anticlockwise, which the code for normals, bevels and water relies on.
 */
#include "engine/world/models/Recipe.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Vectors.h"
#include "engine/world/models/MeshMaker.h"

static const EntryKind<Recipe::Shape, Recipe::Box, Recipe::Lathe, Recipe::Ball, Recipe::Rod, Recipe::Ring, Recipe::Tube,
                       Recipe::Flume, Recipe::Plate, Recipe::Sheet, Recipe::Way, Recipe::Word, Recipe::Glow,
                       Recipe::Water, Recipe::Lamp, Recipe::Group, Recipe::Mirror, Recipe::Row, Recipe::Round,
                       Recipe::Along, Recipe::Copies, Recipe::Include>
    shapeKinds;

void Read(const json::value& value, Paint& out, Reading& reading, const Place& at) {
    out.path = at.Path();
    out.steps.clear();
    if (!value.is_array()) {
        // A single value is one step with one colour. In a list, each entry is a step along the
        // shape, and a list within it gives the colours round it: [["sun", "sky"], "sea"] makes
        // two steps, the first with two colours.
        Read(value, out.steps.emplace_back().emplace_back(), reading, at);
        return;
    }
    int index = 0;
    for (const json::value& step : ReadList(value, at)) {
        const Place here{&at, {}, index++};
        if (step.is_array())
            Read(step, out.steps.emplace_back(), reading, here);
        else
            Read(step, out.steps.emplace_back().emplace_back(), reading, here);
        // MeshMaker::At takes the remainder by the size of a step, so an empty one must not get
        // through.
        if (out.steps.back().empty()) throw ContentError(here, "needs a colour");
    }
}

// The area has a sign: positive when the points run anticlockwise. The square (0, 0), (1, 0), (1,
// 1), (0, 1) gives 1, and -1 in reverse order.
static float Area(const std::vector<Vec2>& points) {
    float area = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vec2 a = points[i], b = points[(i + 1) % points.size()];
        area += a.x * b.y - b.x * a.y;
    }
    return area / 2;
}

// A curve needs its corners where it bends: many there, and none where it runs straight.
static std::vector<Vec2> BentLine(const std::vector<Vec2>& points, int smooth) {
    static constexpr int Finer = 4;
    static const float straight = std::cos(glm::radians(5.f));
    if (smooth <= 1) return points;
    // Samples more finely than needed, then drops points where the line hardly turns.
    const std::vector<Vec2> fine = SmoothLine(points, smooth * Finer, true);
    std::vector<Vec2> bent;
    for (std::size_t i = 0; i < fine.size(); ++i) {
        const Vec2 at = fine[i], before = bent.empty() ? fine.back() : bent.back(), next = fine[(i + 1) % fine.size()];
        // Compares the way from the last point kept with the way to the next, so a slow bend adds
        // up until it passes 5 degrees and a point is kept.
        if (glm::dot(glm::normalize(at - before), glm::normalize(next - at)) < straight) bent.push_back(at);
    }
    return bent;
}

std::vector<Vec2> Outline::Corners(int finer) const {
    std::vector<Vec2> corners;
    if (!points.empty()) {
        corners = BentLine(points, smooth * finer);
        // Points may be given either way round; from here on they run anticlockwise, as those of
        // the other two forms do.
        if (Area(corners) < 0) std::reverse(corners.begin(), corners.end());
    } else if (corner < 0) {
        for (const Vec2 point : CirclePoints(0.5f, steps)) corners.push_back(point * size);
    } else {
        // The arc of a corner of 0.25 gets 3 pieces, of 1 gets 5, and of 4 gets 9, before finer
        // multiplies them.
        const int pieces = std::clamp(static_cast<int>(5 * std::sqrt(corner)), 3, 9) * finer;
        // The centres of the arcs: a size of 4 by 2 with corners of 0.5 has them at 1.5 and 0.5 to
        // either side.
        const Vec2 straight = size / 2.f - corner;
        for (int quarter = 0; quarter < 4; ++quarter)
            for (int i = 0; i <= pieces; ++i) {
                const float angle = glm::radians(
                    90 * (static_cast<float>(quarter) + static_cast<float>(i) / static_cast<float>(pieces)));
                const Vec2 side(quarter == 0 || quarter == 3 ? 1 : -1, quarter < 2 ? 1 : -1);
                corners.push_back(side * straight + corner * GetDirection(angle));
                // Without a radius the points of an arc would coincide, so one is enough.
                if (corner == 0) break;
            }
    }
    if (wider == 0) return corners;
    // Moves a copy, so that each shift is worked out from neighbours that have not moved yet.
    std::vector<Vec2> pushed = corners;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vec2 at = corners[i], next = corners[(i + 1) % corners.size()];
        // The sum of the directions of both edges halves the corner between them; turned a quarter
        // clockwise it points out of the outline. The corner itself moves by wider, so at a right
        // angle the edges move by about 0.71 of it.
        const Vec2 along =
            SetLength(at - corners[(i + corners.size() - 1) % corners.size()], 1) + SetLength(next - at, 1);
        pushed[i] += SetLength(Vec2(along.y, -along.x), wider);
    }
    return pushed;
}

static Mat4 PlaceOf(Vec3 at, Vec3 turn, Vec3 scale) {
    Mat4 place = glm::mat4_cast(Turned(turn));
    // Scaling the columns of the turn means that a point is scaled first, along the shape's own
    // axes, then turned and at last moved.
    for (int axis = 0; axis < 3; ++axis) place[axis] *= scale[axis];
    place[3] = Vec4(at, 1);
    return place;
}

static void Add(const Recipe::Shapes& shapes, MeshMaker& maker) {
    for (const auto& shape : shapes)
        maker.In(PlaceOf(shape->at, shape->turn, shape->scale), [&] { shape->AddTo(maker); });
}

// Its edges are arcs of so many steps on each of their two faces. Faces meet where both look out half and half.
static void AddRound(const Recipe::Box& box, int steps, MeshMaker& maker) {
    const auto swatch = maker.FirstColor(box.color);
    // The centres of the rounding: a vertex lies on this smaller box, pushed out by edge along its
    // normal. The edge must not exceed half of the shortest side, or the box would turn inside
    // out.
    const Vec3 inner = box.size / 2.f - box.edge;
    const int count = 2 * steps + 2; // of the lines across a face, either way
    const auto slope = [&](int line) {
        // With 1 step the four lines have slopes of -1, 0, 0 and 1. The two in the middle share
        // the normal of the flat part but lie at opposite ends of it; the outer ones lean 45
        // degrees, where the next face begins.
        const int fromFlat = line <= steps ? line - steps : line - steps - 1;
        return std::tan(glm::radians(45.f) * static_cast<float>(fromFlat) / static_cast<float>(steps));
    };
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.f, 1.f}) {
            const auto corner = [&](int u, int v) {
                Vec3 normal(0), place(0);
                normal[axis] = side;
                normal[(axis + 1) % 3] = slope(u);
                normal[(axis + 2) % 3] = slope(v);
                normal = glm::normalize(normal);
                place[axis] = side;
                place[(axis + 1) % 3] = u <= steps ? -1.f : 1.f;
                place[(axis + 2) % 3] = v <= steps ? -1.f : 1.f;
                return maker.Corner(place * inner + normal * box.edge, normal, swatch);
            };
            for (int u = 0; u + 1 < count; ++u)
                for (int v = 0; v + 1 < count; ++v)
                    maker.Quad(corner(u, v), corner(u + 1, v), corner(u + 1, v + 1), corner(u, v + 1));
        }
}

void Recipe::Box::AddTo(MeshMaker& maker) const {
    // Rounding needs at least one step, which it gets from a roundness of 3. Below that, edges are
    // cut off flat by the code that follows.
    if (edge > 0 && maker.Finer() > 1) return AddRound(*this, maker.Finer() - 1, maker);
    const Vec3 half = size / 2.f;
    const auto swatch = maker.FirstColor(color);
    std::array<std::array<std::uint32_t, 3>, 8> corners; // each has one vertex for each of its three faces
    for (unsigned corner = 0; corner < 8; ++corner)
        for (int axis = 0; axis < 3; ++axis) {
            // The bits of a corner's number tell its side on x, y and z: 0 is lowest on each, 7
            // highest.
            const Vec3 side(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
            Vec3 normal(0);
            normal[axis] = side[axis];
            corners[corner][static_cast<unsigned>(axis)] =
                maker.Corner(side * (half - edge) + normal * edge, normal, swatch);
        }
    for (unsigned axis = 0; axis < 3; ++axis) {
        // As bits, u and v step across a face and w goes to the opposite one, so k picks one of
        // the two.
        const unsigned next = (axis + 1) % 3, last = (axis + 2) % 3, u = 1u << next, v = 1u << last, w = 1u << axis;
        for (const unsigned k : {0u, w})
            maker.Quad(corners[k][axis], corners[k | u][axis], corners[k | u | v][axis], corners[k | v][axis]);
        if (edge > 0)
            for (const unsigned k : {0u, u, v, u | v})
                maker.Quad(corners[k][next], corners[k | w][next], corners[k | w][last], corners[k][last]);
    }
    if (edge > 0)
        for (const auto& corner : corners) maker.Triangle(corner[0], corner[1], corner[2]);
}

void Recipe::Lathe::AddTo(MeshMaker& maker) const { maker.Lathe(profile, sides, smooth, maker.Colors(color)); }

void Recipe::Ball::AddTo(MeshMaker& maker) const {
    // A ball of radius 1 is scaled, so radii that differ make it an ellipsoid.
    maker.In(PlaceOf(Vec3(0), Vec3(0), radius), [&] { maker.Ball(rings, sides, maker.Colors(color)); });
}

void Recipe::Rod::AddTo(MeshMaker& maker) const {
    const Vec3 along = to - from;
    const float length = glm::length(along);
    const Vec3 up = along / length;
    // A helper axis that is nearly parallel to the rod would leave no right to speak of, so a
    // steep rod takes x instead of y. The ends must not coincide, as there would be no direction.
    const Vec3 right = glm::normalize(glm::cross(std::abs(up.y) > 0.9f ? Vec3(1, 0, 0) : Vec3(0, 1, 0), up));
    // Goes up the side, then in over the end at to. The end at from stays open. With an endRadius
    // of 0 the last piece has no area and a cone is left.
    const Vec2 profile[] = {{radius, 0}, {endRadius < 0 ? radius : endRadius, length}, {0, length}};
    maker.In(Mat4(Vec4(right, 0), Vec4(up, 0), Vec4(glm::cross(right, up), 0), Vec4(from, 1)),
             [&] { maker.Lathe(profile, sides, false, maker.Colors(color)); });
}

void Recipe::Ring::AddTo(MeshMaker& maker) const {
    std::vector<Vec3> line;
    const int finer = maker.Finer();
    for (const Vec2 point : CirclePoints(radius, steps * finer)) line.push_back({point.x, 0, point.y});
    // The circles have finer times as many points, and a colour lasts for as many, so the pattern
    // stays the same at any roundness.
    maker.Sweep(CirclePoints(thickness, sides * finer), line, true, maker.Colors(color), finer, finer);
}

void Recipe::Tube::AddTo(MeshMaker& maker) const {
    // A line that is not smoothed gets no further points, so its colours must change at each of
    // them.
    const int finer = maker.Finer(), along = smooth > 1 ? finer : 1;
    const std::vector<Vec3> line = SmoothLine(points, smooth * along, closed);
    const auto colors = maker.Colors(color);
    maker.Sweep(CirclePoints(radius, sides * finer), line, closed, colors, along, finer);
    if (closed || finer == 1) return;
    const auto close = [&](Vec3 end, std::size_t piece) { // from near one would look into it
        // A small ball of the tube's radius fills the opening, in the colour of the piece that
        // ends there; the index of that piece is turned back into a step of colour.
        maker.In(PlaceOf(end, Vec3(0), Vec3(radius)),
                 [&] { maker.Ball(2, 5, {{MeshMaker::At(colors, piece / static_cast<std::size_t>(along), 0)}}); });
    };
    close(line.front(), 0);
    close(line.back(), line.size() - 2);
}

static Color ColorOf(const Paint& water, const MeshMaker& maker) {
    if (!water.steps.empty()) return maker.FirstColor(water).color;
    // Without paint it is the palette's water with an alpha of 0, which marks the usual blue in a
    // WaterVertex.
    return {Vec3(maker.FirstColor({{{"water"}}, {}}).color), 0};
}

void Recipe::Flume::AddTo(MeshMaker& maker) const {
    // A trough, seen along it, anticlockwise from its left upper edge; in radii
    static constexpr std::array Profile{Vec2(-1, 0.84f),   Vec2(-0.84f, 0),    Vec2(0.84f, 0),      Vec2(1, 0.84f),
                                        Vec2(0.88f, 0.9f), Vec2(0.48f, 0.04f), Vec2(-0.48f, 0.04f), Vec2(-0.88f, 0.9f)};
    // At this level the inner wall is about 0.59 from the middle, so a half width of 0.6 leaves no
    // gap.
    static constexpr float WaterLevel = 0.28f, WaterHalf = 0.6f; // reaches into the walls
    const auto without = maker.Colors(color), within = maker.Colors(inside);
    const auto edge = maker.FirstColor(rim);
    MeshMaker::Swatches colors;
    for (std::size_t at = 0; at < std::max(without.size(), within.size()); ++at) {
        const auto outer = MeshMaker::At(without, at, 0), inner = MeshMaker::At(within, at, 0);
        // One swatch for each piece of the profile, in its order: three of the outer wall, a rim,
        // three of the inner wall and the other rim. Changing Profile means changing this too.
        // Where one paint has fewer steps, it starts over.
        colors.push_back({outer, outer, outer, edge, inner, inner, inner, edge});
    }
    std::vector<Vec2> profile;
    for (const Vec2 point : Profile) profile.push_back(point * radius);
    std::vector<Vec3> line = SmoothLine(points, smooth, false);
    maker.Sweep(profile, line, false, colors);
    // The trough is done, so its line can be lifted to the surface: by 0.56 for a radius of 2.
    for (Vec3& point : line) point.y += radius * WaterLevel;
    maker.Stream(line, radius * WaterHalf, ColorOf(water, maker));
}

static bool IsConvex(const std::vector<Vec2>& outline) { // and anticlockwise, as they are
    for (std::size_t i = 0, count = outline.size(); i < count; ++i) {
        const Vec2 before = outline[(i + 1) % count] - outline[i], after = outline[(i + 2) % count] - outline[i];
        // A turn to the right is a dent. Corners on a straight line give 0 and pass.
        if (before.x * after.y - before.y * after.x < 0) return false;
    }
    return true;
}

void Recipe::Plate::AddTo(MeshMaker& maker) const {
    Outline shown = outline;
    shown.steps *= maker.roundness;
    const std::vector<Vec2> foot = shown.Corners(maker.Finer());
    std::vector<Vec2> top = foot;
    if (bevel > 0) {
        // Corners applies wider after it has made the points, so top and foot have as many of
        // them, and the same index means the same corner. The sides below depend on this.
        shown.wider -= bevel;
        top = shown.Corners(maker.Finer());
    }
    Vec2 middle(0);
    for (const Vec2 point : top) middle += point / static_cast<float>(top.size());
    const auto above = maker.FirstColor(color), beside = side.steps.empty() ? above : maker.FirstColor(side);
    const auto onTop = [&](Vec2 point) { return maker.Corner({point.x, height, point.y}, {0, 1, 0}, above); };
    const bool isConvex = IsConvex(top); // then two triangles fewer cover it
    // A convex top is a fan from its last corner, otherwise one from the average of its corners.
    // In the second case the average must see all of them, or triangles would overlap.
    const std::uint32_t centre = onTop(isConvex ? top.back() : middle);
    for (std::size_t i = 0; i < foot.size(); ++i) {
        const std::size_t next = (i + 1) % foot.size();
        // The fan leaves out the two triangles that contain its own corner: a square needs those
        // for i = 0 and 1.
        if (!isConvex || i + 2 < foot.size()) maker.Triangle(centre, onTop(top[i]), onTop(top[next]));
        if (height <= 0) continue;
        const Vec2 along = foot[next] - foot[i];
        // The right of an edge is outside. The tiny rise keeps the normal from being 0 where two
        // corners coincide.
        const Vec3 out = glm::normalize(Vec3(along.y, 0, -along.x) + Vec3(0, 1e-6f, 0));
        // Over a bevel the normal leans upwards, so the slope catches light from above. Nothing
        // covers the underside.
        maker.Face({foot[i].x, 0, foot[i].y}, {foot[next].x, 0, foot[next].y}, {top[next].x, height, top[next].y},
                   {top[i].x, height, top[i].y}, out + Vec3(0, bevel > 0 ? 0.6f : 0, 0), beside);
    }
}

void Recipe::Sheet::AddTo(MeshMaker& maker) const {
    const auto colors = maker.Colors(color);
    const bool isRound = !lines.empty() && lines[0].size() > 5 && lines[0].front() == lines[0].back(); // as eyes are
    // Straight sheets keep the points they were given, whatever the roundness. The first line
    // decides for all of them.
    const int steps = isRound ? maker.roundness : 1;
    std::vector<std::vector<Vec3>> shown;
    for (const std::vector<Vec3>& line : lines) shown.push_back(SmoothLine(line, steps, false));
    for (std::size_t line = 0; line + 1 < shown.size(); ++line)
        for (std::size_t i = 0; i + 1 < std::min(shown[line].size(), shown[line + 1].size()); ++i) {
            const Vec3 a = shown[line][i], b = shown[line][i + 1], c = shown[line + 1][i + 1], d = shown[line + 1][i];
            // The cross product of the diagonals gives one normal for four corners that need not
            // lie in a plane.
            Vec3 normal = glm::cross(c - a, d - b);
            if (glm::dot(normal, normal) < 1e-12f) continue;
            // For an upright sheet y is 0 and z decides: (0, 0, 1) becomes (0, 0, -1). The factor
            // is small so that even a slight slope upwards counts more.
            if (normal.y - 0.01f * normal.z < 0) normal = -normal; // it shows its upper side, or the player's
            const auto& swatch = MeshMaker::At(colors, line, i / static_cast<std::size_t>(steps));
            maker.Face(a, b, c, d, normal, swatch);
            // The back needs vertices of its own, as its normals are opposite; Triangle then turns
            // its corners round.
            if (bothSides) maker.Face(a, b, c, d, -normal, swatch);
        }
}

void Recipe::Way::AddTo(MeshMaker& maker) const {
    static constexpr float Height = 0.015f; // above its edge
    const std::vector<Vec2> line = SmoothLine(points, smooth, false);
    const auto along = [&](std::size_t i) {
        // The direction between both neighbours, or along the one piece there is at an end.
        return glm::normalize(line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0]);
    };
    const auto band = [&](float half, float height, const MeshMaker::Swatch& swatch) {
        std::uint32_t left = 0, right = 0;
        for (std::size_t i = 0; i < line.size(); ++i) {
            const Vec2 aside = half * Vec2(along(i).y, -along(i).x), a = line[i] - aside, b = line[i] + aside;
            const std::uint32_t newLeft = maker.Corner({a.x, height, a.y}, {0, 1, 0}, swatch);
            const std::uint32_t newRight = maker.Corner({b.x, height, b.y}, {0, 1, 0}, swatch);
            // Pieces share the vertices between them, so the band has no gaps in its bends.
            if (i > 0) maker.Quad(left, right, newRight, newLeft);
            left = newLeft;
            right = newRight;
        }
    };
    // The edge is a wider band that runs on beneath the way. The way is slightly higher, so the
    // two do not flicker.
    if (edge > 0) band(width / 2 + edge, 0, maker.FirstColor(edgeColor));
    band(width / 2, Height, maker.FirstColor(color));
    if (stones.steps.empty()) return;
    const auto swatches = maker.Colors(stones);
    // Gives -1 to 1, scattered but the same each time: for i = 2 and 0.6180, the fraction of 1.236
    // is 0.236, which becomes -0.528.
    const auto spread = [](std::size_t i, float by) { return glm::fract(static_cast<float>(i) * by) * 2 - 1; };
    // i / 2 is the place on the line, and the first and last get no stones: with 5 places i goes
    // from 2 to 7, for places 1 to 3.
    for (std::size_t i = 2; i + 2 < 2 * line.size(); ++i) { // two at each place, looking strewn
        const Vec2 half(0.37f + 0.12f * spread(i, 0.7548f), 0.27f + 0.07f * spread(i, 0.5698f));
        // The 0.6 leaves room for the stone itself, which reaches up to 0.49 from its middle: on a
        // way 3 wide it is shifted by at most 0.9 on x and on z.
        const Vec2 place = line[i / 2] + Vec2(spread(i, 0.6180f), spread(i, 0.3247f)) * (width / 2 - 0.6f);
        const float height = Height * 1.4f;
        maker.Face({place.x - half.x, height, place.y - half.y}, {place.x + half.x, height, place.y - half.y},
                   {place.x + half.x, height, place.y + half.y}, {place.x - half.x, height, place.y + half.y},
                   {0, 1, 0}, MeshMaker::At(swatches, i, 0));
    }
}

void Recipe::Glow::AddTo(MeshMaker& maker) const {
    static constexpr int Sides = 24;
    static constexpr std::array Strength{1.f, 0.84f, 0.5f, 0.16f, 0.f}; // from its middle to its edge
    const std::vector<Vec2> edge = CirclePoints(0.5f, Sides);
    const auto corner = [&](std::size_t ring, std::size_t side) {
        const Vec2 place = edge[side % Sides] * size * (static_cast<float>(ring) / (Strength.size() - 1));
        auto swatch = maker.FirstColor(color);
        // The rings are evenly spaced and fade outwards: ring 2 lies halfway to the edge with half
        // the alpha.
        swatch.color.a *= Strength[ring];
        return maker.Corner({place.x, 0, place.y}, {0, 1, 0}, swatch);
    };
    for (std::size_t ring = 0; ring + 1 < Strength.size(); ++ring)
        for (std::size_t side = 0; side < Sides; ++side)
            maker.Quad(corner(ring, side), corner(ring, side + 1), corner(ring + 1, side + 1), corner(ring + 1, side));
}

void Recipe::Water::AddTo(MeshMaker& maker) const { maker.Water(outline.Corners(), ColorOf(color, maker), isOpen); }

void Recipe::Lamp::AddTo(MeshMaker& maker) const { maker.Lamp(reach, maker.FirstColor(color).color); }

void Recipe::Group::AddTo(MeshMaker& maker) const { Add(shapes, maker); }

void Recipe::Mirror::AddTo(MeshMaker& maker) const {
    Add(shapes, maker);
    // The second copy is flipped on x. Corner flips its normals too, and Triangle puts the corners
    // of its triangles in order again.
    maker.In(PlaceOf(Vec3(0), Vec3(0), {-1, 1, 1}), [&] { Add(shapes, maker); });
}

// Adds the shapes once more, with the next of the given colours as the first tint.
static void AddCopy(const Recipe::Group& group, const Paint& tint1, std::size_t index, const Mat4& place,
                    MeshMaker& maker) {
    const auto outer = maker.tints;
    // The paint is resolved before the tint is replaced, so "pale tint1" builds on the tint from
    // outside. With more copies than colours they start over.
    if (!tint1.steps.empty()) maker.tints[0] = MeshMaker::At(maker.Colors(tint1), index, 0);
    maker.In(place, [&] { Add(group.shapes, maker); });
    maker.tints = outer;
}

void Recipe::Row::AddTo(MeshMaker& maker) const {
    for (int i = 0; i < count; ++i)
        AddCopy(*this, tint1, static_cast<std::size_t>(i),
                PlaceOf(step * (static_cast<float>(i) - static_cast<float>(count - 1) / 2), Vec3(0), Vec3(1)), maker);
}

void Recipe::Round::AddTo(MeshMaker& maker) const {
    for (int i = 0; i < count; ++i) {
        // The first copy stands at -radius on z. Turning each by the same angle as its place keeps
        // the same side of it towards the middle.
        const Vec3 turned(0, 360 * static_cast<float>(i) / static_cast<float>(count), 0);
        AddCopy(*this, tint1, static_cast<std::size_t>(i),
                PlaceOf(Turned(turned) * Vec3(0, 0, -radius), turned, Vec3(1)), maker);
    }
}

void Recipe::Along::AddTo(MeshMaker& maker) const {
    const std::vector<Vec2> line = SmoothLine(points, smooth, false);
    float length = 0;
    for (std::size_t i = 1; i < line.size(); ++i) length += glm::distance(line[i - 1], line[i]);
    // Stretches the spacing so that it comes out even, with at least one copy: a length of 10 and
    // a spacing of 3 give 3 copies, 3.33 apart.
    const float count = std::max(std::round(length / spacing), 1.f), step = length / count;
    // Half a step is left free at either end; here the copies stand at 1.67, 5 and 8.33. Both
    // values count from the start of the line.
    float next = step / 2, passed = 0;
    std::size_t copy = 0;
    for (std::size_t i = 1; i < line.size(); ++i) {
        const Vec2 from = line[i - 1], piece = line[i] - from;
        // The copy's x axis follows the line. The minus is there because a turn about y takes x
        // towards -z.
        const float reach = glm::length(piece), turned = glm::degrees(std::atan2(-piece.y, piece.x));
        // next carries over from piece to piece, so corners do not disturb the spacing. A piece
        // without length gets no copy, which also avoids a division by 0.
        for (; next < passed + reach; next += step) {
            const Vec2 place = from + piece * ((next - passed) / reach);
            AddCopy(*this, tint1, copy++, PlaceOf({place.x, 0, place.y}, {0, turned, 0}, Vec3(1)), maker);
        }
        passed += reach;
    }
}

void Recipe::Copies::AddTo(MeshMaker& maker) const {
    for (std::size_t i = 0; i < places.size(); ++i) {
        const Vec4 place = places[i];
        // A place holds x, z, the turn in degrees and the scale: (3, 5, 90, 2) stands at x 3 and z
        // 5, a quarter turned and twice as large.
        AddCopy(*this, tint1, i, PlaceOf({place.x, 0, place.y}, {0, place.z, 0}, Vec3(place.w)), maker);
    }
}

void Recipe::Include::AddTo(MeshMaker& maker) const {
    const auto outer = maker.tints;
    // All are resolved before the first is replaced, so an include can swap tint1 and tint2.
    const auto given = maker.Colors(tints);
    // Counts the steps that were given, not the swatches: without paint Colors still returns a
    // white one, which would wipe out the first tint.
    for (std::size_t i = 0; i < std::min(tints.steps.size(), outer.size()); ++i) maker.tints[i] = given[i][0];
    maker.Append(recipe.name);
    maker.tints = outer;
}

void Recipe::AddTo(MeshMaker& maker) const {
    // Must come before the shapes, which read it as they are added. At 0 the maker's own roundness
    // stays.
    if (roundness > 0) maker.roundness = roundness;
    Add(shapes, maker);
    // Comes last, so that it reaches what the shapes have added, included recipes among it. Water
    // and vertices still to be tinted keep their colours.
    if (calm > 0) maker.Blend(maker.FirstColor(ground).color, calm);
}
