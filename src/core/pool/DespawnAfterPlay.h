#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class ParticleSystem;

// Gives its object back to the pool once the effect on it is over.
class DespawnAfterPlay : public Component {
public:
    void Start() override;
    void Update() override;

private:
    ParticleSystem* ps = nullptr; // on the same object
};
BOOST_DESCRIBE_STRUCT(DespawnAfterPlay, (), ())
