#pragma once
#include <boost/describe.hpp>

#include "engine/world/camera/VirtualCamera.h"

class Camera;

// Moves the camera beside it to the virtual camera that counts now, and glides when another one takes over.
class CameraBrain : public Component {
public:
    static constexpr bool IsCamera = true;

    float _blendTime = 0.6f; // seconds from one virtual camera to the next

    void LateUpdate() override;

private:
    VirtualCamera* Live() const;

    Ref<VirtualCamera> _live;
    VirtualCamera::View _shown{}, _left{}; // now, and when the present one took over
    float _blended = 1;                    // 0: just took over
};
BOOST_DESCRIBE_STRUCT(CameraBrain, (), (_blendTime))
