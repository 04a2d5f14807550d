#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class PooledParticleSystem;

// How a park celebrates its buildings, whichever they are.
class ParkFeast : public Component {
public:
    using ListedAs = ParkFeast;

    std::vector<Color> _streamers;         // that fly up beside them
    TemplateOf<PooledParticleSystem> _air; // rises round them for a while, such as embers; as large as they are
};
BOOST_DESCRIBE_STRUCT(ParkFeast, (), (_streamers, _air))
