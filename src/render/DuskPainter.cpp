#include "render/DuskPainter.h"

#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/particles/Dusk.h"

static const char* const RoundCorner = R"(
uniform vec4 part; // of the picture
uniform mat4 viewProjection;
uniform vec3 middle;
uniform vec2 lit; // half the width and depth of the ground that stays light round it
out vec2 fromLit; // 1 at its edge
void main() {
    vec2 spot = mix(part.xy, part.zw, vec2(gl_VertexID & 1, gl_VertexID >> 1));
    vec4 seen = viewProjection * vec4(middle, 1);
    mat2 ground = mat2(viewProjection[0].xy, viewProjection[2].xy);
    fromLit = inverse(ground) * (spot * seen.w - seen.xy) / lit;
    gl_Position = vec4(spot, 0, 1);
}
)";

static const char* const RoundPixel = R"(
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

// Without a graphics card a whole picture costs time, and most of it is equally dark.
static const char* const EvenCorner = R"(
uniform vec4 part;
void main() { gl_Position = vec4(mix(part.xy, part.zw, vec2(gl_VertexID & 1, gl_VertexID >> 1)), 0, 1); }
)";

static const char* const EvenPixel = R"(
uniform vec3 night;
out vec4 result;
void main() { result = vec4(night, 1); }
)";

static Vec3 NightOf(const Dusk& dusk) { return glm::mix(Vec3(1), Vec3(dusk._night), dusk._darkness); }

DuskPainter::DuskPainter() : _round(RoundCorner, RoundPixel), _even(EvenCorner, EvenPixel) {}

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
    if (even != Vec3(1)) DrawEven(even, {-1, -1, 1, 1});
}

// Left, low, right and high, as parts of the picture from its middle: beyond that all is equally dark.
static Vec4 PartLitBy(const Dusk& dusk, Vec2 lit, const Mat4& viewProjection) {
    const Vec4 seen = viewProjection * Vec4(dusk.Owner().Position(), 1);
    const Vec2 across = Vec2(viewProjection[0]) * lit.x, away = Vec2(viewProjection[2]) * lit.y;
    const Vec2 middle = Vec2(seen) / seen.w,
               half = (1 + dusk._soft) * glm::sqrt(across * across + away * away) / seen.w;
    return Vec4(glm::clamp(middle - half, -1.f, 1.f), glm::clamp(middle + half, -1.f, 1.f));
}

void DuskPainter::DrawRound(const Dusk& dusk, float strength, const Mat4& viewProjection) const {
    const Vec3 middle = dusk.Owner().Position(), scale = dusk.Owner().LocalScale(), night = NightOf(dusk);
    const Vec2 lit = dusk._lit * Vec2(scale.x, scale.z);
    const Vec4 part = PartLitBy(dusk, lit, viewProjection);
    _round.Use();
    glUniformMatrix4fv(_round.Uniform("viewProjection"), 1, false, &viewProjection[0].x);
    glUniform3fv(_round.Uniform("middle"), 1, &middle.x);
    glUniform2f(_round.Uniform("lit"), lit.x, lit.y);
    glUniform4fv(_round.Uniform("light"), 1, &dusk._light.x);
    glUniform3fv(_round.Uniform("night"), 1, &night.x);
    glUniform1f(_round.Uniform("strength"), strength);
    glUniform1f(_round.Uniform("soft"), dusk._soft);
    Cover(_round, part, GL_DST_COLOR, GL_SRC_COLOR);
    for (const Vec4 around : {Vec4(-1, -1, part.x, 1), Vec4(part.z, -1, 1, 1), Vec4(part.x, -1, part.z, part.y),
                              Vec4(part.x, part.w, part.z, 1)})
        DrawEven(glm::mix(Vec3(1), night, strength), around);
}

void DuskPainter::DrawEven(Vec3 night, Vec4 part) const {
    _even.Use();
    glUniform3fv(_even.Uniform("night"), 1, &night.x);
    Cover(_even, part, GL_DST_COLOR, GL_ZERO);
}

void DuskPainter::Cover(const Program& program, Vec4 part, GLenum withSource, GLenum withPicture) const {
    glUniform4fv(program.Uniform("part"), 1, &part.x);
    glBindVertexArray(_noVertices);
    glBlendFunc(withSource, withPicture);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}
