#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class ParticleSystem;

// Foam and bubbles while something is cleaned, and stars once it shines.
class CleanParticles : public Component {
public:
    Ref<Object> _main; // holds the three
    Ref<ParticleSystem> _foam, _bubbles, _stars;

    void Enable() override;
    void Play(float duration); // seconds of cleaning

private:
    Task<> Show(float duration);
};
BOOST_DESCRIBE_STRUCT(CleanParticles, (), (_main, _foam, _bubbles, _stars))
