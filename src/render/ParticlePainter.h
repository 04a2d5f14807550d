#pragma once
#include <vector>

#include "engine/world/particles/ParticleSystem.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

// Particles, all in one go.
class ParticlePainter {
public:
    ParticlePainter(Program program, int corners); // a strip of so many for each
    void Draw(const std::vector<ShownParticle>& particles) const;

private:
    Program _program;
    int _corners;
    VertexArray _array;
    Buffer _particles;
};

Program FlatParticles(); // each has four corners
