#include "render/DuskPainter.h"

#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/particles/Dusk.h"

static const char* const DuskCorner = R"(
uniform mat4 viewProjection;
uniform vec3 middle;
uniform vec2 lit; // half the width and depth of the ground that stays light round it
out vec2 fromLit; // 1 at its edge
void main() {
    vec2 spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    vec4 seen = viewProjection * vec4(middle, 1);
    mat2 ground = mat2(viewProjection[0].xy, viewProjection[2].xy);
    fromLit = inverse(ground) * (spot * seen.w - seen.xy) / max(lit, 0.01);
    gl_Position = vec4(spot, 0, 1);
}
)";

static const char* const DuskPixel = R"(
uniform float strength, darkness, soft;
uniform vec4 light;
in vec2 fromLit;
out vec4 result; // what it covers gets twice as bright as this
void main() {
    vec3 night = mix(vec3(1), vec3(0.1, 0.14, 0.66), darkness);
    vec3 now = mix(light.rgb, night, smoothstep(1.0 - soft, 1.0 + soft, length(fromLit)));
    result = vec4(0.5 * mix(vec3(1), now, strength), 1);
}
)";

DuskPainter::DuskPainter() : _program(DuskCorner, DuskPixel) {}

// Each adds only what those before it lack: so the next one takes over softly from one that lifts.
void DuskPainter::Draw(const Scene& scene, const Mat4& viewProjection, bool overAll) const {
    float fallen = 0;
    for (const Dusk* dusk : scene.All<Dusk>()) {
        const float darkness = dusk->Strength() * dusk->_darkness;
        if (darkness <= fallen) continue;
        const float missing = (darkness - fallen) / (1 - fallen);
        if (dusk->_dimsAll == overAll) Draw(*dusk, missing / dusk->_darkness, viewProjection);
        fallen = darkness;
    }
}

void DuskPainter::Draw(const Dusk& dusk, float strength, const Mat4& viewProjection) const {
    const Vec3 middle = dusk.Owner().Position(), lit = dusk._lit * dusk.Owner().LocalScale();
    _program.Use();
    glUniformMatrix4fv(_program.Uniform("viewProjection"), 1, false, &viewProjection[0].x);
    glUniform3fv(_program.Uniform("middle"), 1, &middle.x);
    glUniform2f(_program.Uniform("lit"), lit.x, lit.z);
    glUniform4fv(_program.Uniform("light"), 1, &dusk._light.x);
    glUniform1f(_program.Uniform("strength"), strength);
    glUniform1f(_program.Uniform("darkness"), dusk._darkness);
    glUniform1f(_program.Uniform("soft"), dusk._soft);
    glBindVertexArray(_noVertices);
    glBlendFunc(GL_DST_COLOR, GL_SRC_COLOR);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}
