#include "render/Light.h"

const Vec3 ToSun = glm::normalize(Vec3(0.34f, 1.3f, -0.75f));

static const char* const FrameInShaders = R"(
layout(std140) uniform Frame {
    mat4 viewProjection;
    mat4 shadowProjection;
    vec4 right, up, toSun, halfway, time, softness, bend;
};
const vec3 sunColor = vec3(0.69, 0.64, 0.55);
const vec3 skyColor = vec3(0.59, 0.535, 0.555);
const vec3 groundColor = vec3(0.46, 0.40, 0.42);
#define MOST_SUN 1.3 // what faces it and shines
#define BRIGHTEST 1.25 // such a thing in white, before it is cut to 1
// Places all that is drawn, in a world that may bend: as Camera does for marks and fingers.
vec4 onScreen(vec3 place) {
    vec2 off = place.xz - bend.xy;
    return viewProjection * vec4(place.x, place.y - bend.z * dot(off, off), place.z, 1);
}
vec3 inMap(vec3 place) { return (shadowProjection * vec4(place, 1)).xyz * 0.5 + 0.5; }
// The sky below a park that floats is too far away for any shadow.
vec3 reachedBySun(vec3 inMap, float height) { return height < -6.0 ? vec3(inMap.xy, 0) : inMap; }
vec3 inShadowMap(vec3 place) { return reachedBySun(inMap(place), place.y); }
)";

static const char* const SunlightInShaders = R"(
#ifdef TAPS
uniform sampler2DShadow shadowMap;
float sunlightOn(sampler2DShadow map, vec3 s) {
#if TAPS == 1
    return texture(map, s);
#else
    vec2 t = softness.xy;
    float lit = texture(map, s + vec3(0.70 * t.x, 0.00, 0));
    lit += texture(map, s + vec3(-0.78 * t.x, 0.71 * t.y, 0));
    lit += texture(map, s + vec3(0.12 * t.x, -1.39 * t.y, 0));
    lit += texture(map, s + vec3(1.07 * t.x, 1.40 * t.y, 0));
#if TAPS == 4
    return lit * 0.25;
#else
    lit += texture(map, s + vec3(-2.07 * t.x, -0.37 * t.y, 0));
    lit += texture(map, s + vec3(1.99 * t.x, -1.27 * t.y, 0));
    lit += texture(map, s + vec3(-0.68 * t.x, 2.54 * t.y, 0));
    lit += texture(map, s + vec3(-1.30 * t.x, -2.54 * t.y, 0));
    return lit * 0.125;
#endif
#endif
}
float sunlight(vec3 s) { return sunlightOn(shadowMap, s); }
#endif
)";

Program LitProgram(const std::string& vertex, const std::string& fragment, const std::string& defines) {
    const std::string frame = FrameInShaders;
    Program program(frame + vertex, frame + SunlightInShaders + fragment, defines);
    program.Use();
    program.BindBlock("Frame", FrameValuesBinding);
    glUniform1i(program.Uniform("shadowMap"), ShadowMapUnit);
    glUniform1i(program.Uniform("pattern"), PatternUnit);
    return program;
}
