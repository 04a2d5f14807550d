/*
 * Stores path points as the target sees them and later turns them back into each path's own space,
 * so that the paths follow a target moved in between. Recache applies the old cache before taking
 * a new one; applying uses the cache up.
 */
#include "core/helpers/PathObjectFollower.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/BezierPath.h"

static const ContentKind<PathObjectFollower> pathObjectFollowerKind;

void PathObjectFollower::Recache() {
    ApplyCache();
    CacheCurrent();
}

void PathObjectFollower::CacheCurrent() {
    const auto seen = [this](const BezierPath& path, Vec3 point) {
        return _target->ToLocal(path.Owner().ToWorld(point));
    };
    _localCoords.clear();
    for (const Vec3 point : _path->_points) _localCoords.push_back(seen(*_path, point));
    _swimRelative = seen(*_swimPath, _swimPath->_points.back());
    _haveCache = true;
}

void PathObjectFollower::ApplyCache() {
    if (!std::exchange(_haveCache, false)) return;
    const auto placed = [this](const BezierPath& path, Vec3 seen) {
        return path.Owner().ToLocal(_target->ToWorld(seen));
    };
    // Only the last swim point is replaced, the copy keeps the others; back() needs at least one.
    std::vector<Vec3> way, swim = _swimPath->_points;
    for (const Vec3 point : _localCoords) way.push_back(placed(*_path, point));
    swim.back() = placed(*_swimPath, _swimRelative);
    _path->SetPoints(std::move(way));
    _swimPath->SetPoints(std::move(swim));
}
