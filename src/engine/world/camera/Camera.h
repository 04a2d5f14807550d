#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Screen;

struct Ray {
    Vec3 from;
    Vec3 direction; // of length 1
};

// A camera (view, projection) looks along its object: without perspective, so that what is far away is as large as what
// is near, or from one place, as an eye does. The engine owns it, so that places on the screen are known without a
// window. Places on the screen are pixels from its lower left corner.
class Camera : public Component {
public:
    using ListedAs = Camera; // the last one activated is shown
    static constexpr bool IsCamera = true;

    float _orthographicSize = 20; // half of the height that it sees, in units
    float _fieldOfView = 0;       // with perspective: how much it sees from bottom to top, in degrees; 0: without
    float _shadowReach = 60;      // with perspective: beyond so many units all lies in the sun
    Color _background{0};         // where nothing is, such as the sky
    Color _horizon{0};            // if it isn't clear: into this the background fades, from the top down
    float _bend = 0;              // how far the world sinks one unit off; twice as far off, four times as much

    std::optional<double> restsSince; // game time; what it saw then stays on the screen, and costs nothing

    bool HasPerspective() const { return _fieldOfView > 0; }

    // What lies behind the camera is far off the screen, on the side to which it would have to turn.
    Vec2 WorldToScreen(Vec3 place) const;
    Ray ScreenToRay(Vec2 place) const;
    float Aspect() const;        // width by height
    Mat4 ViewProjection() const; // to -1 .. 1 in width, height and depth, once divided by w
    Vec3 Bent(Vec3 place) const; // where it seems to be

private:
    Vec3 Unbent(Vec3 direction) const;

    friend Container;
    struct Needs {
        Screen& screen;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(Camera, (), (_orthographicSize, _fieldOfView, _shadowReach, _background, _horizon, _bend))
