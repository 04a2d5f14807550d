/*
 * Turns outlines into triangles, these into a grid of cells and the grid into polygons, once, in
 * the constructor; from then on the mesh stays as it is and only answers questions. A way is found
 * in stages: Find puts both ends on the ground, Corridor names the polygons between them, and
 * FindStraightWay pulls a line with corners through those. Each stage keeps its results for the
 * next who asks. These stores change within const methods and have no lock, so one mesh serves one
 * thread at a time.
 */
#include "engine/world/navigation/NavMesh.h"

#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include <algorithm>
#include <array>
#include <bit>
#include <stdexcept>

namespace {

constexpr float Cell = 0.25f, CellHeight = 0.05f;
constexpr float PersonHeight = 1.8f, HighestStep = 0.4f;
constexpr std::size_t MostKept = 20000;
constexpr int MostCorners = 128;
constexpr Vec3 ArmsReach{2, 3, 2}; // how far beside the ground a place may lie
constexpr Vec3 RightBelow{0.01f, 3, 0.01f};

using navmesh_detail::Owned;

// Twice the area of the triangle seen from above, signed by the direction in which it runs; y
// plays no part. The x and z of (0, 0), (1, 0), (0, 1) give 1, the reverse order -1.
float Turn(Vec3 a, Vec3 b, Vec3 c) { return (b.x - a.x) * (c.z - a.z) - (b.z - a.z) * (c.x - a.x); }

// The edges count as inside. It holds only for corners in the order that makes Turn positive.
bool IsInside(Vec3 p, Vec3 a, Vec3 b, Vec3 c) { return Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0; }

// Cuts off one corner after the other that has none of the others in it.
void AddTriangles(const NavMesh::Outline& outline, std::vector<Vec3>& triangles) {
    NavMesh::Outline left = outline;
    float area = 0;
    for (std::size_t i = 0; i < left.size(); ++i) area += Turn({0, 0, 0}, left[i], left[(i + 1) % left.size()]);
    // The sum is twice the outline's area. Turned round when negative, every outline runs the same
    // way, and a positive Turn below means a corner that points outwards.
    if (area < 0) std::reverse(left.begin(), left.end());
    // Counts the corners tried since something was last taken away, so an outline in which no ear
    // is left ends the loop instead of going round forever.
    for (std::size_t i = 0, tried = 0; left.size() > 2 && tried < left.size(); i = (i + 1) % left.size(), ++tried) {
        const std::size_t before = (i + left.size() - 1) % left.size(), after = (i + 1) % left.size();
        const Vec3 a = left[before], b = left[i], c = left[after];
        if (left.size() > 3 && Turn(a, b, c) <= 0) {
            if (Turn(a, b, c) == 0) { // a corner on a straight edge takes nothing away
                left.erase(left.begin() + static_cast<std::ptrdiff_t>(i));
                i = before < i ? before : 0;
                tried = 0;
            }
            continue;
        }
        // Corners in the same place as a, b or c are passed over: otherwise an outline that
        // touches itself in a point would block its own ears, as IsInside counts the edges.
        const bool isEar = std::none_of(left.begin(), left.end(),
                                        [&](Vec3 p) { return p != a && p != b && p != c && IsInside(p, a, b, c); });
        if (!isEar) continue;
        triangles.insert(triangles.end(), {a, b, c});
        left.erase(left.begin() + static_cast<std::ptrdiff_t>(i));
        i = before < i ? before : 0;
        tried = 0;
    }
}

// Rounds up, so nobody gets less room than asked for: a radius of 0.35 in cells of 0.25 is 1.4,
// which becomes 2.
int InCells(float units, float cell) { return static_cast<int>(std::ceil(units / cell)); }

// Needs at least one triangle, and at least one corner in each block.
Owned<rcPolyMesh, rcFreePolyMesh> BuildPolygons(const std::vector<Vec3>& triangles,
                                                std::span<const NavMesh::Block> blocks) {
    Vec3 low = triangles.front(), high = low;
    for (const Vec3 corner : triangles) {
        low = glm::min(low, corner);
        high = glm::max(high, corner);
    }
    low.y -= CellHeight / 2; // the lowest ground lies in the middle of the first layer
    high.y += PersonHeight;

    rcContext context(false);
    int width = 0, depth = 0;
    rcCalcGridSize(&low.x, &high.x, Cell, &width, &depth);
    const Owned<rcHeightfield, rcFreeHeightField> heights(rcAllocHeightfield());
    rcCreateHeightfield(&context, *heights, width, depth, &low.x, &high.x, Cell, CellHeight);
    const int step = InCells(HighestStep, CellHeight), room = InCells(PersonHeight, CellHeight);
    // Each triangle counts as walkable however steep it is. What limits a slope is the step
    // between neighbouring cells, which the compact heightfield checks when it joins them.
    for (std::size_t i = 0; i < triangles.size(); i += 3)
        rcRasterizeTriangle(&context, &triangles[i].x, &triangles[i + 1].x, &triangles[i + 2].x, RC_WALKABLE_AREA,
                            *heights, step);

    const Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, room, step, *heights, *open);
    // Blocks have to be marked before the erosion below, which then keeps people a radius away
    // from them just as from the outer edge. Each begins one step below its lowest corner, so that
    // ground lying slightly lower is closed too: a foot at 0 and a height of 3 close -0.4 to 3.
    for (const NavMesh::Block& block : blocks) {
        float foot = block.outline.front().y;
        for (const Vec3 corner : block.outline) foot = std::min(foot, corner.y);
        rcMarkConvexPolyArea(&context, &block.outline.front().x, static_cast<int>(block.outline.size()),
                             foot - HighestStep, foot + block.height, RC_NULL_AREA, *open);
    }
    rcErodeWalkableArea(&context, InCells(NavMesh::PersonRadius, Cell), *open);
    rcBuildDistanceField(&context, *open);
    // A cell covers 0.0625 square units: islands under 1 square unit vanish, and regions under 25
    // are joined to a neighbour where possible.
    static constexpr int SmallestIsland = 16, JoinedBelow = 400; // cells
    rcBuildRegions(&context, *open, 0, SmallestIsland, JoinedBelow);

