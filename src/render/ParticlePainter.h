#pragma once
#include <cstddef>
#include <map>
#include <vector>

#include "engine/world/particles/ParticleSystem.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"

// Draws particles with the programs for their looks, those that follow each other with one look in one go.
class ParticlePainter {
public:
    using MakeProgram = Program (*)(ParticleLook);
    ParticlePainter(MakeProgram makeProgram, int corners); // a strip of so many for each
    void Draw(const std::vector<ShownParticle>& particles) const;

private:
    const Program& ProgramOf(ParticleLook look) const;
    void BeginAt(std::size_t first) const; // byte

    MakeProgram _makeProgram;
    int _corners;
    mutable std::map<ParticleLook, Program> _programs; // made when they are first needed
    VertexArray _array;
    Buffer _particles;
};
