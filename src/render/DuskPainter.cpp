#include "render/DuskPainter.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/particles/Dusk.h"

static const char* const DuskCorner = R"(
uniform mat4 viewProjection;
uniform vec4 lit; // its middle in the world, and how far around it all stays light
out vec2 fromLit; // 1 at its edge
void main() {
    vec2 spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    vec4 middle = viewProjection * vec4(lit.xyz, 1);
    vec2 size = vec2(length(vec3(viewProjection[0].x, viewProjection[1].x, viewProjection[2].x)),
                     length(vec3(viewProjection[0].y, viewProjection[1].y, viewProjection[2].y)));
    fromLit = (spot - middle.xy / middle.w) * middle.w / (size * max(lit.w, 0.01));
    gl_Position = vec4(spot, 0, 1);
}
)";

static const char* const DuskPixel = R"(
uniform float darkness;
in vec2 fromLit;
out vec4 result;
void main() {
    const vec3 night = vec3(0.07, 0.2, 0.6);
    result = vec4(mix(vec3(1), night, darkness * smoothstep(0.6, 1.4, length(fromLit))), 1);
}
)";

DuskPainter::DuskPainter() : _program(DuskCorner, DuskPixel) {}

void DuskPainter::Draw(const Scene& scene, const Mat4& viewProjection) const {
    const auto& all = scene.All<Dusk>();
    const auto deepest = std::ranges::max_element(all, {}, &Dusk::Darkness);
    if (deepest == all.end() || (*deepest)->Darkness() <= 0) return;
    const Object& owner = (*deepest)->Owner();
    const Vec4 lit(owner.Position(), (*deepest)->_lit * owner.LocalScale().x);
    _program.Use();
    glUniformMatrix4fv(_program.Uniform("viewProjection"), 1, false, &viewProjection[0].x);
    glUniform4fv(_program.Uniform("lit"), 1, &lit.x);
    glUniform1f(_program.Uniform("darkness"), (*deepest)->Darkness());
    glBindVertexArray(_noVertices);
    glBlendFunc(GL_DST_COLOR, GL_ZERO);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}
