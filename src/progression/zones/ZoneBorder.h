#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class MCamera;
class MPool;
struct PoolPose;
class Tweens;
struct LightWave;

// Flags, torches or whatever a park likes best pop up along the edge of a new zone, one after the other, and go again.
// Those that the picture's edge would cut stand a little further inside.
class ZoneBorder : public Component {
public:
    using ListedAs = ZoneBorder;

    TemplateOf<PooledBehaviour> _flag;
    std::vector<Color> _colors{Color(1)}; // of the flags, in turn: the first tint of their models

    void Raise(const Object& zone, const LightWave& wave, Vec3 size) const; // each as the wave comes by

private:
    void RaiseAlong(const std::vector<Vec2>& line, const LightWave& wave, Vec3 size) const;
    void PopUp(const PoolPose& pose, Color color, double after) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        MPool& mPool;
        const MCamera& mCamera;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(ZoneBorder, (), (_flag, _colors))
