#include "render/SplashShader.h"

#include "render/Light.h"

static const char* const SplashCorner = R"(
layout(location = 0) in vec4 placeAndSize;
layout(location = 1) in float turn;
layout(location = 2) in vec4 color;
out vec2 wall; // where on it: round it, in radians, and up; heights are shares of the splash's size
out float high; // where it ends there
out float facing; // the player: 1 in front, -1 at the back
flat out vec3 hue;
flat out float open; // from 0 to 1, as it fades
flat out float own; // in which it differs from others
flat out float slim; // 1 round people, who have little room; 0 round buildings
flat out float steep; // round people: 0 a low and wide bowl, 1 a crown, 2 a high and narrow one
void main() {
    open = 1.0 - color.a;
    hue = color.rgb;
    own = turn;
    slim = smoothstep(2.6, 1.9, placeAndSize.w);
    steep = mod(floor(1.9 * turn), 3.0);
    float around = 6.28319 * float(gl_VertexID >> 1) / SIDES; // the far half first: it shines through the near one
    float top = float(gl_VertexID & 1);
    vec3 near = normalize(cross(up.xyz, right.xyz)), ahead = normalize(vec3(near.x, 0, near.z));
    facing = -sin(around);
    vec3 outwards = -cos(around) * right.xyz + facing * ahead;

    float rises = 1.0 - pow(1.0 - min(5.0 * open + 0.25, 1.0), 2.0), sinks = pow(smoothstep(0.28, 0.56, open), 2.0);
    float front = smoothstep(-0.3 - 0.6 * slim, 0.9 - 0.7 * slim, facing); // low, so that one sees who is inside
    float rim = (1.2 + slim * (0.5 * steep + 0.35)) * rises * (1.0 - sinks) * (1.0 - (0.5 + 0.26 * slim) * front);
    float opens = smoothstep(0.0, 0.4, open) * (1.0 - 0.8 * max(facing, 0.0) * (1.0 - sinks)); // upright in front
    float leans = 0.12 + 0.1 * slim + (0.2 + slim * (0.6 - 0.3 * steep)) * opens + 0.4 * sinks * smoothstep(0.3, 0.9, open);
    float foot = 0.8 - 0.25 * slim;
    vec3 place = placeAndSize.xyz + placeAndSize.w * (outwards * (foot + leans * top) + vec3(0, rim * top, 0));
    high = length(vec2(rim, leans));
    wall = vec2(around + turn, top * high);
    float behind = slim * top * smoothstep(0.4, -0.2, facing); // the heads of those who lean back
    float nearer = 0.8 * max(facing, 0.0) - 0.8 * behind;      // before hedges
    gl_Position = onScreen(place + placeAndSize.w * nearer * near);
})";

