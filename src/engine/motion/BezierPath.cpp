/*
 * Leads a smooth line through points given in its owner's space and tells the pose at a distance
 * or a time. Measure places the points in the world, lays a cubic span between neighbours and
 * fills _poses with poses at equal distances along them. Each query calls MeasureIfMoved first, so
 * the table is made again only after SetPoints or a move of the owner. AtTime turns time into
 * distance by way of _reached and then asks AtDistance.
 */
#include "engine/motion/BezierPath.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"

static const PictureKind<BezierPath> bezierPathKind;

namespace {

constexpr float Spacing = 0.2f; // units between two poses of the table, at most
constexpr int PiecesOfSpan = 32;
constexpr float Shortest = 1e-5f;

Vec3 Normalized(Vec3 v) { return SetLength(v, 1); }

struct Span { // between two neighbouring points
    std::array<Vec3, 4> control;
    Vec3 At(float t) const {
        const float u = 1 - t;
        return u * u * u * control[0] + 3 * u * u * t * control[1] + 3 * u * t * t * control[2] +
               t * t * t * control[3];
    }
    Vec3 SpeedAt(float t) const {
        const float u = 1 - t;
        return 3 * u * u * (control[1] - control[0]) + 6 * u * t * (control[2] - control[1]) +
               3 * t * t * (control[3] - control[2]);
    }
};

// The line passes each point along the bisector of its two neighbours; at an open end it aims at the bend to come.
std::vector<Span> SpansThrough(const std::vector<Vec3>& points, bool isClosed, float roundness) {
    // Needs two points at least. A closed line has one span more, from the last point back to the
    // first.
    const std::size_t count = points.size(), spans = isClosed ? count : count - 1;
    const auto bend = [&](std::size_t i) {
        if (!isClosed && (i == 0 || i + 1 == count)) return Vec3(0);
        const Vec3 before = points[(i + count - 1) % count], after = points[(i + 1) % count];
        return Normalized(Normalized(points[i] - before) + Normalized(after - points[i]));
    };
    std::vector<Span> made;
    for (std::size_t i = 0; i < spans; ++i) {
        const std::size_t next = (i + 1) % count;
        const Vec3 from = points[i], to = points[next], third = (to - from) / 3.f;
        const Vec3 leaving = bend(i) * glm::length(third), arriving = bend(next) * glm::length(third);
        const bool isFirst = !isClosed && i == 0, isLast = !isClosed && i + 1 == spans;
        // With roundness 0 the handles lie on the straight line: from x 0 to 3 the controls are 0,
        // 1, 2 and 3. With 1 they lie along the bend, as far out as a third of the distance.
        Vec3 first = from + (isFirst ? third : glm::mix(third, leaving, roundness));
        Vec3 second = to - (isLast ? third : glm::mix(third, arriving, roundness));
        // An open end aims halfway to the other handle, so that one has to be known by now. A line
        // of one span is both first and last, and stays straight.
        if (isFirst && !isLast) first = from + (second - from) * 0.5f;
        if (isLast && !isFirst) second = to + (first - to) * 0.5f;
        made.push_back({{from, first, second, to}});
    }
    return made;
}

// Upwards, as far as the direction lets it. On an upright part it points as it would after bending there from the last
// part that is not.
void FindNormals(std::vector<PathPose>& poses) {
    // That is within about 2.6 degrees of the vertical, where too little of (0, 1, 0) is left
    // across the direction to give a steady normal.
    const auto isUpright = [](const PathPose& pose) { return std::abs(pose.direction.y) > 0.999f; };
    const auto first = std::ranges::find_if_not(poses, isUpright);
    // A line that begins upright borrows the first direction that isn't; one that is upright
    // throughout takes z.
    Vec3 ahead = first == poses.end() ? Vec3(0, 0, 1) : first->direction;
    for (PathPose& pose : poses) {
        if (!isUpright(pose)) ahead = pose.direction;
        // After going along x, the normal is -x on the way straight up and +x on the way straight
        // down.
        const Vec3 up = isUpright(pose) ? -ahead * pose.direction.y : Vec3(0, 1, 0);
        pose.normal = Normalized(up - pose.direction * glm::dot(up, pose.direction));
    }
}

} // namespace

void BezierPath::SetPoints(std::vector<Vec3> points) {
    _points = std::move(points);
    _poses.clear();
}

float BezierPath::Length() const {
    MeasureIfMoved();
    return _length;
}

