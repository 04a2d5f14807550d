#pragma once
#include <vector>

#include "engine/world/particles/ParticleSystem.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

// Particles, all in one go.
class ParticlePainter {
public:
    ParticlePainter();
    void Draw(const std::vector<ShownParticle>& particles) const;

private:
    Program _program;
    VertexArray _array;
    Buffer _particles;
};
