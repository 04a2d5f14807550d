#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Templates.h"
#include "engine/world/models/Mesh.h"

class MCamera;
class MPool;
class Tweens;

// Large fireworks in the park's colours burst round a new zone, one after the other, rather above than below it, and at
// last one that is twice as large.
// Nothing stands before them, and they stay within the picture, also where the zone doesn't.
class ZoneFireworks : public Component {
public:
    using ListedAs = ZoneFireworks;

    TemplateOf<PooledParticleSystem> _firework; // its own particles have the colour, those below it keep theirs
    TemplateOf<PooledParticleSystem> _last;     // likewise
    std::vector<Color> _colors{Color(1)};       // in turn

    void Launch(const Mesh::Box& zone, Vec3 size) const; // as the camera sees it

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
