#include "render/WaterPainter.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/particles/Swell.h"
#include "render/Light.h"

static const char* const WaterCorner = R"(
layout(location = 0) in vec4 positionAndShore;
layout(location = 1) in vec3 stream; // z: its alpha
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 row0;
layout(location = 4) in vec4 row1;
layout(location = 5) in vec4 row2;
layout(location = 6) in vec4 tint1; // its alpha: how muted
out vec4 place; // in the pattern; how far from the shore; how much of it is a stream
out vec4 shadowAndMuted;
out vec4 hue;
out float alpha;
out float netLight;
void main() {
    vec4 p = vec4(positionAndShore.xyz, 1);
    vec3 w = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
    gl_Position = onScreen(w);
    float size = length(row0.xyz);
    bool runs = stream.y > 0.0;
    vec2 running = vec2(stream.x * 0.3, (stream.y * size - time.x * 7.0) * 0.04);
    bool isOpen = positionAndShore.w > 100.0; // then it has neither depth nor foam
    float shore = isOpen ? 1.5 : positionAndShore.w * size;
    place = vec4(runs ? running : w.xz * 0.085 + time.x * 0.011, shore, runs);
    netLight = isOpen ? 0.2 : mix(0.36, 0.2, smoothstep(4.0, 10.0, shore)); // out at sea it stays quiet
    shadowAndMuted = vec4(inShadowMap(w), tint1.a);
    hue = color;
    alpha = stream.z;
})";

static const std::string InWater = R"(
uniform sampler2D pattern;
in vec4 place;
in vec4 shadowAndMuted;
in vec4 hue;
in float alpha;
in float netLight;
out vec4 result;
)";

static const std::string WaterPixel = InWater + R"(
uniform int ringCount;
uniform vec4 rings[4]; // their middles, x and z, how far they have come, and how strong they are
float Ringed(vec2 at) { // a crest, and a lower one behind it
    float white = 0.0;
    for (int i = 0; i < ringCount; ++i) {
        float behind = rings[i].z - distance(at, rings[i].xy);
        float crest = 1.6 - 4.2 * abs(behind - 0.35), next = 0.7 - 2.8 * abs(behind - 1.6);
        white = max(white, rings[i].w * min(max(crest, next), 1.0));
    }
    return white;
}
void main() {
    float t = time.x, shore = place.z, runs = place.w;
    vec2 drift = texture(pattern, place.xy * 0.59 + vec2(t * 0.031, t * 0.017)).rg - 0.5;
    float net = texture(pattern, place.xy + drift * 0.09).r;
    float foam = smoothstep(0.10, 0.0, shore - 0.30 - 0.2 * sin(t * 1.7 + drift.x * 9.0)) * (1.0 - runs);
    vec3 c = hue.rgb * mix(vec3(1), vec3(0.34, 0.83, 0.99), smoothstep(0.2, 2.4, shore)); // depth swallows red first
    c = mix(c, hue.rgb * vec3(0.16, 0.63, 0.93), smoothstep(1.4, 4.6, shore));
    vec3 other = mix(mix(hue.rgb, vec3(1), 0.4), hue.rgb, smoothstep(0.2, 2.4, shore));
    vec3 deep = mix(hue.rgb, vec3(1), 0.6); // light of its own colour goes farthest
    c = mix(c, other * mix(vec3(1), deep, smoothstep(1.4, 4.6, shore)), hue.a);
    float soft = smoothstep(0.68, 1.0, net), still = soft * soft * netLight * (1.5 - 2.6 * drift.y); // brighter here, then there
    float light = mix(still, smoothstep(0.78, 0.84, net) * 0.85, runs);
    vec3 glint = mix(vec3(0.80, 0.98, 1.0), mix(hue.rgb, vec3(1), 0.75), hue.a);
    c = mix(c, glint, max(light, foam * 0.9));
    c = mix(c, vec3(1), Ringed((place.xy - t * 0.011) / 0.085) * (1.0 - runs));
    c = mix(c, vec3(0.73, 0.87, 0.91), shadowAndMuted.w);
    vec3 shade = mix(vec3(0.62, 0.74, 0.88), mix(hue.rgb, vec3(1), 0.3) * 0.84, hue.a);
    result = vec4(c * mix(shade, vec3(1), sunlight(shadowAndMuted.xyz)), 1) * alpha;
})";

