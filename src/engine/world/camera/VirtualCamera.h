#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

// A place from which the park can be seen. The CameraBrain shows the one of the highest priority; of two with the same,
// the one raised last.
class VirtualCamera : public Component {
public:
    using ListedAs = VirtualCamera;

    int _priority = 0;
    float _orthographicSize = 20; // half of the height that it sees, in units
    Ref<Object> _follow;          // stays at this object,
    Vec3 _followOffset{0};        // so far from it

    int Priority() const { return _priority; }
    void SetPriority(int priority);
    unsigned Raised() const { return _raised; }

    struct View {
        Vec3 position;
        Quat rotation;
        float size;
    };
    View Now() const;

private:
    unsigned _raised = 0;
};
BOOST_DESCRIBE_STRUCT(VirtualCamera, (), (_priority, _orthographicSize, _follow, _followOffset))
