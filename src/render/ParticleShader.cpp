#include "render/ParticleShader.h"

#include <boost/mp11/algorithm.hpp>
#include <string>

#include "render/Light.h"

static const char* const ParticleCorner = R"(
layout(location = 0) in vec4 placeAndSize;
layout(location = 1) in float turn;
layout(location = 2) in vec4 color;
layout(location = 3) in vec3 velocity;
out vec2 spot; // -1 to 1 across the particle
out vec2 seen; // the same, upright on the screen
out vec4 tint;
flat out float tail; // of a drop, from 0 to 1
flat out vec2 piece; // of the pattern, for foam
flat out vec3 plume; // how high it is, half the width of its foot, and how far it opens above that
void main() {
    spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    tint = color;
    tail = 0.0;
    float c = cos(turn), s = sin(turn);
    piece = vec2(c, s) * 3.0;
    plume = vec3(0);
    if (look == Streak) { // it points along its way on the screen, which leads past the player
        vec4 head = onScreen(placeAndSize.xyz), end = onScreen(placeAndSize.xyz - velocity * 0.12);
        vec2 unit = vec2(length(viewProjection * vec4(right.xyz, 0)), length(viewProjection * vec4(up.xyz, 0)));
        vec2 way = (head.xy / head.w - end.xy / end.w) / unit;
        vec2 across = vec2(way.y, -way.x) / max(length(way), 1e-5) * unit;
        gl_Position = mix(end, head, spot.y * 0.5 + 0.5) + vec4(across * spot.x * placeAndSize.w, 0, 0);
        return;
    }
    vec2 at = spot;
    if (look == Drop || look == Spark || look == Bead || look == Spray) { // they stretch as they fly
        vec2 flight = vec2(dot(velocity, right.xyz), dot(velocity, up.xyz));
        float fast = length(flight), longer = 1.0 + min(0.11 * fast, look == Drop ? 1.3 : look == Spark ? 2.0 : 0.25);
        if (look == Spray) longer = 1.2 + min(0.3 * fast, 1.6);
        tail = min(0.12 * fast, look == Bead ? 0.15 : 1.0);
        vec2 ahead = fast > 0.5 ? flight / fast : vec2(0, 1);
        at = spot.x * inversesqrt(longer) * vec2(ahead.y, -ahead.x) + spot.y * longer * ahead;
    }
    if (look == Twinkle || (look >= Zed && look <= Halo) || look == Fruit || look == Sunburst || look == Glint) at = mat2(c, s, -s, c) * spot; // stars, letters and what lies flat turn
    vec3 place = placeAndSize.xyz;
    if (look == Plume) { // it stands on the water, before its own foot, and leans to where it flies
        at = vec2(c < 0.0 ? -spot.x : spot.x, spot.y + 0.72) * vec2(1, 1.2);
        at *= vec2(1.0 + 0.12 * s, 1.0 - 0.1 * s); // one broad, the next one high
        at.x += 0.25 * dot(velocity, right.xyz) * at.y;
        place += 0.26 * placeAndSize.w * normalize(cross(up.xyz, right.xyz));
        float open = 1.0 - tint.a; // a column opens into a crown, which sinks back
        float high = smoothstep(-0.5, 0.15, open) * (1.0 - 0.85 * smoothstep(0.3, 1.0, open));
        plume = vec3(1.1 * high, 0.34 + 0.16 * open, 0.02 + 0.4 * high * smoothstep(0.0, 0.5, open));
    }
    if (look == Streamer || look == Bead) { // before hedges and roofs
        vec3 near = normalize(cross(up.xyz, right.xyz));
        if (look == Streamer || dot(near.xz, velocity.xz) > 0.0) place += 12.0 * near;
    }
    if (look == Breaker) at = vec2(dot(velocity, right.xyz) < 0.0 ? -spot.x : spot.x, spot.y + 0.75); // it stands on its foot
    if (look == Coin) at.x *= abs(c) * 0.75 + 0.25; // it spins, and is never thin
    if (look == Paper) { // it tumbles, and flashes as it turns to the sun
        float facing = cos(turn * 2.3);
        at = mat2(c, s, -s, c) * vec2(spot.x * 0.62 * facing, spot.y);
        tint.rgb *= 0.78 + 0.3 * abs(facing);
    }
    if (look == Petal || look == Photo) at = mat2(c, s, -s, c) * vec2(spot.x * (0.6 + 0.4 * cos(turn * 1.7)), spot.y); // flutter
    if (look == Balloon) at = mat2(1, 0.14 * s, -0.14 * s, 1) * spot; // it sways
    if (look == Streamer) { // it leans from side to side, and its curls run along it
        float lean = 0.9 * s, tall = 0.8 + 0.2 * cos(1.7 * turn);
        at = mat2(cos(lean), sin(lean), -sin(lean), cos(lean)) * vec2(spot.x * 0.5, spot.y * tall);
        piece = vec2(turn);
    }
    if (look == Beam) at = vec2(0.2 * spot.x, spot.y + 1.0); // it stands on its place
    vec3 side = right.xyz, top = up.xyz;
    if (liesFlat) { side = vec3(1, 0, 0); top = vec3(0, 0, 1); }
    if (look == Pool) place += 0.6 * normalize(cross(up.xyz, right.xyz)); // over kerbs and planks, and up to the ankles
    seen = at;
    gl_Position = onScreen(place + (side * at.x + top * at.y) * placeAndSize.w);
})";

