#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Templates.h"
#include "engine/world/models/Mesh.h"

class MCamera;
class MPool;
class Tweens;

// Fireworks in the park's colours burst to the left and right in turn, ever nearer to a new ride, and at last one that
// is twice as large behind it. They stay within the picture, also where the ride doesn't.
class ZoneFireworks : public Component {
public:
    using ListedAs = ZoneFireworks;

    TemplateOf<PooledParticleSystem> _firework; // its own particles have the colour, those below it keep theirs
    TemplateOf<PooledParticleSystem> _last;     // likewise
    std::vector<Color> _colors{Color(1)};       // in turn

    void LeadTo(const Mesh::Box& ride, Vec3 size) const; // as the camera sees it

private:
    void LaunchOne(const TemplateOf<PooledParticleSystem>& kind, double after, Vec2 inPicture, Vec3 size,
                   Color color) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        MPool& mPool;
        const MCamera& mCamera;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(ZoneFireworks, (), (_firework, _last, _colors))