    const Owned<rcContourSet, rcFreeContourSet> edges(rcAllocContourSet());
    static constexpr float MostCutOff = 1.1f; // cells
    static constexpr int LongestEdge = 48;    // cells
    rcBuildContours(&context, *open, MostCutOff, LongestEdge, *edges);
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    // Also ends here when obstacles cover all of the ground.
    if (!rcBuildPolyMesh(&context, *edges, DT_VERTS_PER_POLYGON, *polygons) || polygons->npolys == 0)
        throw std::runtime_error("there is no ground on which anybody could walk");
    // The query filter lets only polygons through that have a flag set, and they come without one.
    // Left at 0, no search would find any ground.
    std::fill_n(polygons->flags, polygons->npolys, std::uint16_t{1});
    return polygons;
}

} // namespace

NavMesh::NavMesh(std::span<const Outline> walkable, std::span<const Block> blocks) {
    std::vector<Vec3> triangles;
    for (const Outline& outline : walkable) AddTriangles(outline, triangles);
    if (triangles.empty()) throw std::runtime_error("no ground is marked as walkable");
    // A single corner of another height makes the ground a slope, for which ways are worked out
    // differently.
    for (const Vec3 corner : triangles) _isFlat = _isFlat && corner.y == triangles.front().y;
    const auto polygons = BuildPolygons(triangles, blocks);

    // This only points into the arrays of polygons, which must live until dtCreateNavMeshData has
    // copied them.
    dtNavMeshCreateParams made{};
    made.verts = polygons->verts;
    made.vertCount = polygons->nverts;
    made.polys = polygons->polys;
    made.polyAreas = polygons->areas;
    made.polyFlags = polygons->flags;
    made.polyCount = polygons->npolys;
    made.nvp = polygons->nvp;
    made.walkableHeight = PersonHeight;
    made.walkableRadius = PersonRadius;
    made.walkableClimb = HighestStep;
    std::copy_n(polygons->bmin, 3, made.bmin);
    std::copy_n(polygons->bmax, 3, made.bmax);
    made.cs = Cell;
    made.ch = CellHeight;
    made.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    _mesh.reset(dtAllocNavMesh());
    _query.reset(dtAllocNavMeshQuery());
    // Once init succeeds, DT_TILE_FREE_DATA makes the mesh the owner of data, so nothing here
    // frees it.
    if (!dtCreateNavMeshData(&made, &data, &size) || dtStatusFailed(_mesh->init(data, size, DT_TILE_FREE_DATA)) ||
        dtStatusFailed(_query->init(_mesh.get(), 4096)))
        throw std::runtime_error("the ground is too large to walk on");
}

