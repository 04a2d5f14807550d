#include "render/ParticlePainter.h"

#include <algorithm>
#include <cstddef>

ParticlePainter::ParticlePainter(MakeProgram makeProgram, int corners) : _makeProgram(makeProgram), _corners(corners) {
    glBindVertexArray(_array);
    for (GLuint i = 0; i < 4; ++i) {
        glVertexAttribDivisor(i, 1);
        glEnableVertexAttribArray(i);
    }
}

const Program& ParticlePainter::ProgramOf(ParticleLook look) const {
    const auto known = _programs.find(look);
    return known != _programs.end() ? known->second : _programs.emplace(look, _makeProgram(look)).first->second;
}

void ParticlePainter::Draw(const std::vector<ShownParticle>& particles) const {
    if (particles.empty()) return;
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _particles);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(particles.size() * sizeof(ShownParticle)), particles.data(),
                 GL_STREAM_DRAW);
    glDisable(GL_CULL_FACE);
    for (auto first = particles.begin(); first != particles.end();) {
        const auto isOther = [&](const ShownParticle& particle) { return particle.look != first->look; };
        const auto end = std::find_if(first, particles.end(), isOther);
        ProgramOf(first->look).Use();
        BeginAt(static_cast<std::size_t>(first - particles.begin()) * sizeof(ShownParticle));
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, _corners, static_cast<GLsizei>(end - first));
        first = end;
    }
    glEnable(GL_CULL_FACE);
}

void ParticlePainter::BeginAt(std::size_t first) const {
    const auto set = [&](GLuint location, GLint numbers, std::size_t offset) {
        glVertexAttribPointer(location, numbers, GL_FLOAT, false, sizeof(ShownParticle),
                              reinterpret_cast<const void*>(first + offset));
    };
    set(0, 4, offsetof(ShownParticle, place));
    set(1, 1, offsetof(ShownParticle, turn));
    set(2, 4, offsetof(ShownParticle, color));
    set(3, 3, offsetof(ShownParticle, velocity));
}