static const char* const SplashPixel = R"(
in vec2 wall;
in float high, facing;
flat in vec3 hue;
flat in float open, own, slim, steep;
uniform sampler2D pattern;
out vec4 result;
float Chance(float of) { return fract(sin(of * 12.9898 + floor(own * 5.0)) * 43758.5453); }
float Joined(float a, float b, float soft) { // both shapes, with a hollow between them
    float near = max(soft - abs(a - b), 0.0) / soft;
    return max(a, b) + near * near * soft * 0.25;
}
float Inside() { // how far it is to the torn edge: uneven tips, each with a drop that breaks off
    float tips = floor(mix(10.5, 9.5 - 2.0 * steep, slim)); // all round
    float along = tips / 6.28319 * wall.x + 0.3 * sin(2.0 * wall.x + own), tip = mod(floor(along), tips);
    float chance = Chance(tip), thick = (0.5 + 0.4 * chance) * (1.0 + 0.6 * slim) / tips;
    float tall = high * (mix(0.52, 0.68, slim) + mix(0.3, 0.22, slim) * chance);
    float low = high * (0.48 - 0.1 * slim + 0.07 * sin(3.0 * wall.x + own));
    float bends = 0.4 * (Chance(tip + 20.0) - 0.5) * (wall.y - low);
    vec2 at = vec2((fract(along) - 0.5) * 6.28319 / tips - bends, wall.y - tall);
    float neck = thick * mix(2.2 - 1.4 * wall.y / tall, 1.3 - 0.5 * wall.y / tall, slim) - length(vec2(at.x, max(at.y, 0.0)));
    float body = Joined(Joined(low - wall.y, neck, 0.25 + 0.4 * slim), mix(0.95, 1.3, slim) * thick - length(at), 0.05);
    return max(body, mix(0.75, 1.1, slim) * thick - length(at - vec2(0, 0.24 * high * smoothstep(0.12, 0.5, open))));
}
vec4 Lying(float inside, float foam) { // fallen back: soft foam that thins out, on wet ground
    float bursts = 0.5 + 0.55 * smoothstep(0.5, mix(0.7, 0.9, slim), open), lumps = 1.0 - texture(pattern, wall * vec2(0.47746, 0.4) * (1.0 + step(0.5, slim))).g;
    float lace = smoothstep(0.0, 0.1, wall.y) * smoothstep(bursts, bursts + 0.3, lumps + 0.25 * foam);
    float wet = 0.4 * (1.0 - smoothstep(0.75, 1.0, open)) * smoothstep(0.0, 0.2, wall.y) * smoothstep(0.0, 0.2, inside);
    return vec4(mix(hue, vec3(1), lace), max(wet, lace));
}
vec4 Thick(float inside, float soft) { // round buildings: light shines through its top in streaks, and foam churns round its foot
    float up = wall.y / high, streak = texture(pattern, wall * vec2(0.95493, 0.3) - vec2(0, 0.5 * open)).g;
    float lumps = texture(pattern, wall * vec2(0.47746, 0.3)).g, rim = 0.07 + 4.0 * soft; // from afar it is still seen
    float foam = max(0.3 - 0.2 * lumps - wall.y, rim - inside);
    vec3 water = mix(hue * vec3(0.35, 0.62, 0.9), vec3(0.3, 0.85, 1), smoothstep(0.1, 0.75, up + 0.25 - 0.5 * streak));
    water = mix(water, vec3(0.9, 1, 1), 0.7 * smoothstep(0.3, 0.12, streak) * up);
    water = mix(water, vec3(0.55, 0.88, 1), smoothstep(-0.1, 0.0, foam));
    float white = smoothstep(0.0, 0.03 + soft, foam);
    return vec4(mix(water, vec3(1), white), mix(0.9, 1.0, white));
}
vec4 Torn(float inside, float soft) { // round people: white with spray, and clear in between
    float up = wall.y / high, wisp = texture(pattern, wall * vec2(0.95493, 0.35) - vec2(0, 0.6 * open)).g;
    float white = max(smoothstep(0.16, 0.0, wall.y), 0.92 * smoothstep(0.62, 0.3, wisp + 0.25 * up));
    white = max(white, smoothstep(0.1 + 2.0 * soft, 0.08 + soft, inside));
    return vec4(mix(mix(hue, vec3(0.55, 0.88, 1), 0.5 + 0.3 * up), vec3(1), white), mix(0.75, 1.0, white));
}
void main() {
    float inside = Inside(), soft = 1.2 * fwidth(wall.y);
    vec4 c = slim < 0.5 ? Thick(inside, soft) : Torn(inside, soft);
    if (open > 0.4) c = mix(c, Lying(inside, smoothstep(0.1 + soft, 0.08, inside)), smoothstep(0.4, 0.56, open));
    result = vec4(c.rgb, 1) * c.a * smoothstep(0.0, soft, inside);
})";

Program SplashProgram(ParticleLook) {
    return LitProgram(SplashCorner, SplashPixel, "SIDES " + std::to_string(SplashSides) + ".0");
}
