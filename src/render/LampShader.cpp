#include "render/LampShader.h"

#include "render/Light.h"

static const char* const LampCorner = R"(
layout(location = 0) in vec4 placeAndSize;
layout(location = 2) in vec4 color;
out vec2 spot; // -1 to 1 across its light
out vec4 tint;
void main() {
    spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    tint = color;
    vec3 before = placeAndSize.xyz + 3.0 * normalize(cross(up.xyz, right.xyz)); // it lights what stands round it
    gl_Position = onScreen(before + (right.xyz * spot.x + up.xyz * spot.y) * placeAndSize.w);
})";

static const char* const LampPixel = R"(
in vec2 spot;
in vec4 tint;
out vec4 result;
void main() {
    float away = length(spot), soft = max(1.0 - away, 0.0);
    float bulb = 1.0 - smoothstep(0.1, 0.16, away);
    result = vec4(mix(tint.rgb, vec3(1), 0.7 * bulb), bulb) * (max(bulb, 0.9 * soft * soft) * tint.a);
})";

Program LampProgram(ParticleLook) { return LitProgram(LampCorner, LampPixel); }