// The rotation makes the order of the parts count, and the multiplication carries differences into
// the upper bits, from which Lately takes its place. Passing the hash of one place as before
// chains two of them.
std::uint64_t NavMesh::HashOf(Vec3 place, std::uint64_t before) {
    std::uint64_t hash = before;
    for (const float part : {place.x, place.y, place.z})
        hash = (std::rotl(hash, 5) ^ std::bit_cast<std::uint32_t>(part)) * 0x9E3779B97F4A7C15;
    return hash;
}

NavMesh::Spot NavMesh::Find(Vec3 place) const {
    return _spots.Get(place, [&] { return FindAnew(place); });
}

NavMesh::Spot NavMesh::FindAnew(Vec3 place) const {
    Spot spot;
    bool isOverGround = false; // as nearly everybody is; then there is no need to look around
    _query->findNearestPoly(&place.x, &RightBelow.x, &_filter, &spot.polygon, &spot.place.x, &isOverGround);
    // The wide search also runs when the ground below is more than a step away in height. Someone
    // 1.5 above the floor and half a unit beside a platform of that height lands on the platform.
    // If nothing is near, polygon stays 0.
    if (!isOverGround || std::abs(spot.place.y - place.y) > HighestStep)
        _query->findNearestPoly(&place.x, &ArmsReach.x, &_filter, &spot.polygon, &spot.place.x);
    return spot;
}

std::optional<Vec3> NavMesh::Nearest(Vec3 place) const {
    const Spot spot = Find(place);
    if (!spot.polygon) return {};
    // The mesh lies half a layer above the real ground: ground at 0 fills the layer from -0.025 to
    // 0.025, and its top is what counts.
    return spot.place - Vec3(0, CellHeight / 2, 0);
}

const std::vector<dtPolyRef>& NavMesh::Corridor(const Spot& from, const Spot& to) const {
    // Has to come before the reference is taken, which it would leave dangling. For the same
    // reason callers may use what they get only until the next call.
    if (_corridors.size() > MostKept) _corridors.clear();
    // Both polygons share one key, from in the upper half, which needs references of 32 bits.
    // There and back are two entries.
    std::vector<dtPolyRef>& corridor = _corridors[std::uint64_t{from.polygon} << 32 | to.polygon];
    if (corridor.empty()) {
        std::array<dtPolyRef, 512> found{};
        int count = 0;
        // When the end can't be reached, this gives the polygons to the nearest one that can. The
        // result then serves all places in the same two polygons, not just these.
        _query->findPath(from.polygon, to.polygon, &from.place.x, &to.place.x, &_filter, found.data(), &count,
                         static_cast<int>(found.size()));
        corridor.assign(found.begin(), found.begin() + count);
    }
    return corridor;
}

