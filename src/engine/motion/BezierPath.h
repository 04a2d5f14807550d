#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

enum class PathEnd {
    Stop, // beyond an end of the path is that end
    Loop, // beyond an end it goes on from the other
};

struct PathPose {
    Vec3 point{0};
    Vec3 direction{0, 0, 1}; // of length 1
    Vec3 normal{0, 1, 0};    // upwards, across the direction
    Quat Rotation() const { return LookingAlong(direction, normal); }
};

// A spline: a smooth line in the world through a few points. It may be moved, turned and changed in play.
class BezierPath : public Component {
public:
    std::vector<Vec3> _points; // in the space of its object
    bool _isClosed = false;    // the last point leads back to the first
    float _roundness = 1;      // 0: straight from point to point

    void SetPoints(std::vector<Vec3> points);

    float Length() const;
    PathPose AtDistance(float distance, PathEnd end = PathEnd::Stop) const; // in units from its start
    Vec3 PointAtDistance(float distance) const;                             // the place alone, for less work
    PathPose AtPart(float part, PathEnd end = PathEnd::Stop) const { return AtDistance(part * Length(), end); }
    PathPose AtTime(float time) const; // from 0 to 1, and as long from each point to the next, however far that is

private:
    struct Place { // between two neighbours of the table
        const PathPose &a, &b;
        float part;
    };
    Place Find(float distance) const;
    void MeasureIfMoved() const;
    void Measure() const;

    // Poses in the world at even distances, made anew once the object has moved.
    mutable std::vector<PathPose> _poses;
    mutable std::vector<float> _reached; // its length after each piece between two points
    mutable float _length = 0;
    mutable unsigned _poseVersion = 0;
};
BOOST_DESCRIBE_STRUCT(BezierPath, (), (_points, _isClosed, _roundness))
