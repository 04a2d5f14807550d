#pragma once
#include <boost/describe.hpp>

#include "engine/content/Templates.h"
#include "engine/scene/Component.h"

class PooledParticleSystem;

// How a park celebrates its buildings, whichever they are.
class ParkFeast : public Component {
public:
    using ListedAs = ParkFeast;

    TemplateOf<PooledParticleSystem> _thrown; // shoots up from both sides of their roofs, such as streamers
    TemplateOf<PooledParticleSystem> _air;    // rises round them for a while, such as embers; as large as they are
};
BOOST_DESCRIBE_STRUCT(ParkFeast, (), (_thrown, _air))
