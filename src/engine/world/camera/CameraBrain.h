#pragma once
#include <boost/describe.hpp>

#include "engine/world/camera/VirtualCamera.h"

// Moves the camera beside it to the virtual camera that counts now, and glides when another one takes over; from one
// with perspective to one without it cuts.
class CameraBrain : public Component {
public:
    static constexpr bool IsCamera = true;

    float _blendTime = 0.6f;        // seconds from one virtual camera to the next
    Ref<VirtualCamera> _slowlyFrom; // but at this one it stays at first, unless the next one moves,
    float _slowBlendTime = 1;       // and takes so many seconds

    void LateUpdate() override;

private:
    VirtualCamera* Live() const;
    float Glide();
    void Show() const;

    Ref<VirtualCamera> _live;
    VirtualCamera::View _shown{}, _left{}; // now, and when the present one took over
    Vec3 _goal{0};                         // where the live one was last
    bool _isSlow = false;                  // on the present way
    float _blended = 1;                    // 0: just took over
    double _swings = 0;                    // of the shake, so far
};
BOOST_DESCRIBE_STRUCT(CameraBrain, (), (_blendTime, _slowlyFrom, _slowBlendTime))