static const char* const ParticlePixel = R"(
in vec2 spot, seen;
in vec4 tint;
flat in float tail;
flat in vec2 piece;
flat in vec3 plume;
uniform sampler2D pattern;
out vec4 result;
float Bar(vec2 from, vec2 to) { // how far it is to the line between them
    vec2 way = to - from;
    return length(spot - from - way * clamp(dot(spot - from, way) / dot(way, way), 0.0, 1.0));
}
float OutOfDollar(vec2 at) { // how far it is to the sign's lines; its lower half is the upper one, turned round
    vec2 bow = (at.y < 0.0 ? -at : at) - vec2(0, 0.19);
    bool isOpen = bow.x > 0.0 && bow.y < 0.0;
    float far = isOpen ? min(length(bow - vec2(0.19, 0)), length(bow + vec2(0, 0.19))) : abs(length(bow) - 0.19);
    return min(far, length(vec2(at.x, max(abs(at.y) - 0.5, 0.0))) + 0.03);
}
float Oval(vec2 middle, vec2 size) { return 1.0 - smoothstep(0.85, 1.0, length((spot - middle) / size)); }
float OutOfStar(vec2 at) { // with five points: how far it is to its edge, less than 0 inside
    const vec2 fold = vec2(0.809017, -0.587785);
    at.x = abs(at.x);
    at -= 2.0 * max(dot(fold, at), 0.0) * fold;
    at -= 2.0 * max(dot(vec2(-fold.x, fold.y), at), 0.0) * vec2(-fold.x, fold.y);
    at = vec2(abs(at.x), at.y - 0.7);
    vec2 side = 0.55 * vec2(0.587785, 0.809017) - vec2(0, 1);
    return length(at - side * clamp(dot(at, side) / dot(side, side), 0.0, 0.7)) * sign(at.y * side.x - at.x * side.y);
}
// Seen from its edge: a deep line, so that it stands out from foam, a white rim, and its own colour.
vec3 Water(float inside, float soft) {
    float own = 0.55 * smoothstep(0.08, 0.08 + soft, inside) + 0.45 * smoothstep(0.16, 0.16 + soft, inside);
    return mix(0.85 * tint.rgb * tint.rgb * tint.rgb, mix(vec3(1), tint.rgb, own), smoothstep(0.025, 0.025 + soft, inside));
}
// One wall of a plume, `up` its height and `around` its foot; `near` is 1 in front and -1 behind. A deep line lets it stand out
// from foam; a white rim follows, and clear water down to the foam at its foot.
vec4 Wall(float up, float around, float near, float inside, float clear, float soft) {
    float uneven = sin(2.0 * around + piece.x - 2.0 * tint.a);
    float tongue = 0.5 + 0.5 * cos(7.0 * around + 0.8 * uneven + piece.y + 1.5 * near);
    tongue *= smoothstep(0.2, 0.8, abs(near)); // seen from the side they would be thorns
    float top = 0.56 - 0.2 * near + (0.26 + 0.08 * uneven - 0.08 * near) * tongue * (1.6 - 0.6 * tongue);
    inside = min((top - up) * plume.x, inside);
    float foot = 1.0 - smoothstep(0.0, 0.28, up), foam = max(1.0 - smoothstep(0.12, 0.15 + soft, inside), foot);
    float line = (1.0 - smoothstep(0.05, 0.05 + soft, inside)) * (1.0 - foot);
    vec3 water = mix(mix(tint.rgb, vec3(1), foam), tint.rgb * tint.rgb, 0.6 * line);
    return vec4(water, 1) * mix(clear, 1.0, foam) * smoothstep(0.0, soft, inside);
}
// A crown of water that stands round the middle of its foot: the far wall shines through the near one, which is lower.
vec4 PlumeAt(vec2 at, float soft) {
    float high = smoothstep(0.0, 0.8, at.y / plume.x), wide = plume.y + plume.z * high;
    float off = min(abs(at.x) / wide, 1.0);
    float near = sqrt(1.0 - off * off), bow = 0.42 * wide * near;
    float around = sign(at.x) * off * (1.0 + 0.57 * off * off * off * off); // about the angle, without the price of one
    float inside = min(wide - abs(at.x), at.y + bow);
    vec4 front = Wall((at.y + bow) / plume.x, around, near, inside, 0.6, soft) * smoothstep(0.1, 0.5, near);
    return front + Wall((at.y - bow) / plume.x, around, -near, inside, 0.85, soft) * (1.0 - front.a);
}
// How far it is to the torn edge of a pool, which breaks into drops that fly off as it opens.
float InsidePool(float away, float around, float reach, float lumps, float open) {
    const float Drops = 11.0;
    float along = Drops / 6.28319 * around;
    float chance = fract(0.618 * mod(floor(along), Drops) + piece.y);
    float flew = min(1.8 * open, 1.0) * (0.04 + 0.14 * chance);
    float drop = (0.045 + 0.05 * chance) * (1.0 - 0.8 * smoothstep(0.5, 1.0, open));
    drop -= length(vec2((fract(along) - 0.5) * 6.28319 / Drops * away, away - min(reach + flew, 0.9)));
    float edge = reach - away + 0.08 * (0.45 - lumps), joins = max(1.0 - 10.0 * abs(edge - drop), 0.0);
    return max(edge, drop) + 0.03 * joins * joins;
}
// It is deep in its middle and light towards its foam. A wave runs out through it, a glint wanders along its front, and in the
// end it drains inwards.
vec4 PoolColor(float soft) {
    float open = 1.0 - tint.a, away = length(spot), around = atan(spot.y, spot.x);
    float lobes = sin(5.0 * around + piece.x) + sin(8.0 * around + piece.y) + sin(3.0 * around - piece.x);
    float reach = (0.76 + 0.035 * lobes) * (1.0 - 0.6 * smoothstep(0.5, 1.0, open));
    float lumps = texture(pattern, spot * 0.8 + piece).g, inside = InsidePool(away, around + 0.1 * lobes, reach, lumps, open);

    vec3 water = mix(vec3(0.2, 0.83, 1.0), tint.rgb, smoothstep(0.12, 0.36, inside));
    water = mix(water, tint.rgb * vec3(0.2, 0.55, 0.8), smoothstep(0.25, 0.75, inside));
    float upper = dot(spot, vec2(-0.4, 0.9)) / max(away, 0.001); // 1 at its back, which is lit, and -1 in front
    float crest = away - 0.25 - 1.05 * open, wave = max(1.0 - 120.0 * crest * crest, 0.0);
    water = mix(water, vec3(0.75, 0.98, 1.0), wave * (0.5 + 0.5 * upper)) - 0.3 * wave * max(-upper, 0.0);

    float glint = smoothstep(0.8, 1.0, cos(around + 2.7 - 2.6 * open)) - 24.0 * abs(away - 0.78 * reach) - 0.2;
    float foam = max(0.13 - 0.12 * lumps - inside, 0.6 * glint);
    water = mix(water, vec3(0.55, 0.9, 1.0), smoothstep(-0.05, -0.01, foam));
    vec3 white = mix(vec3(0.78, 0.93, 1.0), vec3(1), smoothstep(0.62, 0.35, lumps));
    water = mix(water, white, smoothstep(-soft, soft, foam));

    vec4 shade = vec4(0.06, 0.2, 0.28, 1) * 0.42 * smoothstep(-0.1, 0.0, inside - 0.05 * upper - 0.05);
    return mix(shade, vec4(water, 1), smoothstep(0.0, soft, inside)) * smoothstep(0.0, 0.2, tint.a);
}
void main() {
    float away = length(spot), edge = fwidth(away);
    float a = 1.0 - smoothstep(1.0 - edge, 1.0, away);
    float hides = 1.0; // what is behind it; light adds to that instead
    vec3 c = tint.rgb;
    if (look == Drop) { // round in front, with a tail, and in the sun
        a = 1.0 - smoothstep(1.0 - edge, 1.0, length(vec2(spot.x * (1.0 + 0.7 * tail * max(-spot.y, 0.0)), spot.y)));
        c *= mix(vec3(0.45, 0.8, 0.98), vec3(1), smoothstep(-0.8, 0.2, dot(seen, vec2(-0.5, 0.8))));
        c = mix(c, vec3(1), 1.0 - smoothstep(0.16, 0.3, length(spot - vec2(-0.25, 0.3))));
    } else if (look == Puff) { // a little cloud, and soft steam as it thins
        a = 1.0 - smoothstep(0.9 * tint.a, 1.0, away);
        c *= mix(vec3(0.82, 0.85, 0.93), vec3(1), smoothstep(-0.8, 0.25, dot(spot, vec2(-0.4, 0.8))));
    } else if (look == Twinkle || look == Glint) { // with four points
        vec2 q = sqrt(abs(spot));
        a = 1.0 - smoothstep(0.75, 1.0, q.x + q.y);
        c = mix(c, vec3(1), a * a * 0.6);
    } else if (look == Ring) { // a crest on the water, steeper outside
        a = smoothstep(0.82 - 0.2 * tint.a, 0.9 - 0.08 * tint.a, away) * (1.0 - smoothstep(0.95 - edge, 0.95 + edge, away));
    } else if (look == Bubble) { // its rim, and the sun in it
        float sun = 1.0 - smoothstep(0.12, 0.24, length(spot - vec2(-0.38, 0.42)));
        a *= max(0.22 + 0.7 * smoothstep(0.6, 0.95, away), sun);
        c = mix(c, vec3(1), sun);
        c = mix(c, 0.85 * c * vec3(0.1, 0.5, 0.9), smoothstep(0.88 - edge, 0.88, away)); // a line lets it stand out from sand
    } else if (look == Paper) {
        a = 1.0;
    } else if (look == Zed) { // with a dark rim
        vec2 corner = vec2(0.46, 0.5);
        float far = min(min(Bar(vec2(-corner.x, corner.y), corner), Bar(-corner, corner)),
                        Bar(-corner, vec2(corner.x, -corner.y)));
        a = 1.0 - smoothstep(0.42 - edge, 0.42, far);
        c = mix(c, vec3(0.12, 0.24, 0.39), smoothstep(0.2 - edge, 0.2, far));
    } else if (look == Star) { // a toy with a rounded, darker rim, shining at its upper left
        float outside = OutOfStar(spot);
        a = 1.0 - smoothstep(0.26 - edge, 0.26, outside);
        c = mix(c, vec3(1), 0.55 * smoothstep(0.1, 0.5, dot(seen, vec2(-0.5, 0.8))));
        c = mix(c, tint.rgb * vec3(0.78, 0.45, 0.2), smoothstep(0.13 - edge, 0.13, outside));
    } else if (look == Footprint) { // sole, heel and toes
        a = max(max(Oval(vec2(0, 0.1), vec2(0.42, 0.45)), Oval(vec2(0, -0.5), vec2(0.32, 0.45))),
                max(max(Oval(vec2(-0.3, 0.7), vec2(0.2)), Oval(vec2(0.05, 0.8), vec2(0.17))),
                    Oval(vec2(0.35, 0.68), vec2(0.14))));
    } else if (look == Crown) { // tongues of many lengths with a white rim, open as far as it has faded
        float around = atan(spot.y, spot.x);
        float tongue = 0.5 + 0.5 * cos(10.0 * around + 0.9 * sin(3.0 * around + piece.x));
        float reach = 0.6 + (0.26 + 0.12 * sin(2.0 * around + piece.y)) * tongue;
        float open = 1.0 - tint.a, soft = 1.5 * edge;
        a = (1.0 - smoothstep(reach - soft, reach, away)) * smoothstep(open - soft, open, away) / max(tint.a, 0.001);
        c = Water(min(reach - away, open > 0.0 ? away - open + 0.06 : 1.0), soft);
    } else if (look == Foam) { // soft, whipped lumps that churn, and thin out into a lace
        float lump = 0.62 - texture(pattern, spot * 0.2 + piece + 0.08 * tint.a).g;
        float thick = 1.3 * (1.0 - away) + lump - 0.75 * (1.0 - tint.a);
        a = smoothstep(0.0, 0.3, thick) * min(tint.a * 3.0, 1.0) / max(tint.a, 0.001);
        c *= mix(vec3(0.72, 0.92, 1.0), vec3(1), smoothstep(0.0, 0.55, thick));
    } else if (look == Rays) { // long and short ones, that fade outwards
        float around = atan(spot.y, spot.x), ray = cos(14.0 * around), far = 0.84 + 0.16 * cos(7.0 * around);
        a = smoothstep(-0.2, 0.1, ray) * (1.0 - smoothstep(0.5 * far, far, away));
        c = mix(vec3(1), c, smoothstep(0.1, 0.5, away));
    } else if (look == Halo) { // a white band that fades outwards into its colour
        float wide = 0.5 * tint.a, across = (away - 1.0 + wide) / max(wide, 0.001);
        a = smoothstep(0.0, 0.16, across) * (1.0 - smoothstep(0.45, 1.0, across));
        a *= min(3.0 * tint.a, 1.0) / max(tint.a, 0.001);
        c = mix(vec3(1), c, smoothstep(0.2, 0.45, across));
    } else if (look == Plume) {
        vec4 water = PlumeAt(vec2(spot.x, spot.y + 0.72), 1.5 * edge);
        c = water.rgb / max(water.a, 0.001);
        a = water.a * min(tint.a * 4.0, 1.0) / max(tint.a, 0.001);
    } else if (look == Streak) { // thin at both ends
        a = (1.0 - smoothstep(0.3, 1.0, abs(spot.x) / max(1.0 - spot.y * spot.y, 0.01)));
    } else if (look == Fruit) { // a slice: its peel, a white rim, and the flesh between white lines
        float line = abs(sin(4.0 * atan(spot.y, spot.x))) * away;
        float flesh = smoothstep(0.12, 0.22, line) * (1.0 - smoothstep(0.66, 0.72, away));
        c = mix(mix(vec3(1.0, 0.98, 0.88), c, flesh), tint.rgb * tint.rgb * 0.94, smoothstep(0.8, 0.85, away));
    } else if (look == Petal) { // pointed at one end, with a line along its middle
        float wide = 0.62 * (1.0 - spot.y * spot.y) * (1.0 + 0.45 * spot.y), off = abs(spot.x) / max(wide, 0.001);
        a = 1.0 - smoothstep(0.85, 1.0, off);
        c = mix(c * mix(0.8, 1.0, smoothstep(-1.0, 0.2, spot.y)), vec3(1), 0.45 * (1.0 - smoothstep(0.1, 0.3, off)));
    } else if (look == Balloon) { // in the sun, with its knot
        float round = length((spot - vec2(0, 0.16)) * vec2(1.25, 1.2)), knot = length((spot + vec2(0, 0.78)) * vec2(1, 1.4));
        a = max(1.0 - smoothstep(0.94, 1.0, round), 1.0 - smoothstep(0.13, 0.17, knot));
        c *= mix(0.72, 1.0, smoothstep(-0.75, 0.1, dot(spot, vec2(-0.5, 0.8))));
        c = mix(c, vec3(1), 0.85 * (1.0 - smoothstep(0.1, 0.2, length((spot - vec2(-0.26, 0.46)) * vec2(1.0, 0.7)))));
    } else if (look == Photo) { // with a white edge: the sea, the sky and the sun
        vec2 at = vec2(spot.x, spot.y - 0.1);
        a = 1.0 - step(0.84, abs(spot.x));
        vec3 picture = mix(tint.rgb, vec3(0.74, 0.93, 1.0), step(-0.12, at.y));
        picture = mix(picture, vec3(1.0, 0.8, 0.2), 1.0 - smoothstep(0.2, 0.26, length(at - vec2(0.22, 0.2))));
        c = mix(picture, vec3(1), step(0.62, max(abs(at.x), abs(at.y))));
    } else if (look == Chevron) { // a thick arrow that points up, brighter towards its tip, with a white rim and a dark line
        vec2 tip = vec2(0, 0.53), left = vec2(-0.5, 0.04), right = vec2(0.5, 0.04);
        float far = min(min(Bar(tip, left), Bar(tip, right)), min(Bar(left, right), Bar(vec2(0), vec2(0, -0.55))));
        a = 1.0 - smoothstep(0.4 - edge, 0.4, far);
        c = mix(c, mix(c, vec3(1.0, 1.0, 0.5), 0.6), smoothstep(-0.6, 0.5, spot.y));
        c = mix(c, vec3(1), smoothstep(0.22 - edge, 0.22, far));
        c = mix(c, tint.rgb * vec3(0.78, 0.45, 0.2), smoothstep(0.34 - edge, 0.34, far));
    } else if (look == Glow) { // brightest in its middle
        a *= 1.0 - away * away;
        a *= a;
    } else if (look == Streamer) { // a ribbon in curls, darker where its back shows
        float curl = 4.2 * spot.y + 1.5 * piece.x, steep = 1.1 * cos(curl), wide = 0.36;
        float off = abs(spot.x - 0.54 * sin(curl)) * inversesqrt(1.0 + steep * steep), soft = 1.5 * edge;
        a = (1.0 - smoothstep(wide - soft, wide, off)) * (1.0 - smoothstep(0.96 - soft, 0.96, abs(spot.y)));
        c = mix(c * mix(c, vec3(1), 0.5), mix(c, vec3(1), 0.25), smoothstep(-0.5, 0.5, cos(curl)));
    } else if (look == Sunburst) { // broad rays that widen, and fade at both ends and towards the ground
        float ray = cos(11.0 * atan(spot.y, spot.x)), soft = min(11.0 * edge / max(away, 0.01), 1.0);
        float fade = smoothstep(0.1, 0.4, away) * (1.0 - away * away) * smoothstep(0.0, 0.35, seen.y / max(away, 0.01));
        a = fade * max(smoothstep(-soft, soft, ray), 0.4 * fade);
        hides = 0.4;
    } else if (look == Beam) { // white inside, round at its foot, thinner as it fades, and gone at its top
        float high = 0.5 + 0.5 * spot.y;
        float off = length(vec2(spot.x / (0.35 + 0.65 * tint.a), max(1.0 - 16.0 * high, 0.0)));
        a = (1.0 - smoothstep(0.55, 1.0, off)) * (1.0 - high * high);
        c = mix(vec3(1), c, smoothstep(0.15, 0.75, off));
    } else if (look == Wave) { // a fine white crest, and behind it a band of its colour that thins out
        float behind = (1.0 - away) / max(tint.a, 0.001); // from 0 at its front to 1 at its end
        float thin = 1.0 - smoothstep(0.15, 0.9, behind);
        a *= smoothstep(0.0, 0.08, behind) * thin * thin / max(tint.a, 0.001);
        c = mix(c, vec3(1), smoothstep(0.04, 0.11, behind) * (1.0 - smoothstep(0.15, 0.3, behind)));
        hides = 0.93;
    } else if (look == Spark) { // a round light, or a comet while it is fast
        float back = 0.5 - 0.5 * spot.y; // from 0 in front to 1 at the tail's end
        float comet = 2.4 * sqrt(back) * (1.0 - back);
        float off = mix(away, abs(spot.x) / max(comet, 0.001), tail);
        a = 1.0 - smoothstep(0.6, 1.0, off);
        c = mix(c, vec3(1), (1.0 - smoothstep(0.1, 0.65, off)) * (1.0 - tail * smoothstep(0.3, 0.8, back)));
    } else if (look == Breaker) { // foam along its back and over its crest, and arcs of light in the water
        vec2 at = spot - vec2(-0.04, -0.16), hollow = spot - vec2(0.36, -0.3);
        float open = 1.0 - tint.a, around = atan(at.y, at.x), soft = 1.5 * edge;
        float crest = smoothstep(2.9, 0.9, abs(around)); // from its foot to its tip
        float lobe = abs(sin(3.6 * around + piece.x));
        float back = 0.76 + 0.13 * lobe * crest - length(at);
        float front = length(hollow) - mix(0.5, 0.68, open);
        float inside = min(min(back, front), spot.y + 0.75);
        a = smoothstep(0.0, soft, inside) * smoothstep(0.05, 0.3, tint.a) / max(tint.a, 0.001);
        float arc = smoothstep(0.4, 0.5, abs(fract(4.5 * front) - 0.5) + 0.1);
        c = mix(c, mix(c, vec3(1), 0.5), arc);
        c = mix(vec3(1), c, smoothstep(0.0, soft, back - 0.1 - (0.16 + 0.08 * lobe) * crest));
        c = mix(0.8 * tint.rgb * tint.rgb, c, smoothstep(0.035, 0.035 + soft, inside));
    } else if (look == Bead) { // a deep line, a white rim, and clear water with the sun in it
        float wide = mix(1.0, 1.3 * pow(0.5 + 0.5 * spot.y, 0.8), tail); // pointed at its end
        float inside = 1.0 - length(vec2(spot.x / max(wide, 0.01), spot.y));
        a = smoothstep(0.0, 1.5 * edge, inside);
        c = mix(c, vec3(0.75, 0.97, 1.0), 0.8 * smoothstep(0.35, -0.75, dot(seen, vec2(-0.4, 0.9))));
        c = mix(vec3(1), c, smoothstep(0.17, 0.17 + edge, inside));
        c = mix(vec3(0.05, 0.4, 0.85), c, smoothstep(0.07, 0.07 + edge, inside));
        c = mix(c, vec3(1), 1.0 - smoothstep(0.14, 0.14 + edge, length((seen - vec2(-0.26, 0.3)) * vec2(1.0, 0.75))));
    } else if (look == Pool) {
        vec4 pool = PoolColor(1.5 * edge);
        c = pool.rgb / max(pool.a, 0.001);
        a = pool.a / max(tint.a, 0.001);
    } else if (look == Spray) { // a white sheet in front, torn into wisps behind
        float wisp = texture(pattern, spot * vec2(0.3, 0.07) + piece).g;
        float thick = 1.0 - away - wisp * (0.45 - 0.4 * spot.y) - 0.5 * (1.0 - tint.a);
        a = smoothstep(0.0, 0.3, thick) * min(tint.a * 2.0, 1.0) / max(tint.a, 0.001);
        c *= mix(vec3(0.8, 0.95, 1.0), vec3(1), smoothstep(0.0, 0.4, thick));
    } else {                  // a coin, with a light that runs over it as it turns
        float rim = smoothstep(0.62, 0.70, away), foot = smoothstep(0.84, 0.9, length(spot - vec2(0, 0.08)));
        c *= mix(mix(vec3(1.0, 0.85, 0.30), vec3(1.0, 0.93, 0.55), rim), vec3(0.85, 0.49, 0.04), foot);
        c = mix(vec3(0.85, 0.49, 0.04), c, smoothstep(0.07, 0.07 + edge, OutOfDollar(spot)));
        c = mix(c, vec3(1), 0.75 * (1.0 - smoothstep(0.1, 0.25, abs(dot(spot, vec2(0.7)) - 0.5 * piece.y))));
    }
    result = vec4(c, hides) * (a * tint.a);
})";

// One for each look: without a graphics card a pixel would pay for all the others, too.
Program ParticleProgram(ParticleLook look) {
    std::string defines = "look " + std::to_string(static_cast<int>(look));
    defines += LiesFlat(look) ? "\nliesFlat true" : "\nliesFlat false";
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<ParticleLook>>([&](auto known) {
        defines += "\n" + std::string(known.name) + " " + std::to_string(static_cast<int>(known.value));
    });
    return LitProgram(ParticleCorner, ParticlePixel, defines);
}
