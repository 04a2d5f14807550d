#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class BezierPath;

// Carries a path along with an object that was moved since: all of `_path`, and the end of `_swimPath`. A path that
// hangs on the object needs no such help.
class PathObjectFollower : public Component {
public:
    Ref<BezierPath> _path, _swimPath;
    Ref<Object> _target;
    std::vector<Vec3> _localCoords; // the points of the path as the object sees them
    Vec3 _swimRelative{0};          // the last one of the other
    bool _haveCache = false;        // those are known

    void Wake() override { Recache(); }

    void Recache();
    void ClearCache() { _haveCache = false; }
    void CacheCurrent();
    void ApplyCache();
};
BOOST_DESCRIBE_STRUCT(PathObjectFollower, (), (_path, _swimPath, _target, _localCoords, _swimRelative, _haveCache))