dtPolyRef NavMesh::StraightOn(const Spot& from, Vec3 to) const {
    std::array<dtPolyRef, 64> passed{};
    int count = 0;
    float reached = 0; // beyond 1: all the way
    Vec3 wall;
    _query->raycast(from.polygon, &from.place.x, &to.x, &_filter, &reached, &wall.x, passed.data(), &count,
                    static_cast<int>(passed.size()));
    static constexpr float AsGoodAsThere = 0.99f; // corners lie on the very edge of the ground
    // The last polygon passed is the one in which the line ends.
    return reached < AsGoodAsThere || count == 0 ? 0 : passed[static_cast<std::size_t>(count) - 1];
}

// Moves bends in place and leaves both ends alone. Each corner is checked against its predecessor
// as already moved. Heights aren't corrected, so this is for flat ground only.
void NavMesh::KeepDistance(std::span<Spot> way, float distance) const {
    for (std::size_t i = 1; i + 1 < way.size(); ++i) {
        const Vec3 here = way[i].place, back = way[i - 1].place - here, on = way[i + 1].place - here;
        // The two unit vectors add up to one that points into the bend. Coming along x and leaving
        // along z they give (-1, 0, 1), so a distance of 1 moves the corner by (0.71, 0, -0.71).
        const Vec3 inwards = back / std::max(glm::length(back), 0.001f) + on / std::max(glm::length(on), 0.001f);
        if (glm::length(inwards) < 0.01f) continue; // no bend
        Spot aside{0, here - glm::normalize(inwards) * distance};
        aside.polygon = StraightOn(way[i], aside.place);
        if (aside.polygon && StraightOn(way[i - 1], aside.place) && StraightOn(aside, way[i + 1].place)) way[i] = aside;
    }
}

// The reference holds only until another pair of ends takes the same place in the store.
const NavMesh::Way& NavMesh::StraightWay(const Ends& ends) const {
    return _ways.Get(ends, [&] { return FindStraightWay(ends); });
}

NavMesh::Way NavMesh::FindStraightWay(const Ends& ends) const {
    const Spot start = Find(ends.from);
    const Spot end = Find(ends.to);
    if (!start.polygon || !end.polygon) return {};
    const std::vector<dtPolyRef>& corridor = Corridor(start, end);
    if (corridor.empty()) return {};
    Vec3 goal = end.place;
    // The corridor stops short when the end can't be reached; the goal is then the point of its
    // last polygon nearest to the wanted place.
    if (corridor.back() != end.polygon) _query->closestPointOnPoly(corridor.back(), &ends.to.x, &goal.x, nullptr);

    std::array<Vec3, MostCorners> places;
    std::array<dtPolyRef, MostCorners> polygons{};
    int count = 0;
    // On slopes each crossing of a polygon's edge becomes a corner, so the way follows the height.
    // On flat ground the bends are enough.
    _query->findStraightPath(&start.place.x, &goal.x, corridor.data(), static_cast<int>(corridor.size()), &places[0].x,
                             nullptr, polygons.data(), &count, MostCorners,
                             _isFlat ? 0 : DT_STRAIGHTPATH_ALL_CROSSINGS);
    Way way;
    // A way of one corner has start and end in the same spot. That corner has to stay, or the way
    // would look like one without ground.
    way.beginsBeside = count == 1 || FlatDistance(ends.from, start.place) > 0.01f;
    for (std::size_t i = 0; i < static_cast<std::size_t>(count); ++i) way.corners.push_back({polygons[i], places[i]});
    return way;
}

void NavMesh::FindWay(Vec3 from, Vec3 to, std::vector<Vec3>& corners, float distance) const {
    corners.clear();
    const Way& straight = StraightWay({from, to});
    // A copy, because the stored way is shared by people who keep different distances.
    std::vector<Spot> way = straight.corners;
    if (_isFlat && distance > 0) KeepDistance(way, distance);
    // The first corner is where the walker already stands, so it is left out unless the ground
    // begins beside them: three corners become two.
    for (std::size_t i = straight.beginsBeside ? 0 : 1; i < way.size(); ++i)
        corners.push_back(way[i].place - Vec3(0, CellHeight / 2, 0));
}