// Lamps below the water: it glows near its shores, and the net of light dances.
static const std::string LitPixel = InWater + R"(
uniform float strength;
void main() {
    float near = smoothstep(9.0, 2.0, place.z) * (1.0 - 0.6 * place.w) * (1.0 - shadowAndMuted.w);
    float net = texture(pattern, place.xy).r;
    vec3 c = mix(vec3(0.02, 0.42, 0.44), 0.6 * hue.rgb, hue.a);
    result = vec4(c * near * strength * alpha * (0.6 + 0.6 * net * net), 0);
})";

// Cells that repeat without a seam: how near a place is to the border between two of them, and to their middle.
static std::vector<glm::u8vec2> CellPattern(int size) {
    constexpr int Cells = 7;
    std::vector<Vec2> middles(Cells * Cells);
    std::uint32_t seed = 5;
    for (Vec2& middle : middles)
        for (int i = 0; i < 2; ++i) {
            seed = seed * 1664525 + 1013904223;
            middle[i] = 0.1f + 0.8f * static_cast<float>(seed >> 16) / 65535;
        }
    std::vector<glm::u8vec2> pixels;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const Vec2 place = Vec2(x, y) * static_cast<float>(Cells) / static_cast<float>(size);
            float nearest = 9, second = 9;
            for (int j = static_cast<int>(place.y) - 1; j <= static_cast<int>(place.y) + 1; ++j)
                for (int i = static_cast<int>(place.x) - 1; i <= static_cast<int>(place.x) + 1; ++i) {
                    const int cell = (j + Cells) % Cells * Cells + (i + Cells) % Cells;
                    const float away = glm::distance(place, Vec2(i, j) + middles[static_cast<std::size_t>(cell)]);
                    second = std::min(second, std::max(away, nearest));
                    nearest = std::min(nearest, away);
                }
            const Vec2 value(1 - (second - nearest) * 0.9f, nearest);
            pixels.emplace_back(glm::clamp(value, 0.f, 1.f) * 255.f);
        }
    return pixels;
}

WaterPainter::WaterPainter(int shadowTaps)
    : _program(LitProgram(WaterCorner, WaterPixel, "TAPS " + std::to_string(shadowTaps))),
      _lit(LitProgram(WaterCorner, LitPixel)) {
    constexpr int Size = 256;
    glActiveTexture(GL_TEXTURE0 + PatternUnit);
    glBindTexture(GL_TEXTURE_2D, _pattern);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RG8, Size, Size, 0, GL_RG, GL_UNSIGNED_BYTE, CellPattern(Size).data());
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

void WaterPainter::SetRings(const Scene& scene) const {
    static constexpr std::size_t Most = 4;
    std::vector<Vec4> rings;
    for (const Swell* swell : scene.All<Swell>()) {
        const Vec3 middle = swell->Owner().Position();
        if (swell->Strength() > 0 && rings.size() < Most)
            rings.emplace_back(middle.x, middle.z, swell->Radius(), swell->Strength());
    }
    const auto count = static_cast<GLint>(rings.size());
    glUniform1i(_program.Uniform("ringCount"), count);
    if (count > 0) glUniform4fv(_program.Uniform("rings"), count, &rings.front().x);
}

void WaterPainter::Use(const Scene& scene) const {
    _program.Use();
    SetRings(scene);
    glActiveTexture(GL_TEXTURE0 + PatternUnit);
    glBindTexture(GL_TEXTURE_2D, _pattern);
}

void WaterPainter::UseLit(float strength) const {
    _lit.Use();
    glUniform1f(_lit.Uniform("strength"), strength);
    glActiveTexture(GL_TEXTURE0 + PatternUnit);
    glBindTexture(GL_TEXTURE_2D, _pattern);
}
