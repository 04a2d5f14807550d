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
    fromLit = inverse(ground) * (spot * seen.w - seen.xy) / lit;
    gl_Position = vec4(spot, 0, 1);
}
)";

static const char* const DuskPixel = R"(
uniform float strength, soft;
uniform vec3 night;
uniform vec4 light;
in vec2 fromLit;
out vec4 result; // what it covers gets twice as bright as this
void main() {
    vec3 now = mix(light.rgb, night, smoothstep(1.0 - soft, 1.0 + soft, length(fromLit)));
    result = vec4(0.5 * mix(vec3(1), now, strength), 1);
}
)";

// Without a graphics card a whole picture costs time, and most evenings are equally dark all over.
static const char* const EvenCorner = R"(
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0, 0, 1); }
)";

static const char* const EvenPixel = R"(
uniform vec3 night;
out vec4 result;
void main() { result = vec4(night, 1); }
)";

static Vec3 NightOf(const Dusk& dusk) { return glm::mix(Vec3(1), Vec3(0.1f, 0.14f, 0.66f), dusk._darkness); }

DuskPainter::DuskPainter() : _round(DuskCorner, DuskPixel), _even(EvenCorner, EvenPixel) {}

// Each adds only what those before it lack: so the next one takes over softly from one that lifts.
void DuskPainter::Draw(const Scene& scene, const Mat4& viewProjection, bool overAll) const {
    float fallen = 0;
    Vec3 even(1);
    for (const Dusk* dusk : scene.All<Dusk>()) {
        const float darkness = dusk->Strength() * dusk->_darkness;
        if (darkness <= fallen) continue;
        const float strength = (darkness - fallen) / (1 - fallen) / dusk->_darkness;
        fallen = darkness;
        if (dusk->_dimsAll != overAll) continue;
        if (dusk->_lit > 0)
            DrawRound(*dusk, strength, viewProjection);
        else
            even *= glm::mix(Vec3(1), NightOf(*dusk), strength);
    }
    if (even != Vec3(1)) DrawEven(even);
}

void DuskPainter::DrawRound(const Dusk& dusk, float strength, const Mat4& viewProjection) const {
    const Vec3 middle = dusk.Owner().Position(), lit = dusk._lit * dusk.Owner().LocalScale(), night = NightOf(dusk);
    _round.Use();
    glUniformMatrix4fv(_round.Uniform("viewProjection"), 1, false, &viewProjection[0].x);
    glUniform3fv(_round.Uniform("middle"), 1, &middle.x);
    glUniform2f(_round.Uniform("lit"), lit.x, lit.z);
    glUniform4fv(_round.Uniform("light"), 1, &dusk._light.x);
    glUniform3fv(_round.Uniform("night"), 1, &night.x);
    glUniform1f(_round.Uniform("strength"), strength);
    glUniform1f(_round.Uniform("soft"), dusk._soft);
    Cover(GL_DST_COLOR, GL_SRC_COLOR);
}

void DuskPainter::DrawEven(Vec3 night) const {
    _even.Use();
    glUniform3fv(_even.Uniform("night"), 1, &night.x);
    Cover(GL_DST_COLOR, GL_ZERO);
}

void DuskPainter::Cover(GLenum withSource, GLenum withPicture) const {
    glBindVertexArray(_noVertices);
    glBlendFunc(withSource, withPicture);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}
