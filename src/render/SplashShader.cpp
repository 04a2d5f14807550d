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
    float front = smoothstep(-0.3 - 0.4 * slim, 0.9 - 0.4 * slim, facing); // low, so that one sees who is inside
    float rim = (1.2 + slim * (0.65 * steep - 0.05)) * rises * (1.0 - sinks) * (1.0 - (0.6 + 0.15 * slim) * front);
    float opens = smoothstep(0.0, 0.4, open) * (1.0 - 0.8 * max(facing, 0.0) * (1.0 - sinks)); // upright in front
    float leans = 0.12 + 0.1 * slim + (0.2 + slim * (0.6 - 0.3 * steep)) * opens + 0.4 * sinks * smoothstep(0.3, 0.9, open);
    float foot = 0.8 - 0.25 * slim;
    vec3 place = placeAndSize.xyz + placeAndSize.w * (outwards * (foot + leans * top) + vec3(0, rim * top, 0));
    high = length(vec2(rim, leans));
    wall = vec2(around + turn, top * high);
    gl_Position = onScreen(place + 0.8 * placeAndSize.w * max(facing, 0.0) * near); // before hedges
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
    float tall = high * (0.6 + 0.08 * slim + 0.22 * chance);
    float low = high * (0.48 - 0.1 * slim + 0.07 * sin(3.0 * wall.x + own));
    float bends = 0.4 * (Chance(tip + 20.0) - 0.5) * (wall.y - low);
    vec2 at = vec2((fract(along) - 0.5) * 6.28319 / tips - bends, wall.y - tall);
    float neck = thick * (1.3 - 0.5 * wall.y / tall) - length(vec2(at.x, max(at.y, 0.0)));
    float body = Joined(Joined(low - wall.y, neck, 0.25 + 0.4 * slim), 1.3 * thick - length(at), 0.05);
    return max(body, 1.1 * thick - length(at - vec2(0, 0.24 * high * smoothstep(0.12, 0.5, open))));
}
vec4 Lying(float inside, float foam) { // fallen back: soft foam that thins out, on wet ground
    float bursts = 0.5 + 0.55 * smoothstep(0.5, mix(0.7, 0.9, slim), open), lumps = 1.0 - texture(pattern, wall * vec2(0.47746, 0.4) * (1.0 + step(0.5, slim))).g;
    float lace = smoothstep(0.0, 0.1, wall.y) * smoothstep(bursts, bursts + 0.3, lumps + 0.25 * foam);
    float wet = 0.4 * (1.0 - smoothstep(0.75, 1.0, open)) * smoothstep(0.0, 0.2, wall.y) * smoothstep(0.0, 0.2, inside);
    return vec4(mix(hue, vec3(1), lace), max(wet, lace));
}
void main() {
    float inside = Inside(), soft = 1.2 * fwidth(wall.y), edge = 1.0 - abs(facing); // there it is seen through its length
    vec2 cells = texture(pattern, wall * vec2(0.47746, 0.25) - vec2(0, 0.3 * open)).rg; // three times round, without a seam
    float rim = mix(0.07 + 3.0 * soft, 0.05 + 0.06 * cells.g, slim) + soft; // from afar it is still seen
    float foam = 1.0 - smoothstep(rim, rim + 0.02 + soft, inside);

    float white = max(foam, 1.0 - smoothstep(0.0, 0.16, wall.y));
    vec3 water = hue * mix(mix(vec3(0.5, 0.75, 0.95), vec3(1), min(2.0 * wall.y / high, 1.0)), hue, 0.3 * edge);
    float light = 0.6 * smoothstep(0.78, 0.95, cells.r) * smoothstep(0.035, 0.012, soft); // from afar it would be scales
    water = mix(water, vec3(0.8, 0.97, 1), light + 0.2 * wall.y / high);
    float below = 1.0 - smoothstep(rim, 2.5 * rim + 0.05, inside); // the foam's light blue inner edge
    water = mix(water, vec3(0.62, 0.9, 1), (0.8 - 0.6 * slim) * below);
    vec4 c = vec4(mix(water, vec3(1), white), mix(mix(0.9, 0.72 + 0.12 * edge, slim), 1.0, white));
    if (open > 0.4) c = mix(c, Lying(inside, foam), smoothstep(0.4, 0.56, open));
    result = vec4(c.rgb, 1) * c.a * smoothstep(0.0, soft, inside);
})";

Program SplashProgram() { return LitProgram(SplashCorner, SplashPixel, "SIDES " + std::to_string(SplashSides) + ".0"); }
