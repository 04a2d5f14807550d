#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class PooledParticleSystem;

// In which colours a park celebrates its buildings. Without it they are those of the effects.
class FestiveColors : public Component {
public:
    using ListedAs = FestiveColors;

    std::vector<Color> _splash, _drops, _stars; // one of them each

    void Dye(const PooledParticleSystem& effect) const;
};
BOOST_DESCRIBE_STRUCT(FestiveColors, (), (_splash, _drops, _stars))
