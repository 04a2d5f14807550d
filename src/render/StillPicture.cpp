#include "render/StillPicture.h"

#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "render/Light.h"
#include "render/SunShadow.h"

// All that a pixel's depth changes runs evenly from the front of the picture to its back: so each pixel stays cheap.
static const char* const StillCorner = R"(
uniform mat4 toWorld; // from the picture, -1 to 1
out vec4 near;        // the place in the shadow map of what would lie at the picture's front, and how high it would be
flat out vec4 toBack;
void main() {
    vec2 spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    vec3 front = (toWorld * vec4(spot, -1, 1)).xyz, back = (toWorld * vec4(spot, 1, 1)).xyz;
    near = vec4(inMap(front), front.y);
    toBack = vec4(inMap(back), back.y) - near;
    gl_Position = vec4(spot, 0, 1);
}
)";

static const char* const StillPixel = R"(
uniform sampler2D colors;
uniform highp sampler2D depths;
uniform sampler2DShadow stillShadowMap;
in vec4 near;
flat in vec4 toBack;
out vec4 result;
void main() {
    ivec2 here = ivec2(gl_FragCoord.xy);
    vec4 still = texelFetch(colors, here, 0);
    gl_FragDepth = texelFetch(depths, here, 0).r;
    vec4 place = near + gl_FragDepth * toBack;
    vec3 s = reachedBySun(place.xyz, place.w);
    float left = min(sunlight(s) / max(sunlightOn(stillShadowMap, s), 0.01), 1.0); // of the sun it had
    vec3 sun = sunColor * (still.a * MOST_SUN);
    result = vec4(still.rgb * BRIGHTEST * sqrt((skyColor + sun * left) / (skyColor + sun)), 1);
})";

StillPicture::StillPicture(int shadowTaps)
    : _program(LitProgram(StillCorner, StillPixel, "TAPS " + std::to_string(shadowTaps))) {
    glUniform1i(_program.Uniform("stillShadowMap"), StillShadowMapUnit);
    glUniform1i(_program.Uniform("colors"), StillColorsUnit);
    glUniform1i(_program.Uniform("depths"), StillDepthsUnit);
}

bool StillPicture::Begin(const Mat4& viewProjection, int width, int height) {
    const bool fits = width == _width && height == _height;
    if (fits && viewProjection == _shown) return true;
    _shown = viewProjection;
    _width = width;
    _height = height;
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    if (!fits) {
        const auto make = [&](GLuint texture, GLenum attachment, GLint format, GLenum channels, GLenum type) {
            glActiveTexture(GL_TEXTURE0 + StillColorsUnit);
            glBindTexture(GL_TEXTURE_2D, texture);
            glTexImage2D(GL_TEXTURE_2D, 0, format, width, height, 0, channels, type, nullptr);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
            glFramebufferTexture2D(GL_FRAMEBUFFER, attachment, GL_TEXTURE_2D, texture, 0);
        };
        make(_colors, GL_COLOR_ATTACHMENT0, GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE);
        make(_depths, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT);
        if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
            throw std::runtime_error("this device can't keep the picture of what stands still");
    }
    glViewport(0, 0, width, height);
    return false;
}

void StillPicture::Draw(const SunShadow& shadow) const {
    const Mat4 toWorld = glm::inverse(_shown);
    _program.Use();
    glUniformMatrix4fv(_program.Uniform("toWorld"), 1, false, &toWorld[0].x);
    shadow.UseStill(StillShadowMapUnit);
    glActiveTexture(GL_TEXTURE0 + StillColorsUnit);
    glBindTexture(GL_TEXTURE_2D, _colors);
    glActiveTexture(GL_TEXTURE0 + StillDepthsUnit);
    glBindTexture(GL_TEXTURE_2D, _depths);
    glBindVertexArray(_noVertices);
    glDepthFunc(GL_ALWAYS);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
    glDepthFunc(GL_LESS);
}
