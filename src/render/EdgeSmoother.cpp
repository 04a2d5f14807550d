#include "render/EdgeSmoother.h"

static const char* const SmootherCorner = R"(
out vec2 spot; // from 0 to 1 across the picture, which may be coarser than what it is drawn into
void main() {
    spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(spot * 2.0 - 1.0, 0, 1);
}
)";

// Looks along the edge through a pixel and mixes what lies before and behind on it.
static const char* const SmootherPixel = R"(
uniform sampler2D picture;
in vec2 spot;
out vec4 result;
float light(ivec2 at) { return texelFetch(picture, at, 0).g; } // green is most of what an eye calls light
void main() {
    vec2 size = vec2(textureSize(picture, 0));
    ivec2 here = ivec2(spot * size);
    float a = light(here + ivec2(-1, -1)), b = light(here + ivec2(1, -1));
    float c = light(here + ivec2(-1, 1)), d = light(here + ivec2(1, 1));
    float darkest = min(min(a, b), min(c, d)), lightest = max(max(a, b), max(c, d));
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along /= min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008);
    along = lightest - darkest < 0.1 ? vec2(0) : clamp(along, -6.0, 6.0) / size; // most pixels stay as they are
    result = vec4(0.5 * (texture(picture, spot - along * 0.25).rgb + texture(picture, spot + along * 0.25).rgb), 1);
}
)";

EdgeSmoother::EdgeSmoother() : _program(SmootherCorner, SmootherPixel) {}

void EdgeSmoother::Draw(const RenderTarget& from, const Surface& into) const {
    into.Bind();
    _program.Use();
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, from.Pixels());
    glBindVertexArray(_noVertices);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}
