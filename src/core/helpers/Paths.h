#pragma once
#include <spdlog/fmt/fmt.h>

#include <stdexcept>

#include "engine/motion/BezierPath.h"
#include "engine/scene/Object.h"

// Has a path begin and end at two places in the world.
inline void CreatePath(BezierPath& path, Vec3 startPoint, Vec3 endPoint) {
    std::vector<Vec3> points = path._points;
    points.front() = path.Owner().ToLocal(startPoint);
    points.back() = path.Owner().ToLocal(endPoint);
    path.SetPoints(std::move(points));
}

// Puts empty objects, "QueuePoint0" and so on, at even distances along a path, in place of all that hung on the parent.
inline void CreatePoints(const BezierPath& path, int pointCount, float pointInterval, Object& pointParent) {
    for (const auto& old : pointParent.Children()) old->Destroy();
    for (int i = 0; i < pointCount; ++i) {
        const float distance = static_cast<float>(i) * pointInterval;
        if (distance > path.Length()) throw std::out_of_range("point out of path");
        pointParent.AddChild(fmt::format("QueuePoint{}", i)).SetPosition(path.PointAtDistance(distance));
    }
}