PathPose BezierPath::AtDistance(float distance, PathEnd end) const {
    MeasureIfMoved();
    if (_poses.size() < 2) return _poses.front();
    // With a length of 10, 23 becomes 3 and -2 becomes 8. Exactly 10 stays and gives the end.
    if (end == PathEnd::Loop && (distance < 0 || distance > _length))
        distance -= std::floor(distance / _length) * _length;
    const auto [a, b, part] = Find(distance);
    return {glm::mix(a.point, b.point, part), glm::normalize(glm::mix(a.direction, b.direction, part)),
            glm::mix(a.normal, b.normal, part)};
}

Vec3 BezierPath::PointAtDistance(float distance) const {
    MeasureIfMoved();
    if (_poses.size() < 2) return _poses.front().point;
    const auto [a, b, part] = Find(distance);
    return glm::mix(a.point, b.point, part);
}

PathPose BezierPath::AtTime(float time) const {
    MeasureIfMoved();
    if (_poses.size() < 2) return _poses.front();
    // _reached has 32 pieces for each span, so each takes the same time, however long it is: with
    // 3 spans, 0.5 is place 48 of 96, the middle of the second.
    const float place = std::clamp(time, 0.f, 1.f) * static_cast<float>(_reached.size() - 1);
    const std::size_t i = std::min(static_cast<std::size_t>(place), _reached.size() - 2);
    return AtDistance(std::lerp(_reached[i], _reached[i + 1], place - static_cast<float>(i)));
}

BezierPath::Place BezierPath::Find(float distance) const {
    // The poses lie at equal distances, so no search is needed: with 51 poses over 10 units, 3.3
    // is place 16.5, halfway between 16 and 17.
    const float place = std::clamp(distance / _length, 0.f, 1.f) * static_cast<float>(_poses.size() - 1);
    const std::size_t i = std::min(static_cast<std::size_t>(place), _poses.size() - 2);
    return {_poses[i], _poses[i + 1], place - static_cast<float>(i)};
}

void BezierPath::MeasureIfMoved() const {
    if (_poses.empty() || _poseVersion != Owner().PoseVersion()) Measure();
}

void BezierPath::Measure() const {
    _poseVersion = Owner().PoseVersion();
    std::vector<Vec3> points;
    // Neighbours that fall together are taken once, as a span between them would have no
    // direction.
    for (const Vec3 point : _points)
        if (const Vec3 placed = Owner().ToWorld(point);
            points.empty() || glm::distance(placed, points.back()) > Shortest)
            points.push_back(placed);
    _length = 0;
    if (points.size() < 2) {
        _poses.assign(1, PathPose{points.empty() ? Owner().Position() : points.front()});
        return;
    }

    const std::vector<Span> spans = SpansThrough(points, _isClosed, _roundness);
    std::vector<double> reached{0}; // the length after each piece
    for (const Span& span : spans)
        for (int i = 0; i < PiecesOfSpan; ++i)
            reached.push_back(reached.back() +
                              static_cast<double>(glm::distance(span.At(static_cast<float>(i) / PiecesOfSpan),
                                                                span.At(static_cast<float>(i + 1) / PiecesOfSpan))));
    _length = static_cast<float>(reached.back());
    _reached.assign(reached.begin(), reached.end());

    // 3.1 units make 16 steps and so 17 poses. Beyond 4096 * 0.2 = 819.2 units the spacing grows
    // instead.
    const int steps = std::clamp(static_cast<int>(std::ceil(_length / Spacing)), 4, 4096);
    _poses.clear();
    std::size_t piece = 0;
    for (int i = 0; i <= steps; ++i) {
        const double distance = reached.back() * i / steps;
        while (piece + 2 < reached.size() && reached[piece + 1] < distance) ++piece;
        const double share = (distance - reached[piece]) / std::max(reached[piece + 1] - reached[piece], 1e-9);
        // Piece 40 with a share of 0.5 gives 40.5 / 32 = 1.265625: span 1 at t = 0.265625. At the
        // very end this is the number of spans, and `at` stays on the last one with t = 1.
        const double place = (static_cast<double>(piece) + std::clamp(share, 0., 1.)) / PiecesOfSpan;
        const std::size_t at = std::min(static_cast<std::size_t>(place), spans.size() - 1);
        const float t = static_cast<float>(place - static_cast<double>(at));
        _poses.push_back({spans[at].At(t), Normalized(spans[at].SpeedAt(t)), {}});
    }
    FindNormals(_poses);
}
