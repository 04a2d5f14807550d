#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

// Camera shake: how a camera trembles, smoothly and never twice the same way.
struct CameraShake {
    Vec3 place{0};       // units to each side at most, as the camera looks
    Vec3 angles{0};      // degrees
    float frequency = 1; // swings a second
};
BOOST_DESCRIBE_STRUCT(CameraShake, (), (place, angles, frequency))

// A place from which a scene can be seen. The CameraBrain shows the one of the highest priority; of two with the same,
// the one raised last.
class VirtualCamera : public Component {
public:
    using ListedAs = VirtualCamera;

    int _priority = 0;
    float _orthographicSize = 20; // half of the height that it sees, in units
    float _fieldOfView = 0;       // with perspective: from bottom to top, in degrees; 0: without
    Ref<Object> _follow;          // stays at this object,
    Vec3 _followOffset{0};        // so far from it
    CameraShake _shake;
    float _shakeAmplitude = 1, _shakeFrequency = 1; // times that of the shake

    int Priority() const { return _priority; }
    void SetPriority(int priority);
    unsigned Raised() const { return _raised; }

    struct View {
        Vec3 position;
        Quat rotation;
        float size, fieldOfView;
        Vec3 shake, shakeAngles; // at most
    };
    View Now() const;

private:
    unsigned _raised = 0;
};
BOOST_DESCRIBE_STRUCT(VirtualCamera, (),
                      (_priority, _orthographicSize, _fieldOfView, _follow, _followOffset, _shake, _shakeAmplitude,
                       _shakeFrequency))
